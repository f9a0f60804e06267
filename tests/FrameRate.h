#pragma once

#include <cstdlib>

#include "engine/Application.h"

// How long a frame lasts where the game is tested. FPS=15 ./test play is the game on a cheap phone.
inline const double FrameSeconds = std::getenv("FPS") ? 1 / std::atof(std::getenv("FPS")) : 0.02;

// As many frames as it takes. False when it did not come true in that time.
template <class Condition>
bool PassTimeUntil(Condition condition, double atMostSeconds) {
    constexpr double Rounding = 1e-6;
    for (double time = 0; time < atMostSeconds - Rounding && !condition(); time += FrameSeconds)
        Engine::Application::RunFrame(FrameSeconds);
    return condition();
}
inline void PassTime(double seconds) {
    PassTimeUntil([] { return false; }, seconds);
}

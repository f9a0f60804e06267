#include "engine/core/Motion.h"

#include "engine/core/Time.h"

namespace Engine {

namespace {

Routine Run(float seconds, Motion::Step step, float (*delta)()) {
    for (float elapsed = delta(); elapsed < seconds; elapsed += delta()) {
        step(elapsed / seconds);
        co_await NextFrame();
    }
    step(1);
}

}

Routine Motion::Play(float seconds, Step step) { return Run(seconds, std::move(step), &Time::Delta); }
Routine Motion::PlayUnscaled(float seconds, Step step) { return Run(seconds, std::move(step), &Time::UnscaledDelta); }

}

#pragma once

#include <cmath>
#include <functional>

#include "engine/core/Routine.h"

namespace Engine {

// Short movements. The step is called in every frame with the part of the time that has passed, and at
// the end with 1:
//
//     StartRoutine(Motion::Play(0.2f, [this](float part) { badge->SetLocalScale(Motion::EaseOut(part)); }));
//     co_await Motion::PlayUnscaled(0.3f, [this](float part) { mask->SetAlpha(0.7f * part); });
class Motion {
public:
    using Step = std::function<void(float part)>;
    static Routine Play(float seconds, Step step);          // stands still in a pause
    static Routine PlayUnscaled(float seconds, Step step);  // in real time

    static constexpr float EaseOut(float part) { return 1 - (1 - part) * (1 - part) * (1 - part); }
    // Shoots a little beyond the end and comes back.
    static constexpr float EaseOutBack(float part, float overshoot = 1.70158f) {
        float rest = part - 1;
        return 1 + (overshoot + 1) * rest * rest * rest + overshoot * rest * rest;
    }
    static constexpr float Smooth(float part) { return part * part * (3 - 2 * part); }
    // For what follows something, the faster the farther it is behind: its part of the way in this time, which adds up
    // to the same at every frame rate.
    static float PartOfWay(float speed, float seconds) { return 1 - std::exp(-speed * seconds); }
};

}

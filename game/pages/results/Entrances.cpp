/*
 * Routines that move, scale or fade parts of a page into view, timed in unscaled seconds. They
 * keep no state of their own: a caller awaits them or lets them run beside each other.
 */
#include "game/pages/results/Entrances.h"

#include <cmath>

#include "engine/core/Motion.h"

namespace Tolvane {

using namespace Engine;

namespace {

// The fall takes 0.45 of the half second, 0.225 s, and the bounce the remaining 0.275 s.
constexpr float DropHeight = 800, DropSeconds = 0.5f, FallPart = 0.45f;
constexpr float PopSeconds = 0.35f;
constexpr float PartSeconds = 0.14f, PartStagger = 0.015f;

}

Routine Entrances::DropIn(Ref<RectTransform> part) {
    Vector2 place = part->AnchoredPosition();
    auto fall = [=](float fallen) {
        // Squaring makes the fall speed up: at half its time the part is still 600 of the 800
        // above its place.
        part->SetAnchoredPosition(place + Vector2{0, DropHeight * (1 - fallen * fallen)});
    };
    auto bounce = [=](float passed) {
        // Two dying swings about the place; the 0 at the end leaves position and scale exact.
        float swing = passed < 1 ? std::exp(-6 * passed) * std::sin(4 * Pi * passed) : 0;
        part->SetAnchoredPosition(place + Vector2{0, 40 * swing});
        part->Object().SetLocalScale({1 + 0.1f * std::abs(swing), 1 - 0.18f * std::abs(swing), 1});
    };
    co_await Motion::PlayUnscaled(DropSeconds * FallPart, fall);
    co_await Motion::PlayUnscaled(DropSeconds * (1 - FallPart), bounce);
}

Routine Entrances::PopIn(Ref<RectTransform> part) {
    auto grow = [part](float passed) {
        float scale = Motion::EaseOut(passed);
        part->Object().SetLocalScale({scale, scale, 1});
    };
    co_await Motion::PlayUnscaled(PopSeconds, grow);
}

Routine Entrances::FadeIn(Ref<CanvasGroup> part, float seconds, float delay) {
    // Hidden before the delay, or the part would stand there in full until its fade begins.
    part->SetAlpha(0);
    if (delay > 0) co_await UnscaledSeconds(delay);
    auto fade = [part](float passed) { part->SetAlpha(passed); };
    co_await Motion::PlayUnscaled(seconds, fade);
}

Routine Entrances::FadeInOneByOne(std::vector<Ref<CanvasGroup>> parts) {
    // Ten parts take 0.29 s: the last starts at 0.135 s and is full at 0.275 s. Before its start a
    // part's time is negative and is clamped to 0.
    float seconds = PartSeconds + PartStagger * static_cast<float>(parts.size());
    co_await Motion::PlayUnscaled(seconds, [&parts, seconds](float passed) {
        float left = passed * seconds;
        for (const Ref<CanvasGroup>& part : parts) {
            part->SetAlpha(Clamp01(left / PartSeconds));
            left -= PartStagger;
        }
    });
}

}

/*
 * Each hit restarts one routine that raises the image to a strength chosen by the health left,
 * holds it, lowers it and switches the object off, all in unscaled time.
 */
#include "game/pages/hud/HitFlash.h"

#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(HitFlash)

namespace {

constexpr float Danger = 0.3f;
constexpr float FaintestAlpha = 0.3f, AlphaForLostHealth = 0.5f;

// Full health gives 0.3, half gives 0.55; below 0.3 it jumps from about 0.65 to 1.
float StrengthAt(float health) { return health < Danger ? 1 : FaintestAlpha + AlphaForLostHealth * (1 - health); }

}

void HitFlash::Play(float health) {
    flaring.Stop();
    // The last flare ended by switching the object off.
    Object().SetActive(true);
    flaring = StartRoutine(Flare(StrengthAt(health)));
}

Routine HitFlash::Flare(float strength) {
    auto* image = GetComponent<Image>();
    co_await Motion::PlayUnscaled(fadeInDuration, [=](float part) { image->SetAlpha(strength * part); });
    co_await UnscaledSeconds(holdDuration);
    co_await Motion::PlayUnscaled(fadeOutDuration, [=](float part) { image->SetAlpha(strength * (1 - part)); });
    Stop();
}

}

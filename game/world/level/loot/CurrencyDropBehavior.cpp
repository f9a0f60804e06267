/*
 * Staggers coins and diamonds that are touched together, and limits their landing sound. The
 * counters are function statics, shared by all pickups of this class, so each one learns how many
 * were touched before it.
 */
#include "game/world/level/loot/CurrencyDropBehavior.h"

#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"
#include "game/services/AudioController.h"
#include "game/world/level/LevelController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(CurrencyDropBehavior)

void CurrencyDropBehavior::OnPickable() {
    constexpr float interval = 0.045f, longestPause = 0.15f;
    static int touchedTogether = 0;
    static float firstTouch = 0;
    // The group's window runs from its first touch, not its latest. The second test opens a new
    // group if the clock has gone back.
    if (Time::Now() - firstTouch > longestPause || Time::Now() < firstTouch) {
        touchedTogether = 0;
        firstTouch = Time::Now();
    }
    int before = touchedTogether++;
    if (before == 0) return Pick();
    // Marked during the wait too, so that Drop still pays for it if the room ends. The fourth
    // touched waits 3 * 0.045 = 0.135 seconds.
    isPicked = true;
    SetTouchable(false);
    staggerRoutine = StartRoutine(PickAfter(static_cast<float>(before) * interval));
}

Routine CurrencyDropBehavior::PickAfter(float seconds) {
    co_await Seconds(seconds);
    // Pick ignores anything already marked, so the mark is lifted just before.
    isPicked = false;
    Pick();
}

void CurrencyDropBehavior::ApplyReward(bool autoReward) {
    bool isDiamonds = DropData().CurrencyType == CurrencyType::Diamonds;
    if (isDiamonds)
        isRewarded ? LevelController::OnRewardedDiamondPicked(DropAmount())
                   : LevelController::OnDiamondPicked(DropAmount());
    else isRewarded ? LevelController::OnRewardedCoinPicked(DropAmount()) : LevelController::OnCoinPicked(DropAmount());
    if (!autoReward) PlayDefaultGroundPickupSound();
}

void CurrencyDropBehavior::OnItemLanded() {
    constexpr float shortestPause = 0.05f;
    static float lastSound = -999;
    if (Time::UnscaledNow() - lastSound < shortestPause) return;
    lastSound = Time::UnscaledNow();
    AudioController::PlaySound(AudioController::AudioClips().coinAppear);
}

void CurrencyDropBehavior::Unload() {
    staggerRoutine.Stop();
    BaseDropBehavior::Unload();
}

}

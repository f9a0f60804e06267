/*
 * Fills a circle over the opening time and then opens the chest. BeginOpening starts the routine,
 * StopOpening cuts it short, and the handle they share keeps it to one run at a time.
 */
#include "game/world/level/loot/InGameChestBehavior.h"

#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(InGameChestBehavior)

void InGameChestBehavior::Init(const std::vector<DropData>& drop) {
    AbstractChestBehavior::Init(drop);
    ShowCircle(false);
}

void InGameChestBehavior::BeginOpening() {
    openRoutine.Stop();
    openRoutine = StartRoutine(OpenSlowly());
}

void InGameChestBehavior::StopOpening() {
    openRoutine.Stop();
    ShowCircle(false);
}

Routine InGameChestBehavior::OpenSlowly() {
    animatorRef->SetTrigger("Shake");
    ShowCircle(true);
    // Progress is not kept: stopped after 2 of 3 seconds, the next attempt takes the full 3 again.
    co_await Motion::Play(openDuration, [this](float part) { fillCircleImage->SetFillAmount(part); });
    ShowCircle(false);
    Open({EventAction::InLevelChest});
}

}

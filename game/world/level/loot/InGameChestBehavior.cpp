#include "game/world/level/loot/InGameChestBehavior.h"

#include "engine/core/Time.h"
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
    for (float elapsed = 0; elapsed < openDuration;) {
        elapsed += Time::Delta();
        fillCircleImage->SetFillAmount(elapsed / openDuration);
        co_await NextFrame();
    }
    ShowCircle(false);
    Open({EventAction::InLevelChest});
}

}

#include "game/world/level/ExitPointBehaviour.h"

#include <algorithm>

#include "engine/core/Time.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Layers.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/level/ActiveRoom.h"
#include "game/world/level/loot/AbstractChestBehavior.h"
#include "game/world/level/loot/BaseDropBehavior.h"
#include "game/world/level/loot/Drop.h"

namespace Tolvane {

using namespace Engine;

namespace {

bool IsHero(const Collider& other) { return other.Object().Layer() == Layers::Number("Player"); }

// Nobody picks it up for him when he leaves.
bool MustBeTouched(const Ref<BaseDropBehavior>& pickup) {
    return pickup && !pickup->IsAutoPickable() && !pickup->IsPicked();
}

bool IsSomethingInTheAir() {
    return std::ranges::any_of(Drop::ActiveObjects(), [](const Ref<BaseDropBehavior>& pickup) {
        return MustBeTouched(pickup) && pickup->IsFlying();
    });
}

bool IsSomethingLeft() {
    auto isClosed = [](const Ref<AbstractChestBehavior>& chest) { return chest && !chest->IsOpened(); };
    return std::ranges::any_of(ActiveRoom::Chests(), isClosed) ||
           std::ranges::any_of(Drop::ActiveObjects(), MustBeTouched);
}

}

void ExitPointBehaviour::OnEnabled() { ActiveRoom::RegisterExitPoint(this); }

// He may have stood in it when it opened. Nobody falls dead through a gate.
void ExitPointBehaviour::OnTriggerStayed(Collider& other) {
    constexpr float steppingOut = 2.2f;
    if (!IsHero(other)) return;
    if (!isExitActivated || CharacterBehaviour::IsDead() || IsSomethingInTheAir())
        leavingTime = Time::Now() + steppingOut;
    else if (Time::Now() >= leavingTime || !IsSomethingLeft()) OnPlayerEnteredExit();
}

}

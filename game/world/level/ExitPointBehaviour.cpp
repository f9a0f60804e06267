#include "game/world/level/ExitPointBehaviour.h"

#include <algorithm>

#include "engine/core/Time.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Layers.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/level/ActiveRoom.h"
#include "game/world/level/loot/AbstractChestBehavior.h"

namespace Tolvane {

using namespace Engine;

namespace {

// Who only brushes it on his way elsewhere stays. With a chest still to open there is time to cross it or step out.
float SecondsBeforeLeaving() {
    constexpr float brushing = 0.3f, crossing = 1;
    bool isChestLeft = std::ranges::any_of(
        ActiveRoom::Chests(), [](const Ref<AbstractChestBehavior>& chest) { return chest && !chest->IsOpened(); });
    return isChestLeft ? crossing : brushing;
}

}

void ExitPointBehaviour::OnEnabled() { ActiveRoom::RegisterExitPoint(this); }

void ExitPointBehaviour::OnTriggerEntered(Collider&) { leavingTime = Time::Now() + SecondsBeforeLeaving(); }

// He may have stood in it when it opened, or when he was revived. Nobody falls dead through a gate.
void ExitPointBehaviour::OnTriggerStayed(Collider& other) {
    if (other.Object().Layer() != Layers::Number("Player")) return;
    if (!isExitActivated || CharacterBehaviour::IsDead()) leavingTime = Time::Now() + SecondsBeforeLeaving();
    else if (Time::Now() >= leavingTime) OnPlayerEnteredExit();
}

}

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

// With a chest still to open there is time to cross the exit on the way there, or to step out of one that has just
// opened.
constexpr float Crossing = 1, SteppingOut = 2.2f;

bool IsHero(const Collider& other) { return other.Object().Layer() == Layers::Number("Player"); }

// Who only brushes it on his way elsewhere stays.
float SecondsBeforeLeaving(float withChestLeft) {
    constexpr float brushing = 0.3f;
    bool isChestLeft = std::ranges::any_of(
        ActiveRoom::Chests(), [](const Ref<AbstractChestBehavior>& chest) { return chest && !chest->IsOpened(); });
    return isChestLeft ? withChestLeft : brushing;
}

}

void ExitPointBehaviour::OnEnabled() { ActiveRoom::RegisterExitPoint(this); }

void ExitPointBehaviour::OnTriggerEntered(Collider& other) {
    if (IsHero(other)) leavingTime = Time::Now() + SecondsBeforeLeaving(Crossing);
}

// He may have stood in it when it opened, or when he was revived. Nobody falls dead through a gate.
void ExitPointBehaviour::OnTriggerStayed(Collider& other) {
    if (!IsHero(other)) return;
    if (!isExitActivated || CharacterBehaviour::IsDead()) leavingTime = Time::Now() + SecondsBeforeLeaving(SteppingOut);
    else if (Time::Now() >= leavingTime) OnPlayerEnteredExit();
}

}

/*
 * Decides on each physics step that the hero stands in the gate whether he goes through. If
 * nothing would be lost he leaves at once; otherwise leavingTime is a deadline that is pushed back
 * while he has a reason to wait, and he leaves when it passes. Entering the trigger starts the
 * deadline and allows the message about diamonds again. What is left is read from the chests of
 * ActiveRoom and the active objects of Drop.
 */
#include "game/world/level/ExitPointBehaviour.h"

#include <algorithm>
#include <utility>

#include "engine/core/Time.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Layers.h"
#include "game/interface/framework/FloatTips.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/level/ActiveRoom.h"
#include "game/world/level/loot/AbstractChestBehavior.h"
#include "game/world/level/loot/BaseDropBehavior.h"
#include "game/world/level/loot/Drop.h"

namespace Tolvane {

using namespace Engine;

namespace {

constexpr float PassingBy = 1.5f;

bool IsHero(const Collider& other) { return other.Object().Layer() == Layers::Number("Player"); }

// Nobody picks it up for him when he leaves.
bool MustBeTouched(const Ref<BaseDropBehavior>& pickup) {
    // The lists can hold empty entries for objects that are gone, hence the check first.
    return pickup && !pickup->IsAutoPickable() && !pickup->IsPicked();
}

bool IsSomethingInTheAir() {
    return std::ranges::any_of(Drop::ActiveObjects(), [](const Ref<BaseDropBehavior>& pickup) {
        return MustBeTouched(pickup) && pickup->IsFlying();
    });
}

bool AreDiamondsLeft() { return std::ranges::any_of(Drop::ActiveObjects(), MustBeTouched); }

bool IsSomethingLeft() {
    auto isClosed = [](const Ref<AbstractChestBehavior>& chest) { return chest && !chest->IsOpened(); };
    return std::ranges::any_of(ActiveRoom::Chests(), isClosed) || AreDiamondsLeft();
}

bool IsChestOpening() {
    return std::ranges::any_of(ActiveRoom::Chests(),
                               [](const Ref<AbstractChestBehavior>& chest) { return chest && chest->IsOpening(); });
}

}

void ExitPointBehaviour::OnEnabled() { ActiveRoom::RegisterExitPoint(this); }

void ExitPointBehaviour::OnTriggerEntered(Collider& other) {
    if (!IsHero(other)) return;
    // Counts only if something is left. Who comes at 10.0 and heads straight out past a closed
    // chest leaves at 11.5.
    leavingTime = Time::Now() + PassingBy;
    hasTold = false;
}

// He may have stood in it when it opened. Nobody falls dead through a gate.
void ExitPointBehaviour::OnTriggerStayed(Collider& other) {
    constexpr float steppingOut = 2.2f;
    if (!IsHero(other)) return;
    // The order of these cases matters. While the exit is shut, the hero is dead or a pickup still
    // flies, the deadline keeps moving, so he has the full 2.2 seconds after that, unless nothing
    // is left.
    if (!isExitActivated || CharacterBehaviour::IsDead() || IsSomethingInTheAir())
        leavingTime = Time::Now() + steppingOut;
    else if (!IsSomethingLeft()) OnPlayerEnteredExit();
    else if (IsSteeredPast() || IsChestOpening()) leavingTime = std::max(leavingTime, Time::Now() + PassingBy);
    else if (AreDiamondsLeft() && !std::exchange(hasTold, true)) {
        // The exchange runs only when diamonds are left, so a closed chest alone doesn't use up
        // the message.
        FloatTips::Show(LanguageTable::Get("label_diamonds_stay"));
        leavingTime = Time::Now() + steppingOut;
    } else if (Time::Now() >= leavingTime) OnPlayerEnteredExit();
}

// Where the thumb leads him, even if a wall holds him up.
bool ExitPointBehaviour::IsSteeredPast() const {
    constexpr float within45Degrees = 0.7f;
    // The way out is against the gate's forward. At speed 4 the limit is 2.8: 60 degrees off gives
    // 2 and counts as past, 30 degrees gives about 3.5 and doesn't. Standing still compares 0 < 0,
    // so the deadline runs on.
    Vector3 way = CharacterBehaviour::GetBehaviour()->MovementVelocity();
    return Dot(way, -Object().Forward()) < way.Length() * within45Degrees;
}

}

/*
 * Sends the boss round a ring of three states: walk to a place, aim, shoot, walk on.
 * ChangingPositionState picks the place and decides when she is near enough; aiming and shooting
 * are the states shared with other snipers. Walking and aiming move on when they report their
 * finish, whereas after the shot the transition itself asks whether it is over. The walking state
 * lives as long as the machine's table, so it remembers her last place between rounds.
 */
#include "game/world/enemies/bosses/BossSniperStateMachine.h"

#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/enemies/bosses/BossSniperBehavior.h"
#include "game/world/enemies/states/SniperAimState.h"
#include "game/world/enemies/states/SniperShotState.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(BossSniperStateMachine)

namespace {

// To the next of her places. Without any she stays where she is.
class ChangingPositionState : public StateBehavior<BossSniperBehavior> {
public:
    using StateBehavior::StateBehavior;

    void OnStart() override {
        const std::vector<Vector3>& places = Target().PatrollingPoints();
        // Counts up before use and wraps round: with three places she goes to 1, 2, 0, 1. With one
        // place or none it stays 0, and the next line guards against the empty list.
        placeId = placeId + 1 < places.size() ? placeId + 1 : 0;
        place = places.empty() ? Position() : places[placeId];
        Target().SetSpeed(Target().Stats().moveSpeed);
        Target().MoveToPoint(place);
        // Zero means not set yet. Only the first walk of the fight sets it, so later walks have no
        // such delay.
        if (firstAim == 0) firstAim = Time::Now() + SecondsToBeSeen;
    }

    void OnUpdate() override {
        constexpr float TurnsPerSecond = 12;
        Target().AnimateMovement();
        if (Target().Speed() == 0) Target().TurnSlowlyToTarget(TurnsPerSecond);
        // She may already stand at her place, but goes no further until the time is up, and not at
        // all once the hero is dead.
        if (Time::Now() < firstAim || CharacterBehaviour::IsDead()) return;
        // Whoever stands there keeps her away from it.
        bool isTaken = Distance(Target().TargetPosition(), place) < 1.4f;
        // With the hero 1 away from the place, she is done at 2.6 from it; with him farther off
        // she must come within 1.
        if (Distance(Position(), place) < (isTaken ? 2.7f : 1)) InvokeOnFinished();
    }

    void OnEnd() override { Target().StopMoving(); }

private:
    static constexpr float SecondsToBeSeen = 2.5f;

    float firstAim = 0;  // of the fight
    std::size_t placeId = 0;
    Vector3 place;
};

}

void BossSniperStateMachine::OnCreated() {
    auto& enemy = *GetComponent<BossSniperBehavior>();
    auto shot = std::make_unique<SniperShotState>(enemy);
    auto begin = [](BossSniperStates state) {
        // Takes its target state by value, because the transition outlives this call.
        return [state](BossSniperStates& next) {
            next = state;
            return true;
        };
    };
    // Refers to the state itself, not to the pointer. It must be made before shot is moved into
    // the table below: the move leaves the pointer empty but the state where it is.
    auto afterShot = [&shot = *shot](BossSniperStates& next) {
        next = BossSniperStates::ChangingPosition;
        return shot.IsFinished();
    };
    states[BossSniperStates::ChangingPosition] = {std::make_unique<ChangingPositionState>(enemy),
                                                  {{begin(BossSniperStates::Aiming), StateTransitionType::OnFinish}}};
    states[BossSniperStates::Aiming] = {std::make_unique<SniperAimState>(enemy),
                                        {{begin(BossSniperStates::Shooting), StateTransitionType::OnFinish}}};
    states[BossSniperStates::Shooting] = {std::move(shot), {{afterShot}}};
}

}

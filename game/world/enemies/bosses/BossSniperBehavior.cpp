#include "game/world/enemies/bosses/BossSniperBehavior.h"

#include "engine/scene/ComponentType.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/enemies/bosses/BossSniperStateMachine.h"
#include "game/world/enemies/states/SniperAimState.h"
#include "game/world/enemies/states/SniperShotState.h"
#include "game/world/weapons/bullets/BossSniperBulletBehavior.h"
#include "game/world/weapons/bullets/EnemyProjectilePoolService.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(BossSniperBehavior)
ENGINE_COMPONENT(BossSniperStateMachine)

void BossSniperBehavior::Fire() {
    constexpr float Farthest = 1000;
    auto* bullet = EnemyProjectilePoolService::Spawn<BossSniperBulletBehavior>(
        bulletTemplate.Get(), weaponExit->Position(), Quaternion::LookRotation(Object().Forward()));
    if (bullet) bullet->InitBullet(static_cast<float>(GetCurrentDamage()), bulletSpeed, Farthest, laserPath);
}

namespace {

// To the next of her places. With none she stays where she is.
class ChangingPositionState : public StateBehavior<BaseEnemyBehavior> {
public:
    using StateBehavior::StateBehavior;
    void OnStart() override {
        const std::vector<Vector3>& places = Target().PatrollingPoints();
        if (places.empty()) return;
        positionId = (positionId + 1) % places.size();
        Target().SetSpeed(Target().Stats().moveSpeed);
        Target().MoveToPoint(places[positionId]);
    }
    void OnUpdate() override {
        const std::vector<Vector3>& places = Target().PatrollingPoints();
        Target().AnimateMovement();
        bool hasArrived = places.empty() || Distance(Position(), places[positionId]) < 1;
        if (hasArrived && !CharacterBehaviour::IsDead()) InvokeOnFinished();
    }
    void OnEnd() override { Target().StopMoving(); }

private:
    std::size_t positionId = 0;
};

}

void BossSniperStateMachine::OnCreated() {
    auto& enemy = *GetComponent<BossSniperBehavior>();
    auto go = [](BossSniperStates state) {
        return [state](BossSniperStates& next) {
            next = state;
            return true;
        };
    };
    auto shot = std::make_unique<SniperShotState>(enemy);
    auto afterShot = [&shot = *shot](BossSniperStates& next) {
        next = BossSniperStates::ChangingPosition;
        return shot.IsFinished();
    };
    states[BossSniperStates::ChangingPosition] = {std::make_unique<ChangingPositionState>(enemy),
                                                  {{go(BossSniperStates::Aiming), StateTransitionType::OnFinish}}};
    states[BossSniperStates::Aiming] = {std::make_unique<SniperAimState>(enemy),
                                        {{go(BossSniperStates::Shooting), StateTransitionType::OnFinish}}};
    states[BossSniperStates::Shooting] = {std::move(shot), {{afterShot}}};
}

}

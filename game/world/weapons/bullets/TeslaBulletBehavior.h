#pragma once

#include <limits>

#include "game/world/weapons/bullets/PlayerBulletBehavior.h"

namespace Tolvane {

using namespace Engine;

// Lightning that looks for its way: from each enemy it hits it jumps to the nearest one it has not hit yet.
class TeslaBulletBehavior : public PlayerBulletBehavior {
public:
    void Init(const DamageSample& newSample, float newSpeed, BaseEnemyBehavior* target, float autoDisableTime,
              bool newAutoDisableOnHit) override;
    // How many hits it lives for. Its gun says so right after Init, in which it may have hit somebody already.
    void SetTargetsHitGoal(int goal);

protected:
    void Fly() override;
    void OnEnemyHitted(BaseEnemyBehavior* enemy) override;
    void OnObstacleHitted() override;
    // Else nobody behind its first target would ever be reached.
    bool PassesThrough(const BaseEnemyBehavior& enemy) const override { return HasHit(&enemy); }

private:
    BaseEnemyBehavior* ResolveNextTarget(Vector3 chainOrigin) const;
    bool HasHit(const BaseEnemyBehavior* enemy) const;
    void GoOnFrom(Vector3 chainOrigin);
    void Weaken();

    static constexpr int Unknown = std::numeric_limits<int>::max();
    std::vector<Ref<BaseEnemyBehavior>> hitTargets;
    int targetsHitGoal = Unknown;
    int hitsPerformed = 0;
    BOOST_DESCRIBE_CLASS(TeslaBulletBehavior, (PlayerBulletBehavior), (), (), ())
};

}

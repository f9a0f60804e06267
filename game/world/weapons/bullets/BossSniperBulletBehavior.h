#pragma once

#include <vector>

#include "engine/core/Vector.h"
#include "game/world/weapons/bullets/EnemyBulletBehavior.h"

namespace Tolvane {

using namespace Engine;

// The owl's shot. It follows the red line that he has shown, from wall to wall, and ends at the line's end.
class BossSniperBulletBehavior : public EnemyBulletBehavior {
public:
    void InitBullet(float newDamage, float newSpeed, float newSelfDestroyDistance, std::vector<Vector3> newHitPoints);

    void OnPhysicsStep() override;
    void OnTriggerEntered(Collider& other) override;

private:
    void Arrive(Vector3 point);

    std::vector<Vector3> hitPoints;
    std::size_t nextHitPointId = 0;
    BOOST_DESCRIBE_CLASS(BossSniperBulletBehavior, (EnemyBulletBehavior), (), (), ())
};

}

#pragma once

#include <vector>

#include "engine/core/Vector.h"
#include "game/world/weapons/bullets/EnemyBulletBehavior.h"

namespace Tolvane {

// The owl's shot. It follows the red line that he has shown, from wall to wall, and ends at the line's end.
class BossSniperBulletBehavior : public EnemyBulletBehavior {
public:
    void InitBullet(float newDamage, float newSpeed, float newSelfDestroyDistance,
                    std::vector<Engine::Vector3> newHitPoints);

    void OnPhysicsStep() override;
    void OnTriggerEntered(Engine::Collider& other) override;

private:
    void Arrive(Engine::Vector3 point);

    std::vector<Engine::Vector3> hitPoints;
    std::size_t nextHitPointId = 0;
    BOOST_DESCRIBE_CLASS(BossSniperBulletBehavior, (EnemyBulletBehavior), (), (), ())
};

}

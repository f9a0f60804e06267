#pragma once

#include "game/services/AudioController.h"
#include "game/world/enemies/BaseEnemyBehavior.h"

namespace Tolvane {

using namespace Engine;

// What enemies with guns have in common.
class ShootingEnemy : public BaseEnemyBehavior {
protected:
    static constexpr float AcrossTheRoom = 200;

    void Attack() override;
    bool ComesIntoReach() const override { return true; }
    // One bullet, along the floor.
    void Shoot(const SceneObject& muzzle, Vector3 direction, float range = AcrossTheRoom);
    void ShootAtHero(const SceneObject& muzzle);
    // Below his muzzle, at the height of fire. A gun that reaches past cover or the hero hits them all the same.
    Vector3 StartOfShot(const SceneObject& muzzle) const;
    // What is seen and heard of a shot, however many bullets it has.
    static void ShowShot(const SceneObject& muzzle, const MD_AudioClips::Clip& sound);

    Ref<SceneObject> bulletTemplate;
    float bulletSpeed = 7;
    BOOST_DESCRIBE_CLASS(ShootingEnemy, (BaseEnemyBehavior), (), (bulletTemplate, bulletSpeed), ())
};

}

#pragma once

#include "game/services/Duo.h"
#include "game/world/weapons/bullets/PlayerBulletBehavior.h"

namespace Tolvane {

using namespace Engine;

// A hot drop that flies in an arc to where its target stood, and burns everybody near by.
class LavaBulletBehavior : public PlayerBulletBehavior {
public:
    struct Throw {
        BaseEnemyBehavior* target;
        CharacterBehaviour* shooter;
        WeaponData* weapon;
        float flightsPerSecond;
        float range;      // of the gun
        DuoFloat height;  // of the arc, for the shortest way and for the range
        float explosionRadius;
    };
    void Lob(const Throw& lob);

protected:
    void Fly() override {}
    // Whatever it touches, it bursts.
    void OnEnemyHitted(BaseEnemyBehavior* enemy) override;
    void OnObstacleHitted() override;

private:
    Routine FlyArc(Vector3 end, float height, float duration);
    Routine Sizzle(float delay);
    void Burst();
    void Burn(BaseEnemyBehavior& enemy, Vector3 nearest) const;

    Ref<CharacterBehaviour> characterBehaviour;
    Ref<WeaponData> sourceWeapon;
    float explosionRadius = 0;
    Vector3 direction;  // of the last frame's way
    BOOST_DESCRIBE_CLASS(LavaBulletBehavior, (PlayerBulletBehavior), (), (), ())
};

}

#pragma once

#include "engine/scene/Component.h"
#include "game/services/Duo.h"

namespace Tolvane {

using namespace Engine;

class CharacterBehaviour;
class GrenadeWarning;
class WeaponData;

// The hero's grenade. It flies to where it shall land, rolls on to its target, waits, warns, and hurts every enemy
// around.
class PlayerGrenadeProjectileBehavior : public Component {
public:
    struct Shot {
        CharacterBehaviour* owner;
        WeaponData* weapon;
        Vector3 start, landing;
        Vector3 target;  // rolls here
        float damage;    // when nobody owns it any more
    };
    void Throw(const Shot& shot);
    void Throw(Vector3 start, Vector3 landing, float newDamage);  // nobody's, at nobody: it just rolls on

    // How far it would roll on after a throw over that distance.
    float PredictRollDistance(float distance) const;

private:
    Routine Live(Vector3 start, Vector3 landing, Vector3 target);
    Routine HopOver(Vector3 from, Vector3 to);
    Routine Fly(Vector3 start, Vector3 landing);
    Routine Roll(Vector3 end);
    void Spin(Vector3 degreesPerSecond);
    void Explode();

    float angle = 55;  // of the throw above the floor
    float gravity = 25;
    DuoVector3 angularVelocityDuo;                                                              // degrees a second
    float releaseBurstTime = 0.08f, releaseBurstDistance = 0.8f, releaseBurstUpOffset = 0.45f;  // out of the hand
    float closeRangeThreshold = 3.5f, closeRangeArcHeight = 1.2f, closeRangeDuration = 0.35f;
    float rollTime = 0.6f, rollDistance = 1.5f, bounceHeight = 0.8f;  // of the longest roll
    float closeRollMultiplier = 0.2f, farRollMultiplier = 1, rollDistanceRefRange = 12;
    float landingDelay = 0.5f, countdownDuration = 0.8f;
    float explosionRadius = 2.4f;

    Ref<CharacterBehaviour> damageOwner;
    Ref<WeaponData> damageWeapon;
    float damage = 0;
    Vector3 angularVelocity;
    BOOST_DESCRIBE_CLASS(PlayerGrenadeProjectileBehavior, (Component), (), (),
                         (angle, gravity, angularVelocityDuo, releaseBurstTime, releaseBurstDistance,
                          releaseBurstUpOffset, closeRangeThreshold, closeRangeArcHeight, closeRangeDuration, rollTime,
                          rollDistance, bounceHeight, closeRollMultiplier, farRollMultiplier, rollDistanceRefRange,
                          landingDelay, countdownDuration, explosionRadius))
};

}

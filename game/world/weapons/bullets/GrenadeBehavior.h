#pragma once

#include "engine/scene/Component.h"
#include "game/services/Duo.h"

namespace Tolvane {

using namespace Engine;

// A grenade of the Grumbles. It flies in an arc, bounces, rolls on a little to where the warning lies, and hurts
// everybody around it, its own side too. Whoever throws it takes it from his pool; it gives itself back.
class GrenadeBehavior : public Component {
public:
    void Throw(Vector3 start, Vector3 end, float newDamage);

private:
    Routine Live(Vector3 start, Vector3 end);
    Routine Fly(Vector3 way, float forward, float upward, float duration);
    Routine Roll(Vector3 start, Vector3 direction, float speed);
    Vector3 FindLanding(Vector3 start, Vector3 end) const;
    float SpeedOver(float distance) const;  // of a throw that lands so far away
    float RollSpeedAfter(float distance) const;
    void Advance();  // the countdown, by this frame
    void Explode();

    float angle = 45;  // of the throw above the floor
    float gravity = 150;
    DuoVector3 angularVelocityDuo;  // degrees a second
    float explosionRadius = 2;
    float rollTime = 0.6f, bounceHeight = 0.8f, landingDelay = 0.5f;
    float countdownStartRatio = 0.5f;  // share of the whole time after which the warning fills up

    float damage = 0;
    float elapsed = 0, countdownStart = 0, countdownLength = 0;
    BOOST_DESCRIBE_CLASS(GrenadeBehavior, (Component), (), (),
                         (angle, gravity, angularVelocityDuo, explosionRadius, rollTime, bounceHeight, landingDelay,
                          countdownStartRatio))
};

}

#pragma once

#include "engine/physics/RigidBody.h"
#include "engine/scene/Component.h"
#include "game/framework/Duo.h"

namespace Tolvane {

class GrenadeWarning;

// A grenade of the Grumbles. It flies in an arc, rolls on a little, shows how far it will reach, and hurts everybody there,
// its own side too.
class GrenadeBehavior : public Engine::Component {
public:
    void Throw(Engine::Vector3 startPosition, Engine::Vector3 targetPosition, float newDamage);

private:
    Engine::Routine Live(Engine::Vector3 start, Engine::Vector3 target);
    void Advance();  // the countdown, by a frame
    void Explode();

    float angle = 45;     // of the throw above the floor
    float gravity = 150;
    DuoVector3 angularVelocityDuo;  // degrees a second
    float explosionRadius = 2;
    float rollTime = 0.6f, bounceHeight = 0.8f, landingDelay = 0.5f;
    float countdownStartRatio = 0.5f;  // share of the whole time after which the warning begins

    float damage = 0;
    float elapsed = 0, countdownStart = 0, countdownLength = 0;
    Engine::Ref<GrenadeWarning> warning;
    BOOST_DESCRIBE_CLASS(GrenadeBehavior, (Engine::Component), (), (),
                         (angle, gravity, angularVelocityDuo, explosionRadius, rollTime, bounceHeight, landingDelay,
                          countdownStartRatio))
};

}

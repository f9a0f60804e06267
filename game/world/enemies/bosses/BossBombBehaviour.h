#pragma once

#include "engine/scene/Component.h"

namespace Tolvane {

// Captain Thump's bomb. Where it will land and how far it reaches is seen from the throw on. It lies there, swells and
// bursts, also when he is beaten meanwhile.
class BossBombBehaviour : public Engine::Component {
public:
    void Throw(Engine::Vector3 start, Engine::Vector3 end, float newDamage);

private:
    Engine::Routine Live(Engine::Vector3 start, Engine::Vector3 end);
    void Explode();

    float flightDuration = 0.9f, explosionDuration = 0.8f;
    float flightHeight = 3.5f;
    float radius = 2;
    Engine::Ref<Engine::SceneObject> bomb;

    float damage = 0;
    BOOST_DESCRIBE_CLASS(BossBombBehaviour, (Engine::Component), (), (),
                         (flightDuration, explosionDuration, flightHeight, radius, bomb))
};

}

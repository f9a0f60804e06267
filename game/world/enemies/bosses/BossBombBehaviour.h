#pragma once

#include "engine/scene/Component.h"

namespace Tolvane {

using namespace Engine;

// Captain Thump's bomb. Where it will land and how far it reaches is seen from the throw on. It lies there, swells and
// bursts, also when he is beaten meanwhile.
class BossBombBehaviour : public Component {
public:
    void Throw(Vector3 start, Vector3 end, float newDamage);

private:
    Routine Live(Vector3 start, Vector3 end);
    void Explode();

    float flightDuration = 0.9f, explosionDuration = 0.8f;
    float flightHeight = 3.5f;
    float radius = 2;
    Ref<SceneObject> bomb;

    float damage = 0;
    BOOST_DESCRIBE_CLASS(BossBombBehaviour, (Component), (), (),
                         (flightDuration, explosionDuration, flightHeight, radius, bomb))
};

}

#pragma once

#include "engine/scene/Component.h"
#include "game/enemies/IHealth.h"

namespace Tolvane {

// The health bar above a figure.
class HealthbarBehaviour : public Engine::Component {
public:
    // Level -1 marks the hero's own bar.
    void Init(Engine::SceneObject& /*parent*/, IHealth& /*targetHealth*/, bool /*showAlways*/,
              Engine::Vector3 /*defaultOffset*/, int /*level*/, bool /*isSpecial*/) {}
    void OnHealthChanged() {}
    void RedrawHealth() {}
    void EnableBar() {}
    void DisableBar() {}
    void FollowUpdate() {}
    void Unload() {}
    BOOST_DESCRIBE_CLASS(HealthbarBehaviour, (Engine::Component), (), (), ())
};

}

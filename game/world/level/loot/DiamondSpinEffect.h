#pragma once

#include "engine/scene/Component.h"

namespace Tolvane {

// Turns its first child and lets it float up and down.
class DiamondSpinEffect : public Engine::Component {
public:
    void OnCreated() override;
    void OnFrame() override;

private:
    Engine::Ref<Engine::SceneObject> visual;
    Engine::Vector3 startLocalPos;
    BOOST_DESCRIBE_CLASS(DiamondSpinEffect, (Engine::Component), (), (), ())
};

}

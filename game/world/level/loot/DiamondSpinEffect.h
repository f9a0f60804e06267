#pragma once

#include "engine/scene/Component.h"

namespace Tolvane {

using namespace Engine;

// Turns its first child and lets it float up and down.
class DiamondSpinEffect : public Component {
public:
    void OnCreated() override;
    void OnFrame() override;

private:
    Ref<SceneObject> visual;
    Vector3 startLocalPos;
    BOOST_DESCRIBE_CLASS(DiamondSpinEffect, (Component), (), (), ())
};

}

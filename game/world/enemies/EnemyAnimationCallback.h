#pragma once

#include "engine/animation/IClipEventReceiver.h"
#include "engine/scene/Component.h"

namespace Tolvane {

using namespace Engine;

// Sits beside an enemy's animator and tells him the moments of his clips.
class EnemyAnimationCallback : public Component, public IClipEventReceiver {
public:
    void OnClipEvent(const std::string& name) override;
    BOOST_DESCRIBE_CLASS(EnemyAnimationCallback, (Component), (), (), ())
};

}

#pragma once

#include "engine/animation/IClipEventReceiver.h"
#include "engine/scene/Component.h"

namespace Tolvane {

// Sits beside an enemy's animator and tells him the moments of his clips.
class EnemyAnimationCallback : public Engine::Component, public Engine::IClipEventReceiver {
public:
    void OnClipEvent(const std::string& name) override;
    BOOST_DESCRIBE_CLASS(EnemyAnimationCallback, (Engine::Component), (), (), ())
};

}

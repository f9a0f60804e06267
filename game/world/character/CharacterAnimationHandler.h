#pragma once

#include "engine/animation/IClipEventReceiver.h"
#include "engine/scene/Component.h"

namespace Tolvane {

using namespace Engine;

class CharacterBehaviour;

// Sits beside the hero's animator and passes on what his clips report.
class CharacterAnimationHandler : public Component, public IClipEventReceiver {
public:
    void Inititalise(CharacterBehaviour* hero) { characterBehaviour = hero; }
    void JumpEnding();

    void OnClipEvent(const std::string& name) override;

private:
    Ref<CharacterBehaviour> characterBehaviour;
    BOOST_DESCRIBE_CLASS(CharacterAnimationHandler, (Component), (), (), ())
};

}

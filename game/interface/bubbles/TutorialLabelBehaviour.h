#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace Tolvane {

class LocalizedRichText;

// A line of text in the room that stays above somebody.
class TutorialLabelBehaviour : public Engine::Component {
public:
    static constexpr int CallOrder = 110;  // before it turns to the camera

    void ActivateLocalized(const std::string& textId, const std::string& fallback, Engine::SceneObject& parent,
                           Engine::Vector3 offset);
    void Disable();

    void OnAfterFrame() override;

private:
    Engine::Routine Appear();

    Engine::Ref<LocalizedRichText> labelLocalized;
    Engine::Ref<Engine::SceneObject> parentTransform;
    Engine::Vector3 offset;
    BOOST_DESCRIBE_CLASS(TutorialLabelBehaviour, (Engine::Component), (), (), (labelLocalized))
};

}

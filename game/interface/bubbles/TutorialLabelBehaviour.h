#pragma once

#include <functional>
#include <string>

#include "engine/scene/Component.h"

namespace Tolvane {

using namespace Engine;

class LocalizedRichText;

// A line of text in the room that stays above somebody.
class TutorialLabelBehaviour : public Component {
public:
    static constexpr int CallOrder = 110;  // before it turns to the camera

    void Activate(const std::string& text, SceneObject& parent, Vector3 offset);
    void ActivateLocalized(const std::string& textId, const std::string& fallback, SceneObject& parent, Vector3 offset);
    void Disable();

    void OnEnabled() override;
    void OnAfterFrame() override;
    void OnDisabled() override;

    // What can be read at this moment, for whatever keeps clear of it; the size in metres.
    static void ForEachShown(const std::function<void(const SceneObject& words, Vector2 size)>& operation);

private:
    void Begin(SceneObject& parent, Vector3 newOffset);
    Routine Appear();

    Ref<LocalizedRichText> labelLocalized;
    Ref<SceneObject> parentTransform;
    Vector3 offset;
    BOOST_DESCRIBE_CLASS(TutorialLabelBehaviour, (Component), (), (), (labelLocalized))
};

}

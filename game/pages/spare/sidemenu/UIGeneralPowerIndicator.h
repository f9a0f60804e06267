#pragma once

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/text/Label.h"

namespace Tolvane {

using namespace Engine;

// The power of the chosen character with his weapon. An arrow points it out when it has grown.
class UIGeneralPowerIndicator : public Component {
public:
    void Show();
    void ShowImmediately();
    void Hide();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void UpdateText(bool highlight);
    Routine PointOut();
    Routine FadeOut();

    Ref<Label> text;
    Ref<SceneObject> arrowImage;
    Ref<CanvasGroup> canvasGroup;
    RoutineHandle fade, pointing;
    BOOST_DESCRIBE_CLASS(UIGeneralPowerIndicator, (Component), (), (), (text, arrowImage, canvasGroup))
};

}

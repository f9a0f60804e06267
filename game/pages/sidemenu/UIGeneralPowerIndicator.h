#pragma once

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/text/Label.h"

namespace Tolvane {

// The power of the chosen character with his weapon. An arrow points it out when it has grown.
class UIGeneralPowerIndicator : public Engine::Component {
public:
    void Show();
    void ShowImmediately();
    void Hide();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void UpdateText(bool highlight);
    Engine::Routine PointOut();
    Engine::Routine FadeOut();

    Engine::Ref<Engine::Label> text;
    Engine::Ref<Engine::SceneObject> arrowImage;
    Engine::Ref<Engine::CanvasGroup> canvasGroup;
    Engine::RoutineHandle fade, pointing;
    BOOST_DESCRIBE_CLASS(UIGeneralPowerIndicator, (Engine::Component), (), (), (text, arrowImage, canvasGroup))
};

}

#pragma once

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"

namespace Tolvane {

// A strip with a marker for each level of the world that the player has reached, between pictures of that world and the
// next one. An arrow points at the level to be played.
class LevelProgressionPanel : public Engine::Component {
public:
    void LoadPanel();
    void Show();
    void Hide();

private:
    void FadeTo(float alpha);

    Engine::Ref<Engine::SceneObject> levelPreviewContainer;
    Engine::Ref<Engine::Image> currentWorldImage, nextWorldImage;
    Engine::Ref<Engine::RectTransform> arrowRect;
    Engine::Ref<Engine::CanvasGroup> canvasGroup;
    std::vector<Engine::Ref<Engine::SceneObject>> previews;
    Engine::RoutineHandle fade;
    BOOST_DESCRIBE_CLASS(LevelProgressionPanel, (Engine::Component), (), (),
                         (levelPreviewContainer, currentWorldImage, nextWorldImage, arrowRect, canvasGroup))
};

}

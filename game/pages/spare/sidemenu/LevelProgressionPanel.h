#pragma once

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"

namespace Tolvane {

using namespace Engine;

// A strip with a marker for each level of the world that the player has reached, between pictures of that world and the
// next one. An arrow points at the level to be played.
class LevelProgressionPanel : public Component {
public:
    void LoadPanel();
    void Show();
    void Hide();

private:
    void FadeTo(float alpha);

    Ref<SceneObject> levelPreviewContainer;
    Ref<Image> currentWorldImage, nextWorldImage;
    Ref<RectTransform> arrowRect;
    Ref<CanvasGroup> canvasGroup;
    std::vector<Ref<SceneObject>> previews;
    RoutineHandle fade;
    BOOST_DESCRIBE_CLASS(LevelProgressionPanel, (Component), (), (),
                         (levelPreviewContainer, currentWorldImage, nextWorldImage, arrowRect, canvasGroup))
};

}

#pragma once

#include "engine/ui/Image.h"

namespace Tolvane {

using namespace Engine;

class BaseEnemyBehavior;

// An arrow at the edge of its parent that tells on which side of the screen one enemy is while no camera sees him.
class OffscreenEnemyIndicator : public Component {
public:
    void Init(BaseEnemyBehavior* newEnemy, RectTransform* newParent, RectTransform* newScreen);

    void Show();
    void Hide();

    void OnEnabled() override;
    void OnFrame() override;

private:
    void FadeTo(float alpha);
    void Place();

    Ref<Image> image;
    Ref<BaseEnemyBehavior> enemy;
    Ref<RectTransform> parent, screen;
    bool isEnemyVisible = true;
    float nextRefreshTime = 0;
    RoutineHandle fade;
    BOOST_DESCRIBE_CLASS(OffscreenEnemyIndicator, (Component), (), (), (image))
};

}

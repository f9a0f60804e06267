#pragma once

#include "engine/ui/Image.h"

namespace Tolvane {

class BaseEnemyBehavior;

// An arrow at the edge of its parent that points at one enemy while no camera sees him.
class OffscreenEnemyIndicator : public Engine::Component {
public:
    void Init(BaseEnemyBehavior* newEnemy);

    void Show();
    void Hide();

    void OnEnabled() override;
    void OnFrame() override;

private:
    void FadeTo(float alpha);
    void Place();

    Engine::Ref<Engine::Image> image;
    Engine::Ref<BaseEnemyBehavior> enemy;
    bool isEnemyVisible = true;
    float nextRefreshTime = 0;
    Engine::RoutineHandle fade;
    BOOST_DESCRIBE_CLASS(OffscreenEnemyIndicator, (Engine::Component), (), (), (image))
};

}

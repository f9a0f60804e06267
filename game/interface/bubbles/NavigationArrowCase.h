#pragma once

#include "game/interface/bubbles/BaseNavigationArrowCase.h"

namespace Tolvane {

using namespace Engine;

// A small arrow beside somebody that turns to where he should go. It grows when he comes near the target.
class NavigationArrowCase : public BaseNavigationArrowCase {
public:
    void OnEnabled() override { graphicsTransform->SetLocalScale(0); }
    void PlayerEnteredZone() override;
    void PlayerLeavedZone() override;

protected:
    void Refresh(Vector3 start, Vector3 way) override;

private:
    void ScaleTo(float goal);

    Ref<SceneObject> graphicsTransform;
    RoutineHandle scaling;
    BOOST_DESCRIBE_CLASS(NavigationArrowCase, (BaseNavigationArrowCase), (), (), (graphicsTransform))
};

}

#pragma once

#include "engine/render/LineRenderer.h"

namespace Tolvane {

// An arrow on the ground from somebody to where he should go.
class LineNavigationArrowCase : public Engine::Component {
public:
    void Show(Engine::SceneObject& start, Engine::Vector3 newTargetPosition);
    // Goes on pointing there while the target moves.
    void FixArrowToTarget(Engine::SceneObject& target) { fixedTargetTransform = &target; }
    void DisableArrow();

    void OnAfterFrame() override;

private:
    void Draw();

    Engine::Ref<Engine::LineRenderer> arrowLineRenderer;
    Engine::Ref<Engine::SceneObject> head;
    Engine::Ref<Engine::SceneObject> parentTransform, fixedTargetTransform;
    Engine::Vector3 targetPosition;
    BOOST_DESCRIBE_CLASS(LineNavigationArrowCase, (Engine::Component), (), (), (arrowLineRenderer, head))
};

}

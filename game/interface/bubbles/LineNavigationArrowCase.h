#pragma once

#include "engine/render/LineRenderer.h"
#include "game/interface/bubbles/BaseNavigationArrowCase.h"

namespace Tolvane {

// An arrow on the ground, all the way from somebody to where he should go.
class LineNavigationArrowCase : public BaseNavigationArrowCase {
protected:
    void Refresh(Engine::Vector3 start, Engine::Vector3 way) override;

private:
    Engine::Ref<Engine::LineRenderer> arrowLineRenderer;
    Engine::Ref<Engine::SceneObject> head;
    BOOST_DESCRIBE_CLASS(LineNavigationArrowCase, (BaseNavigationArrowCase), (), (), (arrowLineRenderer, head))
};

}

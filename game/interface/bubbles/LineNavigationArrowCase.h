#pragma once

#include "engine/render/LineRenderer.h"
#include "game/interface/bubbles/BaseNavigationArrowCase.h"

namespace Tolvane {

using namespace Engine;

// An arrow on the ground, all the way from somebody to where he should go.
class LineNavigationArrowCase : public BaseNavigationArrowCase {
protected:
    void Refresh(Vector3 start, Vector3 way) override;

private:
    Ref<LineRenderer> arrowLineRenderer;
    Ref<SceneObject> head;
    BOOST_DESCRIBE_CLASS(LineNavigationArrowCase, (BaseNavigationArrowCase), (), (), (arrowLineRenderer, head))
};

}

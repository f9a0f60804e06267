#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/CanvasGroup.h"

namespace Tolvane {

using namespace Engine;

// A chest's speech bubble: "after the fight". It pops up, stays a moment and fades.
class ChestHint : public Component {
public:
    void Show();
    void Hide();

private:
    Routine PopHoldAndFade();
    Routine Fade();

    Ref<SceneObject> dialogBox;  // with a canvas group; switched off while nobody reads it
    RoutineHandle running;
    BOOST_DESCRIBE_CLASS(ChestHint, (Component), (), (), (dialogBox))
};

}

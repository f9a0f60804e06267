#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/CanvasGroup.h"

namespace Tolvane {

// A chest's speech bubble: "after the fight". It pops up, stays a moment and fades.
class ChestHint : public Engine::Component {
public:
    void Show();
    void Hide();

private:
    Engine::Routine PopHoldAndFade();
    Engine::Routine Fade();

    Engine::Ref<Engine::SceneObject> dialogBox;  // with a canvas group; switched off while nobody reads it
    Engine::RoutineHandle running;
    BOOST_DESCRIBE_CLASS(ChestHint, (Engine::Component), (), (), (dialogBox))
};

}

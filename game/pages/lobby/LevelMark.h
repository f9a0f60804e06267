#pragma once

#include "engine/ui/text/Label.h"
#include "game/interface/cards/ImageSwitcher.h"

namespace Tolvane {

using namespace Engine;

// The mark of a level in the lobby: its number, or a tick once it is passed.
class LevelMark : public Component {
public:
    enum class State { Passed, Current, Coming };
    void Show(State state);

private:
    Ref<ImageSwitcher> ground;  // by state
    Ref<SceneObject> tick;
    Ref<Label> number;
    BOOST_DESCRIBE_CLASS(LevelMark, (Component), (), (), (ground, tick, number))
};

}

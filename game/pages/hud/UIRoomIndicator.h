#pragma once

#include "engine/scene/SceneObject.h"

namespace Tolvane {

using namespace Engine;

// One room of the level, in the row below its title.
class UIRoomIndicator : public Component {
public:
    void Init() { roomCompleteIndicator->SetActive(false); }
    void SetAsReached() { roomCompleteIndicator->SetActive(true); }

private:
    Ref<SceneObject> roomCompleteIndicator;
    BOOST_DESCRIBE_CLASS(UIRoomIndicator, (Component), (), (), (roomCompleteIndicator))
};

}

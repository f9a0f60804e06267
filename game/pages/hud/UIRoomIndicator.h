#pragma once

#include "engine/scene/SceneObject.h"

namespace Tolvane {

// One room of the level, in the row below its title.
class UIRoomIndicator : public Engine::Component {
public:
    void Init() { roomCompleteIndicator->SetActive(false); }
    void SetAsReached() { roomCompleteIndicator->SetActive(true); }

private:
    Engine::Ref<Engine::SceneObject> roomCompleteIndicator;
    BOOST_DESCRIBE_CLASS(UIRoomIndicator, (Engine::Component), (), (), (roomCompleteIndicator))
};

}

#pragma once

#include "engine/scene/Component.h"

namespace Tolvane {

using namespace Engine;

// A way out of a room. It opens when the room is clear and takes the hero through once. Whoever stands in it when it
// opens, or when diamonds fall, can step out before he loses them or a closed chest.
class ExitPointBehaviour : public Component {
public:
    bool IsExitActivated() const { return isExitActivated; }

    virtual void Init() { isExitActivated = false; }
    virtual void OnExitActivated() = 0;
    virtual void OnPlayerEnteredExit() = 0;
    virtual void Unload() = 0;

    void OnEnabled() override;
    void OnTriggerStayed(Collider& other) override;

protected:
    bool isExitActivated = false;

private:
    float leavingTime = 0;  // for who would lose something
    BOOST_DESCRIBE_CLASS(ExitPointBehaviour, (Component), (), (), ())
};

}

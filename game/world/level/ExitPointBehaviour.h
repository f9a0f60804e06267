#pragma once

#include "engine/scene/Component.h"

namespace Tolvane {

using namespace Engine;

// A way out of a room. It opens when the room is clear and takes the hero through once. While he would lose diamonds or
// a closed chest, it gives him time to step out, and doesn't take who only walks past. Of diamonds it tells him first.
class ExitPointBehaviour : public Component {
public:
    bool IsExitActivated() const { return isExitActivated; }

    virtual void Init() { isExitActivated = false; }
    virtual void OnExitActivated() = 0;
    virtual void OnPlayerEnteredExit() = 0;
    virtual void Unload() = 0;

    void OnEnabled() override;
    void OnTriggerEntered(Collider& other) override;
    void OnTriggerStayed(Collider& other) override;

protected:
    bool isExitActivated = false;

private:
    bool IsSteeredPast() const;

    float leavingTime = 0;  // for who would lose something
    bool hasTold = false;   // since he came
    BOOST_DESCRIBE_CLASS(ExitPointBehaviour, (Component), (), (), ())
};

}

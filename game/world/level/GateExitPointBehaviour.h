#pragma once

#include "engine/animation/Animator.h"
#include "game/world/level/ExitPointBehaviour.h"

namespace Tolvane {

using namespace Engine;

// The gate at the far end of a room.
class GateExitPointBehaviour : public ExitPointBehaviour {
public:
    void Init() override;
    void OnExitActivated() override;
    void OnPlayerEnteredExit() override;
    void Unload() override { doorThenCompleteRoutine.Stop(); }

private:
    Routine PlayDoorThenComplete();
    Routine GrowRing();

    Ref<Animator> gatesAnimator;
    Ref<SceneObject> shutLeaves;  // collider that goes when it opens
    Ref<SceneObject> wayOut;      // signs on the floor while it is open
    Ref<SceneObject> ring;        // grows to its full size when it opens
    float delayBeforeCompleteSound = 0.35f;
    RoutineHandle doorThenCompleteRoutine;
    BOOST_DESCRIBE_CLASS(GateExitPointBehaviour, (ExitPointBehaviour), (), (),
                         (gatesAnimator, shutLeaves, wayOut, ring, delayBeforeCompleteSound))
};

}

#pragma once

#include "engine/animation/Animator.h"
#include "game/world/level/ExitPointBehaviour.h"

namespace Tolvane {

// The gate at the far end of a room.
class GateExitPointBehaviour : public ExitPointBehaviour {
public:
    void Init() override;
    void OnExitActivated() override;
    void OnPlayerEnteredExit() override;
    void Unload() override { doorThenCompleteRoutine.Stop(); }

private:
    Engine::Routine PlayDoorThenComplete();
    Engine::Routine GrowRing();

    Engine::Ref<Engine::Animator> gatesAnimator;
    Engine::Ref<Engine::SceneObject> shutLeaves;  // collider that goes when it opens
    Engine::Ref<Engine::SceneObject> wayOut;      // signs on the floor while it is open
    Engine::Ref<Engine::SceneObject> ring;        // grows to its full size when it opens
    float delayBeforeCompleteSound = 0.35f;
    Engine::RoutineHandle doorThenCompleteRoutine;
    BOOST_DESCRIBE_CLASS(GateExitPointBehaviour, (ExitPointBehaviour), (), (),
                         (gatesAnimator, shutLeaves, wayOut, ring, delayBeforeCompleteSound))
};

}

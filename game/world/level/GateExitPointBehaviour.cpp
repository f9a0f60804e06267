/*
 * Shuts the gate when it is set up, opens it when the exit is activated, and hands the hero over
 * to LevelController once he walks in. The sound of the opening depends on whether another room
 * follows: one clip if so, otherwise a routine that plays two clips in turn.
 */
#include "game/world/level/GateExitPointBehaviour.h"

#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"
#include "game/services/AudioController.h"
#include "game/world/level/LevelController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(GateExitPointBehaviour)

void GateExitPointBehaviour::Init() {
    // Gates are used again from room to room.
    isExitActivated = false;
    gatesAnimator->Play("Idle");
    if (shutLeaves) shutLeaves->SetActive(true);
    if (wayOut) wayOut->SetActive(false);
}

void GateExitPointBehaviour::OnExitActivated() {
    isExitActivated = true;
    gatesAnimator->Play("Open");
    if (shutLeaves) shutLeaves->SetActive(false);
    if (wayOut) wayOut->SetActive(true);
    if (ring) StartRoutine(GrowRing());
    // A routine left from an earlier opening is stopped first, so its second clip can't sound over
    // this one.
    doorThenCompleteRoutine.Stop();
    // The room index moves on only when the hero leaves, so this asks about the room he stands in.
    // With 3 rooms and index 2, 2 + 1 < 3 is false and the routine runs.
    if (LevelController::DoesNextRoomExist()) AudioController::PlaySound(AudioController::AudioClips().levelDoorOpen);
    else doorThenCompleteRoutine = StartRoutine(PlayDoorThenComplete());
}

void GateExitPointBehaviour::OnPlayerEnteredExit() {
    isExitActivated = false;
    LevelController::OnPlayerExitLevel();
}

Routine GateExitPointBehaviour::PlayDoorThenComplete() {
    AudioController::PlaySound(AudioController::AudioClips().door);
    if (delayBeforeCompleteSound > 0) co_await Seconds(delayBeforeCompleteSound);
    AudioController::PlaySound(AudioController::AudioClips().complete);
}

Routine GateExitPointBehaviour::GrowRing() {
    co_await Motion::Play(2, [this](float part) { ring->SetLocalScale(part); });
}

}

/*
 * Carries the result of CharacterModel into the scene: position, velocity, walk animation,
 * footsteps and the detour of the navigation agent. ApplyMovement compares the new moving state
 * with the last one, so that starting and stopping are each reported once.
 */
#include <cmath>

#include "engine/core/Time.h"
#include "engine/navigation/NavigationAgent.h"
#include "game/services/AudioController.h"
#include "game/world/character/BaseCharacterGraphics.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/character/CharacterModel.h"
#include "game/world/character/EnemyDetector.h"
#include "game/world/level/ActiveRoom.h"
#include "game/world/level/ExitPointBehaviour.h"

namespace Tolvane {

using namespace Engine;

const MovementSettings* CharacterBehaviour::ActiveMovementSettings() const {
    if (!graphics) return nullptr;
    // A gun that fires only when he stands still never makes him walk at aiming pace.
    bool isAiming = HasCloseEnemy() && !fireGate.IsOnlyWhenReleased();
    return isAiming ? &graphics->AimingSettings() : &graphics->WalkingSettings();
}

void CharacterBehaviour::ApplyMovement(const CharacterModel& model) {
    if (!graphics) return;
    Object().SetPositionAndRotation(model.Position, model.Rotation);
    bool wasMoving = isMoving;
    isMoving = model.IsMoving;
    // Set before Detour is asked, which reads the walking direction from it.
    movementVelocity = model.Forward * model.Speed;
    if (agent) agent->SetDetour(Detour());
    if (enemyDetector) enemyDetector->SetPlayerMoving(isMoving);

    if (isMoving) {
        if (!wasMoving) graphics->OnMovingStarted();
        float fullSpeed = ActiveMovementSettings()->MoveSpeed;
        float speedPercent = fullSpeed > 0 ? Clamp01(model.Speed / fullSpeed) : 0;
        graphics->OnMoving(speedPercent, model.MovementInput, HasCloseEnemy());
        TickPlayerFootsteps(speedPercent);
    } else if (wasMoving) {
        footstepPhase = 0;
        graphics->OnMovingStoped();
    } else {
        graphics->ApplyIdleState();
    }
}

// In a fight cover stops him, since he hides behind it. Once the room is clear he goes round it, but not into the exit
// that he only passes.
float CharacterBehaviour::Detour() const {
    constexpr float WidestCover = 5, ExitReach = 2.5f;
    // Half the widest cover plus his own radius: with a radius of 0.5 he may swing out by 3.
    const float detour = WidestCover / 2 + agent->Radius();
    bool isClear = false;
    for (const Ref<ExitPointBehaviour>& exit : ActiveRoom::ExitPoints()) {
        if (!exit || !exit->IsExitActivated()) continue;
        isClear = true;
        Vector3 way = (exit->Object().Position() + exit->Object().Forward() - Position()).WithY(0);
        float distance = way.Length(), ahead = Dot(way, movementVelocity.Normalized());
        // Gives no detour near an open exit unless he heads for it, which means within 60 degrees.
        // With the exit 3 away, 1 of it ahead is less than 1.5 and gives 0; 2 ahead keeps the
        // detour.
        if (distance < ExitReach + detour && std::abs(ahead) < ExitReach && ahead < distance / 2) return 0;
    }
    return isClear ? detour : 0;
}

void CharacterBehaviour::TickPlayerFootsteps(float speedPercent) {
    const auto& clips = AudioController::AudioClips().playerFootsteps;
    if (!IsActive() || isDead || !isMovementActive || clips.empty()) return;
    float interval = Lerp(0.52f, 0.30f, speedPercent);
    footstepPhase += Time::Delta();
    // At most two steps sound in one frame, however long it took.
    for (int step = 0; step < 2 && footstepPhase >= interval; ++step) {
        footstepPhase -= interval;
        AudioController::PlayRandom(clips, Lerp(0.48f, 0.88f, speedPercent));
    }
    // Drops what a long frame has piled up. At full speed 2 seconds play two steps and leave 1.4,
    // which is over 0.9 and is cut to 0.3, one step.
    if (footstepPhase > 3 * interval) footstepPhase = interval;
}

}

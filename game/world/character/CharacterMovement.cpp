#include "engine/core/Time.h"
#include "game/services/AudioController.h"
#include "game/world/character/BaseCharacterGraphics.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/character/CharacterModel.h"
#include "game/world/character/EnemyDetector.h"

namespace Tolvane {

using namespace Engine;

const MovementSettings* CharacterBehaviour::ActiveMovementSettings() const {
    if (!graphics) return nullptr;
    bool isAiming = HasCloseEnemy() && !fireGate.IsOnlyWhenReleased();
    return isAiming ? &graphics->AimingSettings() : &graphics->WalkingSettings();
}

void CharacterBehaviour::ApplyMovement(const CharacterModel& model) {
    if (!graphics) return;
    Object().SetPositionAndRotation(model.Position, model.Rotation);
    bool wasMoving = isMoving;
    isMoving = model.IsMoving;
    movementVelocity = model.Forward * model.Speed;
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

void CharacterBehaviour::TickPlayerFootsteps(float speedPercent) {
    const auto& clips = AudioController::AudioClips().playerFootsteps;
    if (!IsActive() || isDead || !isMovementActive || clips.empty()) return;
    float interval = Lerp(0.52f, 0.30f, speedPercent);
    footstepPhase += Time::Delta();
    for (int step = 0; step < 2 && footstepPhase >= interval; ++step) {
        footstepPhase -= interval;
        AudioController::PlayRandom(clips, Lerp(0.48f, 0.88f, speedPercent));
    }
    if (footstepPhase > 3 * interval) footstepPhase = interval;
}

}

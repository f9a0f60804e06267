/*
 * Turns one input vector per tick into a speed and a direction, kept as plain values that
 * ApplyMovement later multiplies into a velocity.
 */
#include "game/world/character/CharacterModel.h"

#include <algorithm>

namespace Tolvane {

using namespace Engine;

void CharacterModel::SetMovementParams(float moveSpeed, float acceleration, float rotationSpeed) {
    MoveSpeed = moveSpeed;
    Acceleration = acceleration;
    RotationSpeed = rotationSpeed;
}

void CharacterModel::TickMovement(float deltaTime, Vector3 input, bool hasEnemyTarget) {
    MovementInput = input;
    IsMoving = input.SquaredLength() > 0.01f && !hasEnemyTarget;
    if (!IsMoving) {
        Speed = 0;
        Forward = Rotation.Forward();
        return;
    }
    // Input longer than 1 counts as 1: with MoveSpeed 6, half a stick asks for 3 and a diagonal of
    // two keys for 6.
    float wanted = std::min(input.Length(), 1.0f) * MoveSpeed;
    float step = Acceleration * deltaTime;
    Speed = wanted > Speed ? std::min(Speed + step, wanted) : std::max(Speed - step, wanted);
    Forward = input.Normalized();
}

void CharacterModel::Reset() {
    Speed = 0;
    IsMoving = false;
    MovementInput = Vector3::Zero;
}

}

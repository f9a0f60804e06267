#pragma once

#include "engine/core/Rotation.h"

namespace Tolvane {

using namespace Engine;

// Where the hero is, how fast he walks and where he looks: the rules of walking without a scene.
class CharacterModel {
public:
    Vector3 Position;
    Quaternion Rotation;
    float Speed = 0;
    bool IsMoving = false;
    Vector3 MovementInput;
    Vector3 Forward = Vector3::Forward;  // the way he walks
    float RotationSpeed = 0, MoveSpeed = 0, Acceleration = 0;
    float GroundY = 0;

    void SetMovementParams(float moveSpeed, float acceleration, float rotationSpeed);
    // Gathers speed towards what the input asks for; without input, or with an enemy to aim at, he stands at once.
    void TickMovement(float deltaTime, Vector3 input, bool hasEnemyTarget);
    void Reset();
};

}

#pragma once

#include "engine/core/Rotation.h"

namespace Tolvane {

// Where the hero is, how fast he walks and where he looks: the rules of walking without a scene.
class CharacterModel {
public:
    Engine::Vector3 Position;
    Engine::Quaternion Rotation;
    float Speed = 0;
    bool IsMoving = false;
    Engine::Vector3 MovementInput;
    Engine::Vector3 Forward = Engine::Vector3::Forward;  // the way he walks
    float RotationSpeed = 0, MoveSpeed = 0, Acceleration = 0;
    float GroundY = 0;

    void SetMovementParams(float moveSpeed, float acceleration, float rotationSpeed);
    // Gathers speed towards what the input asks for; without input he stands at once.
    void TickMovement(float deltaTime, Engine::Vector3 input, bool hasEnemyTarget);
    void Reset();
};

}

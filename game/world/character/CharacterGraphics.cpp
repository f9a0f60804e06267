/*
 * Translates the hero's walking into the animator's Speed, MovementX and MovementY. OnMoving
 * scales the speed by the active settings and finds the direction relative to the target;
 * RunTowards blends towards it and SetMovement writes it. The present direction is kept in the
 * animator itself and read back from there for the next blend.
 */
#include "game/world/character/CharacterGraphics.h"

#include <cmath>
#include <numbers>

#include "engine/animation/Animator.h"
#include "engine/core/Motion.h"
#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"
#include "game/world/character/CharacterBehaviour.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(CharacterGraphics)

void CharacterGraphics::OnMovingStarted() {
    if (CharacterAnimator()) CharacterAnimator()->SetFlag("IsRunning", true);
}

void CharacterGraphics::OnMovingStoped() {
    isRunning = false;
    if (CharacterAnimator()) CharacterAnimator()->SetFlag("IsRunning", false);
}

void CharacterGraphics::ApplyIdleState() {
    OnMovingStoped();
    SetMovement(0, 0, 0);
}

void CharacterGraphics::StopMovementAnimation() { SetMovement(1, 0, 0); }

void CharacterGraphics::OnMoving(float speedPercent, Vector3 direction, bool targetFound) {
    if (!CharacterAnimator()) return;
    EnsureShootingLayerForMovement();
    const MovementSettings* settings = Hero() ? Hero()->ActiveMovementSettings() : nullptr;
    float speed = settings ? settings->AnimationMultiplier.Lerp(speedPercent) : speedPercent;

    SceneObject* target = targetFound && Hero() ? Hero()->Target() : nullptr;
    // Without a target the body turns to where he walks, so his step is plainly forwards.
    if (!target) return RunTowards(speed, {0, 1});
    // The way he walks as he sees it while he faces his target.
    Vector3 toTarget = target->Position() - Object().Position();
    // Turns the world direction into the frame of one who faces the target. With the target
    // towards +X, walking to +X gives (0, 1), forwards, and walking to -X gives (0, -1),
    // backwards. Height is dropped so that a target above or below does not tilt the frame.
    Vector3 own = Quaternion::LookRotation(toTarget.WithY(0)).Inverse() * direction;
    RunTowards(speed, {own.x, own.z});
}

// Whoever runs already changes his step no faster than he turns.
void CharacterGraphics::RunTowards(float speed, Vector2 direction) {
    constexpr float ChangesPerSecond = 15;
    const Vector2 present{CharacterAnimator()->Float("MovementX"), CharacterAnimator()->Float("MovementY")};
    // The first step after a stop takes its direction at once; later ones blend. OnMoving has
    // already made sure that there is an animator.
    if (isRunning) direction = present + (direction - present) * Motion::PartOfWay(ChangesPerSecond, Time::Delta());
    isRunning = true;
    SetMovement(speed, direction.x, direction.y);
}

void CharacterGraphics::SetMovement(float speed, float x, float y) {
    Animator* animator = CharacterAnimator();
    if (!animator) return;
    animator->SetFloat("Speed", speed);
    animator->SetFloat("MovementX", x);
    animator->SetFloat("MovementY", y);
}

}

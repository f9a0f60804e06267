/*
 * Carries the hero from player input to the view he is shown through, one frame at a time. Tick
 * chooses walking or aiming settings, lets the model work out its speed, copies the view's real
 * pose back into the model, then walks a step or settles him on the ground, and hands the model to
 * the view. The view holds the true position; the model is a working copy. Init must come first,
 * since Tick does nothing without a view.
 */
#include "game/world/character/CharacterControllerMVC.h"

#include "engine/core/Motion.h"
#include "engine/core/Time.h"
#include "engine/physics/Physics.h"
#include "engine/scene/ComponentType.h"
#include "game/interface/input/Control.h"
#include "game/interface/input/ControlUtils.h"
#include "game/interface/input/KeyboardControl.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(CharacterControllerMVC)

namespace {

constexpr float RayStart = 2;  // above the feet
// From 2 above the feet a ray of 5 reaches 3 below them; deeper ground is not found.
constexpr float RayLength = 5;
constexpr float HeightFollowSpeed = 12;  // share of a step that is climbed in a second
// A rise of 1.5 is refused and he keeps his height, while one of 1.0 is climbed.
constexpr float HighestStep = 1.2f;
constexpr float SettledWithin = 0.01f;
constexpr int IdleCheckInterval = 6;  // frames

}

void CharacterControllerMVC::Init(ICharacterView* characterView, const MovementSettings& walking,
                                  const MovementSettings& aiming, bool useOnly) {
    view = characterView;
    movementSettings = walking;
    aimingSettings = aiming;
    useOnlyMovementSettings = useOnly;
    model = CharacterModel();
    SyncModelFromView();
    model.Forward = model.Rotation.Forward();
    model.GroundY = model.Position.y;
    groundYSettled = false;
    idleFrameCounter = 0;
    groundLayerMask = Layers::Mask({"Ground", "Default"});
}

void CharacterControllerMVC::SyncModelFromView() {
    if (!view) return;
    model.Position = view->Position();
    model.Rotation = view->Rotation();
}

void CharacterControllerMVC::OnFrame() { Tick(Time::Delta()); }

void CharacterControllerMVC::Tick(float deltaTime) {
    if (!view) return;
    if (Control::CurrentControl()) {
        bool hasTarget = view->HasCloseEnemy();
        const MovementSettings& settings = hasTarget && !useOnlyMovementSettings ? aimingSettings : movementSettings;
        model.SetMovementParams(settings.MoveSpeed, settings.Acceleration, settings.RotationSpeed);
        Vector3 input = ReadInput();
        model.TickMovement(deltaTime, input, false);
        // Has to stay ahead of Walk, as a sync after it would throw the step away.
        SyncModelFromView();  // whoever else has moved him counts
        if (model.IsMoving) Walk(input, deltaTime);
        else if (!groundYSettled) SettleOnGround(deltaTime);
    } else SyncModelFromView();
    view->ApplyMovement(model);
}

Vector3 CharacterControllerMVC::ReadInput() {
    Vector3 input = Control::CurrentControl()->MovementInput();
    if (Control::CurrentInputType() != InputType::UIJoystick || !ControlUtils::SupportsKeyboardWasdAlongsideJoystick())
        return input;
    input += KeyboardControl::SampleWasdArrowMovementXZ();
    // Stick and keys together could exceed full speed: (1,0,0) plus (0,0,1) has squared length 2
    // and becomes about 0.71 on both axes. Half a stick stays half.
    return input.SquaredLength() > 1 ? input.Normalized() : input;
}

void CharacterControllerMVC::Walk(Vector3 input, float deltaTime) {
    groundYSettled = false;
    idleFrameCounter = 0;
    Vector3 next = model.Position + input * (model.Speed * deltaTime);
    float ground = SampleGroundY(next);
    if (ground - next.y > HighestStep) ground = next.y;
    model.Position = next;
    SetHeight(Lerp(next.y, ground, Motion::PartOfWay(HeightFollowSpeed, deltaTime)));
    // Whoever has a target looks at it; see CharacterBehaviour.
    if (!view->HasCloseEnemy())
        model.Rotation = Slerp(model.Rotation, Quaternion::LookRotation(model.Forward),
                               Motion::PartOfWay(model.RotationSpeed, deltaTime));
}

void CharacterControllerMVC::SettleOnGround(float deltaTime) {
    // Walk resets the counter, so the first ray after a walk goes out on the sixth frame of
    // standing.
    if (++idleFrameCounter % IdleCheckInterval != 0) return;
    float ground = SampleGroundY(model.Position);
    float height = Lerp(model.Position.y, ground, HeightFollowSpeed * deltaTime);
    // With a frame of 1/60 s the share is 0.2: a gap of 0.01 shrinks to 0.008, counts as settled
    // and is closed exactly. No more rays follow until he walks again.
    groundYSettled = std::abs(height - ground) < SettledWithin;
    SetHeight(groundYSettled ? ground : height);
}

void CharacterControllerMVC::SetHeight(float height) {
    model.Position.y = height;
    model.GroundY = height;
}

float CharacterControllerMVC::SampleGroundY(Vector3 point) const {
    auto ground =
        Physics::Raycast(point + Vector3{0, RayStart, 0}, Vector3::Down, RayLength, groundLayerMask, Triggers::Ignore);
    // Without a hit the point keeps its own height, so he neither falls nor climbs.
    return ground ? ground->point.y : point.y;
}

}

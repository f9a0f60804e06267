#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/PointerEvents.h"
#include "game/interface/input/IControlBehavior.h"

namespace Engine {
class Animator;
}

namespace Tolvane {

using namespace Engine;

// The floating stick of the in-level page. It appears under the finger wherever that comes down in its rect.
class Joystick : public Component,
                 public IControlBehavior,
                 public IPointerDownHandler,
                 public IDragHandler,
                 public IPointerUpHandler {
public:
    static Joystick* Instance() { return instance.Get(); }
    void Init(Canvas* canvas);

    Vector2 Input() const { return input; }
    Vector3 MovementInput() const override { return {input.x, 0, input.y}; }
    bool IsMovementInputNonZero() const override { return input.SquaredLength() > 0.01f; }
    bool IsTouchActive() const { return isActive; }
    // Whether the player could use it: its page is shown and nobody has taken the controls away.
    bool IsAvailable() const;

    // Whether it has been pressed since the hero's gun was last told to wait for that.
    bool AttackGateJoystickPressReceived() const { return attackGateJoystickPressReceived; }
    void ResetAttackGateJoystickPress() { attackGateJoystickPressReceived = false; }

    void EnableMovementControl() override;
    void DisableMovementControl() override;
    void ResetControl() override;

    // A finger that no button of the page has taken. Whoever can be pressed in the room may take it; then it doesn't
    // steer. Only while the player may steer at all.
    struct FreePress {
        Vector2 position;
        bool isTaken = false;
    };
    static inline Event<FreePress&> Pressed;

    // It goes on steering unseen.
    void HideVisuals();
    void ShowVisuals();
    void FadeTo(float targetAlpha, bool resetPosition);
    void StopFade();

    void OnPointerDown(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnDisabled() override;

private:
    Routine Fade(float targetAlpha, bool resetPosition);
    void FinishFade(float targetAlpha, bool resetPosition);
    void Grab();
    bool IsThumb(const PointerEvent& event) const { return thumb && thumb->pointer == event.pointer; }
    void Follow(Vector2 screenPoint);
    void SetColors(Color backgroundColor, Color handleColor);
    void ShowHint(bool isShown);
    // Where the stick's background would have to be to lie under that point.
    std::optional<Vector2> AnchoredPointUnder(Vector2 screenPoint) const;

    static inline Ref<Joystick> instance;

    Ref<Image> backgroundImage, handleImage;
    Color backgroundActiveColor, backgroundDisableColor, handleActiveColor, handleDisableColor;
    float handleRange = 1;  // how far the handle travels, as a share of the background's radius
    float deadZone = 0;
    float inputSensitivity = 1.12f;  // full tilt a little before the rim
    float fadeDuration = 0.25f;
    bool useTutorial = false;
    Ref<SceneObject> pointerHint;

    Ref<Canvas> canvas;
    Ref<CanvasGroup> canvasGroup;
    Ref<RectTransform> area, background, handle;
    Vector2 defaultAnchoredPosition;
    Vector2 input;
    struct Thumb {
        std::int64_t pointer;
        Vector2 pressPosition, position;
    };
    std::optional<Thumb> thumb;  // the first finger, while it is down; also when it steers nothing
    bool isMovementEnabled = true, isActive = false;
    bool attackGateJoystickPressReceived = false;
    bool hideVisualsActive = false;
    RoutineHandle fade;
    BOOST_DESCRIBE_CLASS(Joystick, (Component), (), (),
                         (backgroundImage, handleImage, backgroundActiveColor, backgroundDisableColor,
                          handleActiveColor, handleDisableColor, handleRange, deadZone, inputSensitivity, fadeDuration,
                          useTutorial, pointerHint))
};

}

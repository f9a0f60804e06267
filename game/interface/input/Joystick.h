#pragma once

#include <optional>
#include <vector>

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

// The floating stick of the in-level page. It appears under the finger wherever that comes down in its rect, or came
// down before there was anything to steer. Of several thumbs the one that was pushed last steers, so that a player can
// change hands.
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
    bool IsTouchActive() const { return steeringPointer.has_value(); }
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
    void OnFrame() override;
    void OnDisabled() override;

private:
    Routine Fade(float targetAlpha, bool resetPosition);
    void FinishFade(float targetAlpha, bool resetPosition);
    struct Thumb {
        std::int64_t pointer;
        Vector2 pressPosition, position;
    };
    void Add(const PointerEvent& event);
    void Grab(const Thumb& thumb);
    void Follow(const Thumb& thumb);
    // How far it has moved from where it came down, as the hero takes it. Its length is at most 1.
    Vector2 TiltOf(const Thumb& thumb) const;
    float Radius() const;
    bool IsPushed(const Thumb& thumb) const;
    const Thumb* LastPushed() const;
    // By something that isn't part of its own page.
    bool IsCoveredAt(Vector2 screenPoint) const;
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
    std::vector<Thumb> thumbs;  // all that are down, also while there is nothing to steer
    std::optional<std::int64_t> steeringPointer;
    bool isMovementEnabled = true;
    bool attackGateJoystickPressReceived = false;
    bool hideVisualsActive = false;
    RoutineHandle fade;
    BOOST_DESCRIBE_CLASS(Joystick, (Component), (), (),
                         (backgroundImage, handleImage, backgroundActiveColor, backgroundDisableColor,
                          handleActiveColor, handleDisableColor, handleRange, deadZone, inputSensitivity, fadeDuration,
                          useTutorial, pointerHint))
};

}

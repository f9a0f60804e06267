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

// The floating stick of the in-level page. It appears under the finger wherever that comes down in its rect.
class Joystick : public Engine::Component,
                 public IControlBehavior,
                 public Engine::IPointerDownHandler,
                 public Engine::IDragHandler,
                 public Engine::IPointerUpHandler {
public:
    static Joystick* Instance() { return instance.Get(); }
    void Init(Engine::Canvas* canvas);

    Engine::Vector2 Input() const { return input; }
    Engine::Vector3 MovementInput() const override { return {input.x, 0, input.y}; }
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
        Engine::Vector2 position;
        bool isTaken = false;
    };
    static inline Engine::Event<FreePress&> Pressed;

    // It goes on steering unseen.
    void HideVisuals();
    void ShowVisuals();
    void FadeTo(float targetAlpha, bool resetPosition);
    void StopFade();

    void OnPointerDown(const Engine::PointerEvent& event) override;
    void OnDrag(const Engine::PointerEvent& event) override;
    void OnPointerUp(const Engine::PointerEvent& event) override;
    void OnDisabled() override;

private:
    Engine::Routine Fade(float targetAlpha, bool resetPosition);
    void FinishFade(float targetAlpha, bool resetPosition);
    void Grab();
    bool IsThumb(const Engine::PointerEvent& event) const { return thumb && thumb->pointer == event.pointer; }
    void Follow(Engine::Vector2 screenPoint);
    void SetColors(Engine::Color backgroundColor, Engine::Color handleColor);
    void ShowHint(bool isShown);
    // Where the stick's background would have to be to lie under that point.
    std::optional<Engine::Vector2> AnchoredPointUnder(Engine::Vector2 screenPoint) const;

    static inline Engine::Ref<Joystick> instance;

    Engine::Ref<Engine::Image> backgroundImage, handleImage;
    Engine::Color backgroundActiveColor, backgroundDisableColor, handleActiveColor, handleDisableColor;
    float handleRange = 1;  // how far the handle travels, as a share of the background's radius
    float deadZone = 0;
    float inputSensitivity = 1.12f;  // full tilt a little before the rim
    float fadeDuration = 0.25f;
    bool useTutorial = false;
    Engine::Ref<Engine::SceneObject> pointerHint;

    Engine::Ref<Engine::Canvas> canvas;
    Engine::Ref<Engine::CanvasGroup> canvasGroup;
    Engine::Ref<Engine::RectTransform> area, background, handle;
    Engine::Vector2 defaultAnchoredPosition;
    Engine::Vector2 input;
    struct Thumb {
        std::int64_t pointer;
        Engine::Vector2 pressPosition, position;
    };
    std::optional<Thumb> thumb;  // the first finger, while it is down; also when it steers nothing
    bool isMovementEnabled = true, isActive = false;
    bool attackGateJoystickPressReceived = false;
    bool hideVisualsActive = false;
    Engine::RoutineHandle fade;
    BOOST_DESCRIBE_CLASS(Joystick, (Engine::Component), (), (),
                         (backgroundImage, handleImage, backgroundActiveColor, backgroundDisableColor,
                          handleActiveColor, handleDisableColor, handleRange, deadZone, inputSensitivity, fadeDuration,
                          useTutorial, pointerHint))
};

}

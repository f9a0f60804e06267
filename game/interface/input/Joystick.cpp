#include "game/interface/input/Joystick.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"
#include "game/interface/framework/UIPage.h"
#include "game/interface/input/Control.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(Joystick)

void Joystick::Init(Canvas* newCanvas) {
    if (!newCanvas) {
        Log::Warning("[Joystick] Canvas 为 null，摇杆无法正确接收输入。请确保 UIController.MainCanvas 已赋值。");
        return Object().SetActive(false);
    }
    canvas = newCanvas;
    instance = this;
    canvasGroup = &Object().GetOrAddComponent<CanvasGroup>();
    area = GetComponent<RectTransform>();
    background = backgroundImage ? &backgroundImage->Transform() : nullptr;
    handle = handleImage ? &handleImage->Transform() : nullptr;
    if (!background || !handle) return Log::Warning("[Joystick] Background 或 Handle Image 未赋值，摇杆无法使用。");

    background->SetPivot({0.5f, 0.5f});
    handle->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    handle->SetPivot({0.5f, 0.5f});
    handle->SetAnchoredPosition({});
    isActive = false;
    ShowHint(useTutorial);
    SetColors(backgroundDisableColor, handleDisableColor);
    canvasGroup->SetAlpha(0);
    defaultAnchoredPosition = background->AnchoredPosition();

    bool isChosen = Control::CurrentInputType() == InputType::UIJoystick;
    if (isChosen) Control::SetControl(this);
    Object().SetActive(isChosen);
}

void Joystick::ShowHint(bool isShown) {
    if (auto* animator = GetComponent<Animator>()) animator->SetEnabled(isShown);
    if (pointerHint) pointerHint->SetActive(isShown);
}

bool Joystick::IsAvailable() const {
    auto* page = GetComponentInParents<UIPage>(Include::Inactive);
    return isMovementEnabled && Object().IsActive() && (!page || page->IsPageDisplayed());
}

void Joystick::EnableMovementControl() {
    isMovementEnabled = true;
    Object().SetActive(true);
    if (thumb && !isActive) Grab();
}

// The object stays: a thumb that is held down through the black screen between two rooms goes on steering.
void Joystick::DisableMovementControl() {
    StopFade();
    isMovementEnabled = isActive = false;
    input = {};
    FinishFade(0, true);
}

void Joystick::ResetControl() {
    isActive = false;
    SetColors(backgroundDisableColor, handleDisableColor);
    input = {};
    if (handle) handle->SetAnchoredPosition({});
    FadeTo(0, true);
}

void Joystick::OnPointerDown(const PointerEvent& event) {
    FreePress press{event.position};
    if (isMovementEnabled) Pressed.Raise(press);
    if (press.isTaken || thumb) return;
    thumb = Thumb{event.pointer, event.position, event.position};
    if (isMovementEnabled) Grab();
}

void Joystick::OnDrag(const PointerEvent& event) {
    if (!IsThumb(event)) return;
    thumb->position = event.position;
    if (!isActive) return;
    attackGateJoystickPressReceived = true;
    Follow(event.position);
}

void Joystick::OnPointerUp(const PointerEvent& event) {
    if (!IsThumb(event)) return;
    thumb.reset();
    if (!isActive) return;
    attackGateJoystickPressReceived = true;  // one that was held since the last room counts, too
    ResetControl();
}

// Nobody tells it any more when the finger is lifted.
void Joystick::OnDisabled() {
    thumb.reset();
    isActive = false;
    input = {};
}

void Joystick::Grab() {
    if (!canvas || !background || !handle) return;
    attackGateJoystickPressReceived = true;
    ShowHint(false);
    background->SetAnchoredPosition(AnchoredPointUnder(thumb->pressPosition).value_or(Vector2()));
    SetColors(backgroundActiveColor, handleActiveColor);
    FadeTo(1, false);
    isActive = true;
    OnMovementInputActivated.Raise();
    Follow(thumb->position);
}

void Joystick::Follow(Vector2 screenPoint) {
    auto point = AnchoredPointUnder(screenPoint);
    if (!point) return;
    auto half = [](float size) { return size > 0 ? size / 2 : 1; };
    float radius = std::max({half(background->Width()), half(background->Height()), 1.0f});
    Vector2 raw = (*point - background->AnchoredPosition()) / radius * inputSensitivity;
    float length = raw.Length();
    input = length <= deadZone ? Vector2() : length > 1 ? raw / length : raw;
    handle->SetAnchoredPosition(input * radius * handleRange);
}

std::optional<Vector2> Joystick::AnchoredPointUnder(Vector2 screenPoint) const {
    auto point = area->ScreenToLocal(screenPoint, canvas->CurrentCamera());
    if (point) *point += (area->Pivot() - background->AnchorMax()) * area->Size();
    return point;
}

void Joystick::SetColors(Color backgroundColor, Color handleColor) {
    if (backgroundImage) backgroundImage->SetColor(backgroundColor);
    if (handleImage) handleImage->SetColor(handleColor);
}

void Joystick::HideVisuals() {
    hideVisualsActive = true;
    StopFade();
    if (canvasGroup) canvasGroup->SetAlpha(0);
}

void Joystick::ShowVisuals() {
    hideVisualsActive = false;
    StopFade();
    if (canvasGroup) canvasGroup->SetAlpha(isActive ? 1 : 0);
}

void Joystick::StopFade() { fade.Stop(); }

void Joystick::FadeTo(float targetAlpha, bool resetPosition) {
    if (hideVisualsActive) return;
    StopFade();
    if (IsActiveAndEnabled()) fade = StartRoutine(Fade(targetAlpha, resetPosition));
    else FinishFade(targetAlpha, resetPosition);
}

Routine Joystick::Fade(float targetAlpha, bool resetPosition) {
    float start = canvasGroup->Alpha();
    if (start != targetAlpha)
        co_await Motion::PlayUnscaled(fadeDuration, [this, start, targetAlpha](float part) {
            canvasGroup->SetAlpha(Lerp(start, targetAlpha, part));
        });
    FinishFade(targetAlpha, resetPosition);
}

void Joystick::FinishFade(float targetAlpha, bool resetPosition) {
    if (canvasGroup) canvasGroup->SetAlpha(targetAlpha);
    if (!resetPosition || !background) return;
    background->SetAnchoredPosition(defaultAnchoredPosition);
    handle->SetAnchoredPosition({});
}

}

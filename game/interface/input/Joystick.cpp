/*
 * Remembers every thumb it has taken on and lets one of them, steeringPointer, set the input.
 * Thumbs arrive through OnPointerDown or OnFrame; Add records them, Grab puts the stick under one
 * and Follow turns its travel into input. When the steering thumb is lifted, the newest pushed one
 * takes over, else the stick resets. Switching movement off keeps the list, so that switching it
 * on can grab a thumb still held. Init has to run first, as it sets the canvas and rects used for
 * this.
 */
#include "game/interface/input/Joystick.h"

#include <algorithm>
#include <ranges>

#include "engine/animation/Animator.h"
#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/InputModule.h"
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
    // With anchors and pivot in the middle, the handle's position is its offset from the
    // background's centre, as Follow needs it.
    handle->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    handle->SetPivot({0.5f, 0.5f});
    handle->SetAnchoredPosition({});
    steeringPointer.reset();
    ShowHint(useTutorial);
    SetColors(backgroundDisableColor, handleDisableColor);
    canvasGroup->SetAlpha(0);
    // Read before any grab moves the background; FinishFade puts it back here.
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
    if (thumbs.empty() || IsTouchActive()) return;
    // A pushed thumb goes before a resting one. If none is pushed, the newest is grabbed all the
    // same and steers once it moves.
    const Thumb* pushed = LastPushed();
    Grab(pushed ? *pushed : thumbs.back());
}

// The object stays: a thumb that is held down through the black screen between two rooms goes on steering.
void Joystick::DisableMovementControl() {
    // A fade still running would go on changing the alpha that FinishFade sets below.
    StopFade();
    isMovementEnabled = false;
    steeringPointer.reset();
    input = {};
    FinishFade(0, true);
}

void Joystick::ResetControl() {
    steeringPointer.reset();
    SetColors(backgroundDisableColor, handleDisableColor);
    input = {};
    if (handle) handle->SetAnchoredPosition({});
    FadeTo(0, true);
}

void Joystick::OnPointerDown(const PointerEvent& event) {
    FreePress press{event.position};
    // Listeners answer through the reference, so isTaken is known when Raise returns. With
    // movement off nobody is asked, and Add merely remembers the finger.
    if (isMovementEnabled) Pressed.Raise(press);
    if (!press.isTaken) Add(event);
}

void Joystick::OnDrag(const PointerEvent& event) {
    auto thumb = std::ranges::find(thumbs, event.pointer, &Thumb::pointer);
    if (thumb == thumbs.end()) return;
    // Has to be read before the position changes, to tell a push that begins from one that goes
    // on.
    bool wasPushed = IsPushed(*thumb);
    thumb->position = event.position;
    if (!isMovementEnabled) return;
    if (steeringPointer != thumb->pointer) {
        // Another thumb takes over only at the moment it becomes pushed. If being pushed were
        // enough, two held thumbs would snatch the stick from each other with every drag.
        if (!wasPushed && IsPushed(*thumb)) Grab(*thumb);
        return;
    }
    attackGateJoystickPressReceived = true;
    Follow(*thumb);
}

void Joystick::OnPointerUp(const PointerEvent& event) {
    // Removed first, so that LastPushed can't choose the thumb that has just been lifted.
    std::erase_if(thumbs, [&](const Thumb& thumb) { return thumb.pointer == event.pointer; });
    if (steeringPointer != event.pointer) return;
    attackGateJoystickPressReceived = true;  // one that was held since the last room counts, too
    // A finger that only rests on the screen doesn't keep the player from letting go.
    if (const Thumb* pushed = LastPushed()) Grab(*pushed);
    else ResetControl();
}

void Joystick::OnFrame() {
    if (!IsAvailable()) return;
    InputModule::OfferIdleFingers(Object(), [this](const PointerEvent& finger) {
        if (IsCoveredAt(finger.position)) return false;
        Add(finger);
        return true;
    });
}

// Nobody tells it any more when a finger is lifted.
void Joystick::OnDisabled() {
    thumbs.clear();
    steeringPointer.reset();
    input = {};
}

void Joystick::Add(const PointerEvent& event) {
    if (!canvas || !background || !handle) return;
    // Both places are kept because a finger may have moved before it is added. The stick then
    // appears where it came down and is tilted at once.
    thumbs.push_back({event.pointer, event.pressPosition, event.position});
    const Thumb& thumb = thumbs.back();
    // The first thumb steers even at rest; a further one only if it is already pushed.
    if (isMovementEnabled && (!IsTouchActive() || IsPushed(thumb))) Grab(thumb);
}

void Joystick::Grab(const Thumb& thumb) {
    attackGateJoystickPressReceived = true;
    ShowHint(false);
    background->SetAnchoredPosition(AnchoredPointUnder(thumb.pressPosition).value_or(Vector2()));
    SetColors(backgroundActiveColor, handleActiveColor);
    // This also ends a fade-out, which would otherwise move the background to its default place
    // under the steering thumb.
    FadeTo(1, false);
    steeringPointer = thumb.pointer;
    Follow(thumb);
    // Comes last, so that listeners find the new input and IsTouchActive already set.
    OnMovementInputActivated.Raise();
}

void Joystick::Follow(const Thumb& thumb) {
    input = TiltOf(thumb);
    handle->SetAnchoredPosition(input * Radius() * handleRange);
}

Vector2 Joystick::TiltOf(const Thumb& thumb) const {
    auto start = AnchoredPointUnder(thumb.pressPosition), point = AnchoredPointUnder(thumb.position);
    if (!start || !point) return {};
    // With a radius of 100 and a sensitivity of 1.12, a travel of 50 gives 0.56, and 90 gives
    // 1.008, which is cut to 1. Input isn't stretched beyond the dead zone: with one of 0.2 it
    // jumps from 0 to just over 0.2.
    Vector2 raw = (*point - *start) / Radius() * inputSensitivity;
    float length = raw.Length();
    return length <= deadZone ? Vector2() : length > 1 ? raw / length : raw;
}

// Half the longer side, 100 for a background of 200 by 160. It is never below 1, so TiltOf can
// divide by it even before the rect has a size.
float Joystick::Radius() const {
    auto half = [](float size) { return size > 0 ? size / 2 : 1; };
    return std::max({half(background->Width()), half(background->Height()), 1.0f});
}

// More than a finger slips that taps or rests somewhere.
bool Joystick::IsPushed(const Thumb& thumb) const {
    // A share of full tilt: with a radius of 100 and a sensitivity of 1.12 it takes a travel of a
    // little over 22.
    constexpr float SmallestPush = 0.25f;
    return TiltOf(thumb).Length() > SmallestPush;
}

const Joystick::Thumb* Joystick::LastPushed() const {
    // New thumbs are appended, so the reverse order starts with the one that came down last. The
    // result points into the list and holds only until that changes.
    auto newestFirst = std::views::reverse(thumbs);
    auto pushed = std::ranges::find_if(newestFirst, [this](const Thumb& thumb) { return IsPushed(thumb); });
    return pushed == newestFirst.end() ? nullptr : &*pushed;
}

bool Joystick::IsCoveredAt(Vector2 screenPoint) const {
    auto pageOf = [](const SceneObject& part) { return part.GetComponentInParents<UIPage>(Include::Inactive); };
    // Parts of its own page are passed over until the joystick itself is met. A part of another
    // page before that covers it, and a point where the joystick isn't hit counts as covered too.
    for (const EventSystem::Hit& hit : EventSystem::HitsAt(screenPoint)) {
        if (hit.object.Get() == &Object()) return false;
        if (pageOf(*hit.object) != pageOf(Object())) return true;
    }
    return true;
}

std::optional<Vector2> Joystick::AnchoredPointUnder(Vector2 screenPoint) const {
    auto point = area->ScreenToLocal(screenPoint, canvas->CurrentCamera());
    // Moves the origin from the area's pivot to the background's anchor. In an area 1000 wide with
    // its pivot at 0.5 and the anchor at 0, x = -300 becomes 200. TiltOf subtracts two such
    // points, so there the shift cancels out.
    if (point) *point += (area->Pivot() - background->AnchorMax()) * area->Size();
    return point;
}

void Joystick::SetColors(Color backgroundColor, Color handleColor) {
    if (backgroundImage) backgroundImage->SetColor(backgroundColor);
    if (handleImage) handleImage->SetColor(handleColor);
}

void Joystick::HideVisuals() {
    // Keeps FadeTo from doing anything, so a grab in the meantime doesn't bring the stick back
    // into view.
    hideVisualsActive = true;
    StopFade();
    if (canvasGroup) canvasGroup->SetAlpha(0);
}

void Joystick::ShowVisuals() {
    hideVisualsActive = false;
    StopFade();
    // Jumps to where the fades skipped in the meantime would have led.
    if (canvasGroup) canvasGroup->SetAlpha(IsTouchActive() ? 1 : 0);
}

void Joystick::StopFade() { fade.Stop(); }

void Joystick::FadeTo(float targetAlpha, bool resetPosition) {
    if (hideVisualsActive) return;
    StopFade();
    // Without an active object no routine is started, and the end state is set at once.
    if (IsActiveAndEnabled()) fade = StartRoutine(Fade(targetAlpha, resetPosition));
    else FinishFade(targetAlpha, resetPosition);
}

Routine Joystick::Fade(float targetAlpha, bool resetPosition) {
    float start = canvasGroup->Alpha();
    // If the alpha is right already there is nothing to wait for, but the position may still need
    // its reset below.
    if (start != targetAlpha)
        co_await Motion::PlayUnscaled(fadeDuration, [this, start, targetAlpha](float part) {
            canvasGroup->SetAlpha(Lerp(start, targetAlpha, part));
        });
    // The background returns to its place only after the fade, so it doesn't jump while it can
    // still be seen.
    FinishFade(targetAlpha, resetPosition);
}

void Joystick::FinishFade(float targetAlpha, bool resetPosition) {
    if (canvasGroup) canvasGroup->SetAlpha(targetAlpha);
    if (!resetPosition || !background) return;
    background->SetAnchoredPosition(defaultAnchoredPosition);
    handle->SetAnchoredPosition({});
}

}

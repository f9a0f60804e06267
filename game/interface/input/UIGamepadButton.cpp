/*
 * Presses an on-screen button when its gamepad button goes down, and shows the matching icon while
 * a gamepad is in hand. OnFrame checks the input, the focus, the tags shared by all these
 * components, and whether the control can be reached, then clicks the Button found in OnCreated.
 * Both ways of pressing end in the same change of tags: OnFrame delays it for a gamepad, while
 * OnButtonClick makes it at once for other input. The shared lastPressed lets one press count only
 * once in a frame.
 */
#include "game/interface/input/UIGamepadButton.h"

#include "engine/core/Motion.h"
#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Screen.h"
#include "engine/ui/Sight.h"
#include "game/interface/input/GamepadControl.h"
#include "game/interface/input/GamepadData.h"
#include "game/services/Tween.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UIGamepadButton)

bool ParseText(std::string_view text, UIGamepadButtonTag& value) {
    static constexpr std::pair<std::string_view, UIGamepadButtonTag> Names[] = {
        {"Settings", UIGamepadButtonTag::Settings}, {"MainMenu", UIGamepadButtonTag::MainMenu},
        {"Weapons", UIGamepadButtonTag::Weapons},   {"Characters", UIGamepadButtonTag::Characters},
        {"Game", UIGamepadButtonTag::Game},         {"Pause", UIGamepadButtonTag::Pause},
        {"Complete", UIGamepadButtonTag::Complete}, {"CharacterSuggestion", UIGamepadButtonTag::CharacterSuggestion},
        {"GameOver", UIGamepadButtonTag::GameOver}};
    // Flags add up from None, so "Game; Pause" gives 16 | 32 = 48. An unknown name ends the loop
    // with false, and value then holds only the flags read before it.
    value = UIGamepadButtonTag::None;
    for (std::string_view entry : SplitList(text)) {
        auto name = std::ranges::find(Names, entry, &std::pair<std::string_view, UIGamepadButtonTag>::first);
        if (name == std::end(Names)) return false;
        value = value | name->second;
    }
    return true;
}

void UIGamepadButton::EnableTag(UIGamepadButtonTag tag) { activeButtonTags = activeButtonTags | tag; }

void UIGamepadButton::DisableTag(UIGamepadButtonTag tag) {
    // Clears just the given bits: 48 without Pause (32) leaves 16, and a tag that wasn't set
    // changes nothing.
    activeButtonTags = static_cast<UIGamepadButtonTag>(static_cast<int>(activeButtonTags) & ~static_cast<int>(tag));
}

void UIGamepadButton::SetFocus(bool focus) {
    isInFocus = focus;
    UpdateIcon();
}

void UIGamepadButton::OnCreated() {
    // The search includes inactive objects, so the button is found even if its screen is still
    // hidden when this is created.
    button = GetComponentInParents<Button>(Include::Inactive);
    if (button) button->Clicked.Add(this, &UIGamepadButton::OnButtonClick);
    Control::OnInputChanged.Add(this, [this](InputType) { UpdateIcon(); });
    UpdateIcon();
}

void UIGamepadButton::UpdateIcon() {
    if (!gamepadButtonIcon) return;
    // The icon needs all three, so it is worked out again when the focus or the input type
    // changes.
    bool isShown = showGamepadButtonHint && isInFocus && Control::IsGamepadInHand();
    gamepadButtonIcon->SetEnabled(isShown);
    if (isShown && Control::ButtonIcons())
        gamepadButtonIcon->SetSprite(Control::ButtonIcons()->GetButtonIcon(buttonType));
}

void UIGamepadButton::StartHighlight() {
    if (highlight || !gamepadButtonIcon || !showGamepadButtonHint) return;
    // The way back to scale 1 must end first, or two routines would set the scale in turn.
    calming.Stop();
    highlight = StartRoutine(PingPongAnimation());
}

void UIGamepadButton::StopHighLight() {
    constexpr float Seconds = 0.2f;
    if (!highlight) return;
    highlight.Stop();
    // Starts from the scale reached so far, say 1.13, so the icon doesn't jump when the pulse is
    // cut off.
    calming = StartRoutine(Motion::PlayUnscaled(
        Seconds, [this, from = iconScale](float part) { SetIconScale(Lerp(from, 1, Motion::EaseOut(part))); }));
}

Routine UIGamepadButton::PingPongAnimation() {
    constexpr float Smallest = 0.9f, Largest = 1.2f, Seconds = 1;
    for (bool grows = true;; grows = !grows)
        co_await Motion::PlayUnscaled(Seconds, [this, grows](float part) {
            // Runs the same curve backwards every second time: a quarter into shrinking it takes
            // Smooth(0.75). Each round thus begins where the last one ended.
            SetIconScale(Lerp(Smallest, Largest, Motion::Smooth(grows ? part : 1 - part)));
        });
}

void UIGamepadButton::SetIconScale(float scale) {
    iconScale = scale;
    if (gamepadButtonIcon) gamepadButtonIcon->Object().SetLocalScale(scale);
}

void UIGamepadButton::OnFrame() {
    if (!GamepadControl::WasButtonPressedThisFrame(buttonType) || !Control::IsGamepadInHand() || !isInFocus) return;
    // A button without a tag works on all screens; otherwise one common flag is enough.
    if (buttonTag != UIGamepadButtonTag::None && !HaveCommon(buttonTag, activeButtonTags)) return;
    if (IsPressTaken() || !button || !TakesPress(*button, buttonType)) return;
    // Must be noted before Click below, since whatever the click opens may ask IsPressTaken within
    // this same frame.
    lastPressed = this;
    frameOfPress = Time::Frame();
    // Later, so that a button that is on from then on doesn't answer the same press.
    Tween::NextFrame(
        [disable = buttonsToDisable, enable = buttonsToEnable] {
            DisableTag(disable);
            EnableTag(enable);
        },
        2);
    button->Click();
}

// What a press opens doesn't answer the same press.
bool UIGamepadButton::IsPressTaken() { return lastPressed && lastPressed->frameOfPress == Time::Frame(); }

namespace {

std::optional<Vector2> PlaceOnScreen(const SceneObject& control) {
    const Canvas* canvas = Canvas::Of(control);
    // On a world canvas, or on none, there is no place on the screen, and callers then skip the
    // checks that need one.
    if (!canvas || canvas->CurrentMode() == Canvas::Mode::World) return {};
    return RectTransform::WorldToScreen(RectTransform::Of(control)->WorldCenter(), canvas->CurrentCamera());
}

}

bool UIGamepadButton::IsInReach(const Selectable& control) {
    if (!control.CanBeUsed()) return false;
    std::optional<Vector2> place = PlaceOnScreen(control.Object());
    // Something lying over the control's centre, or a centre scrolled off the screen, puts it out
    // of reach.
    return !place || (Rect{0, 0, Screen::Width(), Screen::Height()}.Contains(*place) &&
                      EventSystem::PressedAt(*place) == &control.Object());
}

bool UIGamepadButton::TakesPress(const Selectable& control, GamepadButtonType button) {
    std::optional<Vector2> place = PlaceOnScreen(control.Object());
    return IsInReach(control) && (!place || Sight::IsMeant(control.Object(), *place, GamepadControl::ButtonOf(button)));
}

void UIGamepadButton::OnButtonClick() {
    // With a gamepad in hand, OnFrame has already arranged the change of tags for later; doing it
    // here too would make it too early.
    if (Control::IsGamepadInHand()) return;
    DisableTag(buttonsToDisable);
    EnableTag(buttonsToEnable);
}

}

#include "game/interface/input/UIGamepadButton.h"

#include "engine/scene/ComponentType.h"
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
    activeButtonTags = static_cast<UIGamepadButtonTag>(static_cast<int>(activeButtonTags) & ~static_cast<int>(tag));
}

void UIGamepadButton::SetFocus(bool focus) {
    isInFocus = focus;
    UpdateIcon();
}

void UIGamepadButton::OnCreated() {
    button = GetComponent<Button>();
    if (button) button->Clicked.Add(this, &UIGamepadButton::OnButtonClick);
    Control::OnInputChanged.Add(this, [this](InputType) { UpdateIcon(); });
    UpdateIcon();
}

void UIGamepadButton::UpdateIcon() {
    if (!gamepadButtonIcon) return;
    bool isShown = showGamepadButtonHint && isInFocus && Control::CurrentInputType() == InputType::Gamepad;
    gamepadButtonIcon->SetEnabled(isShown);
    if (isShown && Control::ButtonIcons())
        gamepadButtonIcon->SetSprite(Control::ButtonIcons()->GetButtonIcon(buttonType));
}

void UIGamepadButton::OnFrame() {
    if (Control::CurrentInputType() != InputType::Gamepad || !isInFocus || !HaveCommon(buttonTag, activeButtonTags))
        return;
    if (!GamepadControl::WasButtonPressedThisFrame(buttonType)) return;
    // Later, so that a button that is on from then on doesn't answer the same press.
    Tween::NextFrame(
        [disable = buttonsToDisable, enable = buttonsToEnable] {
            DisableTag(disable);
            EnableTag(enable);
        },
        2);
    if (button) button->Click();
}

void UIGamepadButton::OnButtonClick() {
    if (Control::CurrentInputType() == InputType::Gamepad) return;
    DisableTag(buttonsToDisable);
    EnableTag(buttonsToEnable);
}

}

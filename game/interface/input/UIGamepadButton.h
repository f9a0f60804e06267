#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/interface/input/Control.h"
#include "game/interface/input/GamepadButtonType.h"

namespace Tolvane {

using namespace Engine;

// The screens whose buttons a gamepad may press, as flags.
enum class UIGamepadButtonTag {
    None = 0,
    Settings = 1,
    MainMenu = 2,
    Weapons = 4,
    Characters = 8,
    Game = 16,
    Pause = 32,
    Complete = 64,
    CharacterSuggestion = 128,
    GameOver = 256
};

constexpr UIGamepadButtonTag operator|(UIGamepadButtonTag a, UIGamepadButtonTag b) {
    return static_cast<UIGamepadButtonTag>(static_cast<int>(a) | static_cast<int>(b));
}
constexpr bool HaveCommon(UIGamepadButtonTag a, UIGamepadButtonTag b) {
    return (static_cast<int>(a) & static_cast<int>(b)) != 0;
}
// In templates: buttonTag="Game; Pause".
bool ParseText(std::string_view text, UIGamepadButtonTag& value);

// Lets a gamepad button press the button that it sits on or in, and shows which one does:
//
//     <Object from="Widgets/Pad Hint"><UIGamepadButton buttonType="X" buttonTag="MainMenu"/></Object>
//
// It works while one of its screens is shown, without a tag on all of them, and only where a finger could press, too.
class UIGamepadButton : public Component {
public:
    static UIGamepadButtonTag ActiveButtonTags() { return activeButtonTags; }
    static void EnableTag(UIGamepadButtonTag tag);
    static void DisableTag(UIGamepadButtonTag tag);
    static void DisableAllTags() { activeButtonTags = UIGamepadButtonTag::None; }
    // A gamepad presses only what a finger could press, too.
    static bool IsInReach(const Selectable& control);
    // The same, and the player has seen it by now and means it with this button.
    static bool TakesPress(const Selectable& control, GamepadButtonType button);

    GamepadButtonType ButtonType() const { return buttonType; }
    bool IsInFocus() const { return isInFocus; }
    void SetFocus(bool focus);

    // Its sign grows and shrinks, to be noticed.
    void StartHighlight();
    void StopHighLight();

    void OnCreated() override;
    void OnFrame() override;
    void OnDisabled() override { SetIconScale(1); }

private:
    void UpdateIcon();
    void OnButtonClick();
    Routine PingPongAnimation();
    void SetIconScale(float scale);
    static bool IsPressTaken();

    static inline UIGamepadButtonTag activeButtonTags = UIGamepadButtonTag::MainMenu;
    static inline Ref<UIGamepadButton> lastPressed;

    GamepadButtonType buttonType = GamepadButtonType::A;
    UIGamepadButtonTag buttonTag = UIGamepadButtonTag::None;
    UIGamepadButtonTag buttonsToDisable = UIGamepadButtonTag::None, buttonsToEnable = UIGamepadButtonTag::None;
    bool isInFocus = true;
    bool showGamepadButtonHint = false;
    Ref<Image> gamepadButtonIcon;
    Ref<Button> button;
    std::int64_t frameOfPress = -1;
    RoutineHandle highlight, calming;
    float iconScale = 1;
    BOOST_DESCRIBE_CLASS(UIGamepadButton, (Component), (), (),
                         (buttonType, buttonTag, buttonsToDisable, buttonsToEnable, isInFocus, showGamepadButtonHint,
                          gamepadButtonIcon))
};

}

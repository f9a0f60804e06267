/*
 * Plays a gamepad against small pages written as XML and checks which buttons get clicked, when
 * the icons of prompts show and how the focus moves through a settings page. A test builds its
 * page, lets Listen note the names of clicked buttons, sends input with Press and compares the
 * names with Clicked, which empties the list. Input type and enabled tags are static and outlive a
 * test, so SetUp sets both anew.
 */
#include "engine/scene/ComponentType.h"
#include "engine/ui/Slider.h"
#include "game/interface/framework/UIController.h"
#include "game/interface/input/Control.h"
#include "game/interface/input/GamepadPresence.h"
#include "game/interface/input/UIGamepadButton.h"
#include "tests/engine/UiTest.h"

namespace Tolvane {

using namespace Engine;

namespace {

// A page that does nothing, there so that ShowPage has a type to open. The XML of the settings
// test names it as a component.
class SomeSettings : public UIPage {
public:
    void Init() override {}
    void PlayShowAnimation() override {}
    void PlayHideAnimation() override {}
    BOOST_DESCRIBE_CLASS(SomeSettings, (UIPage), (), (), ())
};
ENGINE_COMPONENT(SomeSettings)

class GamepadTest : public UiTest {
protected:
    void SetUp() override {
        UiTest::SetUp();
        Control::Init(InputType::Gamepad);
        UIGamepadButton::DisableAllTags();
    }
    // Pressed and let go.
    static void Press(GamepadButton button, int frames = 1) {
        Look();
        InputDevices::Press(button);
        // The button is down for one whole frame before it is released. The frames after that give
        // a wrong second answer the time to show up.
        RunFrames(1);
        InputDevices::Release(button);
        RunFrames(frames);
    }
    // Notes the names of the buttons below an object that are clicked.
    void Listen(SceneObject& object) {
        // Inactive ones are included, so buttons in a popup that opens later are heard too.
        for (Button* button : object.GetComponentsInChildren<Button>(Include::Inactive))
            button->Clicked.Add(button, [this, button] { clicked.push_back(button->Object().Name()); });
    }
    // Hands the names over and leaves an empty list, so each check sees only the clicks since the
    // one before.
    std::vector<std::string> Clicked() { return std::exchange(clicked, {}); }
    using Names = std::vector<std::string>;

    std::vector<std::string> clicked;
};

}

TEST_F(GamepadTest, PromptsAnswerOnTheirOwnScreensOnly) {
    SceneObject& page = Make(R"(<Object rect="fill">
        <Object name="Pause" rect="0 0 9 9"><Image/><Button/>
            <UIGamepadButton buttonType="Start" buttonTag="Game" buttonsToDisable="Game" buttonsToEnable="Pause; Settings"/></Object>
        <Object name="Resume" rect="50 0 9 9"><Image/><Button/>
            <UIGamepadButton buttonType="Start" buttonTag="Pause" buttonsToDisable="Pause" buttonsToEnable="Game"/></Object>
    </Object>)");
    Listen(page);
    // No tag is enabled yet, so neither of the two may answer.
    Press(GamepadButton::Start, 3);
    EXPECT_EQ(Clicked(), Names{});
    UIGamepadButton::EnableTag(UIGamepadButtonTag::Game);
    // Pause turns its own tag off and that of Resume on, and both listen to Start. Resume must not
    // take the same press within the three frames that follow.
    Press(GamepadButton::Start, 3);
    EXPECT_EQ(Clicked(), Names{"Pause"}) << "one press, one button";
    Press(GamepadButton::Start, 3);
    EXPECT_EQ(Clicked(), Names{"Resume"});
    // Resume has enabled the tag Game again, so it is only the missing focus that keeps Pause
    // silent.
    page.FindChild("Pause")->GetComponent<UIGamepadButton>()->SetFocus(false);
    Press(GamepadButton::Start, 3);
    EXPECT_EQ(Clicked(), Names{});
}

TEST_F(GamepadTest, PromptsPressWhatAFingerCould) {
    // The prompts sit on children, while the clicks are noted for the buttons above them. Far lies
    // well off to the side, and the popup's image fills the page and covers Start once it is open.
    SceneObject& page = Make(R"(<Object rect="fill">
        <Object name="Start" rect="0 0 90 90"><Image/><Button/><Object rect="0 0 9 9"><UIGamepadButton/></Object></Object>
        <Object name="Far" rect="2000 0 90 90"><Image/><Button/><Object rect="0 0 9 9"><UIGamepadButton/></Object></Object>
        <Object name="Popup" rect="fill" active="false"><Image/>
            <Object name="OK" rect="0 99 90 90"><Image/><Button/><Object rect="0 0 9 9"><UIGamepadButton/></Object></Object>
        </Object>
    </Object>)");
    Listen(page);
    Button& start = *page.FindChild("Start")->GetComponent<Button>();
    // The popup opens during the click itself, when South is still being handled. That is the
    // moment in which OK could wrongly answer too.
    start.Clicked.Add(&start, [&] { page.FindChild("Popup")->SetActive(true); });
    RunFrames(1);
    Press(GamepadButton::South);
    EXPECT_EQ(Clicked(), Names{"Start"}) << "what it opens doesn't answer the same press";
    Press(GamepadButton::South);
    EXPECT_EQ(Clicked(), Names{"OK"}) << "the other one is covered";
}

TEST_F(GamepadTest, ComesAndGoesWithTheFirstInput) {
    Control::Init(InputType::UIJoystick);
    Ui().AddComponent<GamepadPresence>();
    Make(R"(<Object rect="0 0 9 9"><Image/><Button/>
        <Object name="Icon" rect="fill"><Image/><UIGamepadButton showGamepadButtonHint="true" gamepadButtonIcon="."/></Object>
    </Object>)");
    const auto& icon = *Scenes::Find("Icon")->GetComponent<Image>();
    RunFrames(1);
    EXPECT_FALSE(icon.IsEnabled());
    // Nothing on this page answers PadUp; any sign of a gamepad is enough to show the icon. The
    // input type stays as it was.
    Press(GamepadButton::PadUp);
    EXPECT_TRUE(icon.IsEnabled());
    EXPECT_EQ(Control::CurrentInputType(), InputType::UIJoystick);

    auto& sign = *icon.GetComponent<UIGamepadButton>();
    // Time runs on between the calls, so the second size is the one two seconds after the
    // highlight began.
    auto sizeAfter = [&](float seconds) {
        PassTime(seconds);
        return icon.Object().LocalScale().x;
    };
    sign.StartHighlight();
    EXPECT_NEAR(sizeAfter(1), 1.2f, 0.04f);
    EXPECT_NEAR(sizeAfter(1), 0.9f, 0.04f);
    sign.StopHighLight();
    // Compared exactly: the icon must be back at its full size and not just close to it.
    EXPECT_EQ(sizeAfter(0.3f), 1);

    Tap({5, 5});
    EXPECT_FALSE(icon.IsEnabled());
}

TEST_F(GamepadTest, WalksThroughTheSettings) {
    // Terms is written after Help but lies to its left, and a little higher, so the walk has to go
    // by place and not by order. Covered lies under Close, and Prompt has a gamepad button of its
    // own; neither may get the focus.
    SceneObject& page = Make(R"(<Object rect="fill"><Canvas/><HitTester/><SomeSettings/>
        <GamepadUISettings content="Content" closeButton="Close" frame="Frame"/>
        <Object name="Content" rect="fill">
            <Object name="Links" rect="0 -200 400 90">
                <Object name="Help" rect="100 0 90 90"><Image/><Button/></Object>
                <Object name="Terms" rect="-100 5 90 90"><Image/><Button/></Object>
            </Object>
            <Object name="Sound" rect="0 0 90 90"><Image/><Button/></Object>
            <Object name="Music" rect="0 -100 300 90"><Image/><Slider value="0.5"/></Object>
            <Object name="Covered" rect="0 300 90 90"><Image/><Button/></Object>
            <Object name="Prompt" rect="0 500 90 90"><Image/><Button/><UIGamepadButton buttonType="Y"/></Object>
        </Object>
        <Object name="Close" rect="0 300 100 100"><Image/><Button/></Object>
        <Object name="Frame" rect="fill" active="false"/>
    </Object>)");
    Listen(page);
    const SceneObject& frame = *page.FindChild("Frame");
    const Slider& music = *page.FindChild("Content/Music")->GetComponent<Slider>();
    RunFrames(1);
    UIController::ShowPage<SomeSettings>();
    RunFrames(1);
    // The frame is moved below whatever has the focus, so its parent tells where the focus is.
    EXPECT_EQ(frame.Parent(), page.FindChild("Content/Sound"));
    using enum GamepadButton;
    // Up finds nothing to go to, so South clicks Sound. Down leads to the slider, where right,
    // right and left make 0.5 + 0.1 + 0.1 - 0.1 = 0.6, and South clicks nothing.
    for (GamepadButton button : {PadUp, South, PadDown, PadRight, PadRight, PadLeft, South}) Press(button);
    EXPECT_NEAR(music.Value(), 0.6f, 1e-4f);
    // Down enters the row at Terms, right leads to Help, and another right or down stays there.
    // East clicks Close from anywhere in the page.
    for (GamepadButton button : {PadDown, South, PadRight, PadRight, PadDown, South, East}) Press(button);
    EXPECT_EQ(Clicked(), (Names{"Sound", "Terms", "Help", "Close"}));

    // A finger needs no frame.
    Control::Init(InputType::UIJoystick);
    RunFrames(1);
    EXPECT_FALSE(frame.IsActive());
}

}

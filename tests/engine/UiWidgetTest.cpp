/*
 * Checks what buttons, sliders, toggles, scroll views and text fields report and show. Most tests
 * build a widget from XML, attach listeners that count or collect values, and then work it either
 * by touch or by calling it from code. Comparing the collected values with the whole expected list
 * also shows reports that should not have come. Counter stands in for a component that a template
 * names as listener.
 */
#include "engine/scene/ComponentType.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextField.h"
#include "engine/ui/Toggle.h"
#include "tests/engine/UiTest.h"

namespace Engine {

namespace {

// Keeps two counts apart: calls through the listener named in the template, and calls of Count
// added by code.
class Counter : public Component, public IWidgetListener<> {
public:
    void OnWidgetEvent() override { authored += 1; }
    void Count() { byCode += 1; }
    int authored = 0, byCode = 0;
    BOOST_DESCRIBE_CLASS(Counter, (Component), (), (), ())
};
ENGINE_COMPONENT(Counter)

}

using UiWidgetTest = UiTest;

TEST_F(UiWidgetTest, AuthoredListenersStayWhenCodeClearsItsOwn) {
    SceneObject& card =
        Make(R"(<Object rect="0 0 100 100"><Image/><Counter/><Button><Clicked listeners="."/></Button></Object>)");
    Counter& counter = *card.GetComponent<Counter>();
    Button& button = *card.GetComponent<Button>();
    button.Clicked.Add(&counter, &Counter::Count);
    // Added twice, it is called twice, hence the 2 after one tap. A single Remove takes both away
    // again.
    button.Clicked.Add(&counter, &Counter::Count);
    Tap({540, 960});
    EXPECT_EQ((std::pair{counter.authored, counter.byCode}), (std::pair{1, 2}));
    button.Clicked.Remove(&counter, &Counter::Count);
    button.Click();
    EXPECT_EQ((std::pair{counter.authored, counter.byCode}), (std::pair{2, 2}));
    button.Clicked.Add(&counter, &Counter::Count);

    // The copy's "." means the copy itself, so its click reaches its own Counter and leaves the
    // original's counts alone.
    SceneObject& copy = Clone(card, &Ui());
    copy.GetComponent<Button>()->Click();
    EXPECT_EQ(copy.GetComponent<Counter>()->authored, 1);
    EXPECT_EQ((std::pair{counter.authored, counter.byCode}), (std::pair{2, 2}));
    // Takes away what code has added. The listener from the template stays and is called a third
    // time.
    button.Clicked.RemoveAll();
    button.Click();
    EXPECT_EQ((std::pair{counter.authored, counter.byCode}), (std::pair{3, 2}));
}

TEST_F(UiWidgetTest, WhatIsAddedOnceIsCalledOnce) {
    SceneObject& card = Make(R"(<Object rect="0 0 100 100"><Image/><Counter/><Button/></Object>)");
    Counter& counter = *card.GetComponent<Counter>();
    Button& button = *card.GetComponent<Button>();
    // Stands for a set-up that runs again and again on the same button.
    for (int setUp = 0; setUp < 3; ++setUp) button.Clicked.AddOnce(&counter, &Counter::Count);
    button.Click();
    EXPECT_EQ(counter.byCode, 1);
}

TEST_F(UiWidgetTest, ControlsBelowAGroupThatIsOffAreDead) {
    SceneObject& page = Make(
        R"(<Object rect="fill"><CanvasGroup/><Object name="Buy" rect="0 0 100 100"><Image/><Counter/><Button/></Object></Object>)");
    Button& button = *page.FindChild("Buy")->GetComponent<Button>();
    Image& image = *button.GetComponent<Image>();
    Counter& counter = *button.GetComponent<Counter>();
    button.Clicked.Add(&counter, &Counter::Count);
    page.GetComponent<CanvasGroup>()->SetInteractable(false);
    // Gives the change to the disabled tint time to finish before it is compared.
    PassTime(0.4);
    Tap({540, 960});
    EXPECT_EQ(counter.byCode, 0);
    // The button's own switch is still on; it is the group that keeps the tap from it. The tint is
    // likewise kept apart from the image's own color, which stays white.
    EXPECT_TRUE(button.IsInteractable());
    EXPECT_EQ(image.StateTint(), button.Colors().disabled);
    EXPECT_EQ(image.OwnColor(), Color::White);
    // Without a transition the tint has to go at once, though the group is still off.
    button.SetTransition(Selectable::Transition::None);
    EXPECT_EQ(image.StateTint(), Color::White);
    page.GetComponent<CanvasGroup>()->SetInteractable(true);
    Tap({540, 960});
    EXPECT_EQ(counter.byCode, 1);
}

TEST_F(UiWidgetTest, SlidersAndTogglesTellOnlyOfRealChanges) {
    SceneObject& page = Make(R"(<Object rect="fill">
        <Object name="Volume" rect="0 0 200 40"><Image/><Slider fill="Fill" handle="Knob" high="10"/>
            <Object name="Fill" rect="fill"/><Object name="Knob" rect="0 0 40 40"/></Object>
        <Object name="HD" rect="0 300 100 100"><Image/><Toggle mark="Check"/><Object name="Check" rect="fill"><Image/></Object></Object>
    </Object>)");
    std::vector<float> told;
    Slider& slider = *page.FindChild("Volume")->GetComponent<Slider>();
    slider.Changed.Add(&slider, [&](float value) { told.push_back(value); });
    slider.SetValue(0);
    slider.SetValueSilently(4);
    // 4 of 10 on a bar of 200.
    EXPECT_EQ(RectOf(page, "Volume/Fill").Width(), 80);
    slider.SetValue(4);
    slider.SetValue(40);
    // 0 and 4 were the values already, and 4 was set silently. 40 is cut to the upper end of 10,
    // the one change told.
    EXPECT_EQ(told, (std::vector<float>{10}));
    // Once let go, the fill keeps the width of 200 it had at 10, whatever the slider does next.
    slider.SetFillRect(nullptr);
    slider.SetWholeNumbers(true);
    Slide({440, 960}, {493, 960});
    // The bar starts at 440, so pressing there gives 0. The four steps reach 0.66, 1.3, 1.99 and
    // 2.65, rounded to 1, 1, 2 and 3, and the second 1 is no change.
    EXPECT_EQ(told, (std::vector<float>{10, 0, 1, 2, 3}));
    EXPECT_EQ(RectOf(page, "Volume/Fill").Width(), 200);

    Toggle& toggle = *page.FindChild("HD")->GetComponent<Toggle>();
    std::vector<bool> switches;
    toggle.Changed.Add(&toggle, [&](bool isOn) { switches.push_back(isOn); });
    const SceneObject& check = *page.FindChild("HD/Check");
    EXPECT_FALSE(check.IsActive());
    toggle.SetOnSilently(true);
    EXPECT_TRUE(check.IsActive());
    // Uses a second finger because Slide has left the first one down. The toggle was switched on
    // silently, so the tap switches it off and that is the one thing told.
    Tap({540, 1260}, 2);
    EXPECT_EQ(switches, (std::vector<bool>{false}));
}

TEST_F(UiWidgetTest, ListsKeepToTheirEndsUnlessTheyAreFree) {
    SceneObject& list = Make(R"(<Object rect="0 0 400 400"><Image/><ScrollView content="Content" horizontal="false"/>
        <Object name="Content" rect="wide top -500 1000" pivot="0.5 1"/></Object>)");
    ScrollView& view = *list.GetComponent<ScrollView>();
    RectTransform& content = *view.Content();
    int told = 0;
    view.Changed.Add(&view, [&](Vector2) { ++told; });
    // Puts the content somewhere and returns where it has come to rest after 1.2 seconds.
    auto settle = [&](float y) {
        content.SetAnchoredPosition({0, y});
        PassTime(1.2);
        return content.AnchoredPosition().y;
    };
    view.SetVelocity({0, 5000});
    EXPECT_EQ(settle(300), 300);  // no old speed comes back
    // 300 is half of the 1000 - 400 = 600 that the content can travel.
    EXPECT_EQ(view.VerticalPosition(), 0.5f);
    // Beyond either end the content is drawn back, to 0 or to 600.
    EXPECT_NEAR(settle(-80), 0, 0.01f);
    EXPECT_NEAR(settle(900), 600, 0.01f);
    view.SetMovementType(ScrollView::Movement::Unrestricted);
    EXPECT_EQ(settle(900), 900);
    view.SetMovementType(ScrollView::Movement::Clamped);
    // Clamped needs one frame to bring 900 back to 600, without easing.
    RunFrames(1);
    EXPECT_EQ(content.AnchoredPosition().y, 600);
    told = 0;
    PassTime(0.1);
    // A list at rest stays silent, even at its very end.
    EXPECT_EQ(told, 0);
    // Shorter than the list, the content has no way to go and sits at the top.
    content.SetHeight(100);
    RunFrames(1);
    EXPECT_EQ(view.VerticalPosition(), 1);
    EXPECT_EQ(content.AnchoredPosition().y, 0);
}

TEST_F(UiWidgetTest, ATextFieldTakesWhatIsTypedWhileItIsSelected) {
    SceneObject& page = Make(R"(<Object rect="fill"><Object name="Name" rect="0 0 400 80"><Image/>
        <TextField label="Text" hint="Hint" mostLetters="4"/>
        <Object name="Text" rect="fill"><Label/></Object><Object name="Hint" rect="fill"><Label text="Name"/></Object>
    </Object></Object>)");
    TextField& field = *page.FindChild("Name")->GetComponent<TextField>();
    const Label& label = *page.FindChild("Name/Text")->GetComponent<Label>();
    std::vector<std::string> told;
    field.Changed.Add(&field, [&](const std::string& text) { told.push_back(text); });
    auto press = [](Key key) {
        InputDevices::Press(key);
        InputDevices::Release(key);
        RunFrames(1);
    };
    // Nothing is selected yet, so this is dropped and doesn't turn up in the field later.
    InputDevices::Type("lost");
    RunFrames(1);
    Tap({540, 960});
    // The hint goes as soon as the field is selected, before there is any text.
    EXPECT_FALSE(page.FindChild("Name/Hint")->GetComponent<Label>()->IsEnabled());
    // Cut to four letters, counted as characters and not as bytes. It arrives in one frame and is
    // told once, as "a浣熊b".
    InputDevices::Type("a浣熊bcd");
    RunFrames(1);
    press(Key::Left);
    press(Key::Backspace);
    // Left has put the caret before "b", so Backspace took the letter in front of it. The bar is
    // the caret, which is part of the label but not of the text that is told.
    EXPECT_EQ(label.Text(), "a浣|b");
    press(Key::Delete);
    press(Key::Home);
    // Goes in at the start, where Home has put the caret, and the label has to show it as an
    // ordinary letter.
    InputDevices::Type("<");
    RunFrames(1);
    // A tap outside the field ends the selection: the caret leaves the label and the typing after
    // it is ignored.
    Tap({540, 100});
    RunFrames(1);
    InputDevices::Type("lost");
    RunFrames(1);
    EXPECT_EQ(label.Text(), "<a浣");
    EXPECT_EQ(told, (std::vector<std::string>{"a浣熊b", "a浣b", "a浣", "<a浣"}));
}

}

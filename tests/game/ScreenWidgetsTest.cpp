/*
 * Tries three widgets in a real layout: a background that fills the screen, a group that turns its
 * parts grey, and a frame rate display. Each test builds its objects from a piece of XML, lets
 * frames pass or calls the widget, and compares sizes, colours or text.
 */
#include "engine/core/Time.h"
#include "engine/device/Window.h"
#include "engine/ui/Button.h"
#include "engine/ui/text/Label.h"
#include "game/interface/framework/UIGrayscaleGroup.h"
#include "game/interface/widgets/UIBackgroundAspectFill.h"
#include "tests/engine/UiTest.h"

namespace Tolvane {

using namespace Engine;

using ScreenWidgetsTest = UiTest;

TEST_F(ScreenWidgetsTest, ABackgroundCoversScreensOfEveryShape) {
    Sprite wide{{.file = "wide.png", .size = {1000, 500}, .slice = {}, .over = {}, .tile = ""}};
    SceneObject& background = Make(R"(<Object rect="30 40 10 10"><Image/><UIBackgroundAspectFill/></Object>)");
    background.GetComponent<Image>()->SetSprite(&wide);
    // The picture is twice as wide as high. On 1080 x 2400 the height decides and 2400 * 2 = 4800
    // is the width; on 3000 x 1000 the width decides and 3000 / 2 = 1500 is the height.
    for (auto [width, height, covered] : {std::tuple{1080, 2400, Vector2{4800, 2400}},
                                          {720, 1600, Vector2{3200, 1600}},
                                          {3000, 1000, Vector2{3000, 1500}}}) {
        Window::Resize(width, height);
        RunFrames(1);
        background.GetComponent<UIBackgroundAspectFill>()->ScaleBackgroundToFillScreen();
        Rect place = Place(RectOf(background, ""));
        EXPECT_NEAR(place.width, covered.x, 0.5f);
        EXPECT_NEAR(place.height, covered.y, 0.5f);
        EXPECT_NEAR(place.x + place.width / 2, static_cast<float>(width) / 2, 0.5f);
    }
}

TEST_F(ScreenWidgetsTest, WhatJoinsAGreyGroupIsGreyTooAndGetsItsColourBack) {
    SceneObject& object = Make(R"(<Object rect="0 0 200 80"><UIGrayscaleGroup/>
            <Object><Image color="#FF0000"/><Button/></Object></Object>)");
    auto& group = *object.GetComponent<UIGrayscaleGroup>();
    group.SetGrayscale(true);
    SceneObject& late = SceneObject::Create("Late", &object);
    late.AddComponent<Image>().SetColor({0, 1, 0});
    // The group is grey already, but the call has to take in the part that came later.
    group.SetGrayscale(true);
    EXPECT_EQ(late.GetComponent<Image>()->OwnColor(), UIGrayscaleGroup::ToGrayscale({0, 1, 0}));
    // Somebody recolours a part of the grey group and says so.
    late.GetComponent<Image>()->SetColor({0, 0, 1});
    // Blue becomes the colour to be restored. Without this call the group wouldn't know that green
    // no longer holds.
    group.RefreshTargets();
    EXPECT_EQ(late.GetComponent<Image>()->OwnColor(), UIGrayscaleGroup::ToGrayscale({0, 0, 1}));
    group.SetGrayscale(false);
    EXPECT_TRUE(object.GetComponentInChildren<Button>()->CanBeUsed());
    EXPECT_EQ(late.GetComponent<Image>()->OwnColor(), (Color{0, 0, 1}));
    EXPECT_EQ(object.Child(0).GetComponent<Image>()->OwnColor(), (Color{1, 0, 0}));
}

TEST_F(ScreenWidgetsTest, TheFrameRateIsMeasuredFourTimesASecondAndWarns) {
    SceneObject& object = Make(R"(<Object rect="0 0 200 80"><Label/><UIFrameRateText/></Object>)");
    const Label& label = *object.GetComponent<Label>();
    EXPECT_EQ(label.Text(), "0 FPS\n0.0 ms");
    Time::SetScale(0);  // a pause is no reason to stop
    // 10 / 64 is 0.16 s, less than a quarter of a second, so the text still stands. The 8 frames
    // after that make it 0.28 s, and the first measurement shows 64 FPS and 1000 / 64 = 15.6 ms.
    RunFrames(10, 1.0 / 64);
    EXPECT_EQ(label.Text(), "0 FPS\n0.0 ms");
    RunFrames(8, 1.0 / 64);
    EXPECT_EQ(label.Text(), "64 FPS\n15.6 ms");
    EXPECT_EQ(label.OwnColor(), Color::White);
    for (auto [rate, color] : {std::pair{40.0, Color{1, 0.82f, 0.25f}}, {16.0, Color{1, 0.35f, 0.35f}}}) {
        // 40 frames last 1 s at the first rate and 2.5 s at the second, several measurements each,
        // so the last one holds no frames of the rate before.
        RunFrames(40, 1 / rate);
        EXPECT_EQ(label.OwnColor(), color);
    }
}

}

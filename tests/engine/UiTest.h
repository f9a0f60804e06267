/*
 * Gives interface tests a scene with a canvas, an event system and a way to build objects from XML
 * text. The constructor writes the start scene, and Make adds one template file for each call and
 * clones it below "UI". Fingers are played by queueing touches and running frames; Tap and Slide
 * both wait through Look first.
 */
#pragma once

#include "engine/input/InputDevices.h"
#include "engine/scene/Resources.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/layout/Layout.h"
#include "tests/engine/EngineTest.h"

namespace Engine {

// A scene with an empty interface of 1080 x 1920 pixels, "UI", that can be pressed.
class UiTest : public EngineTest {
protected:
    UiTest() {
        WriteContent("scenes/Start.xml", R"(<Scene>
            <Object name="UI"><Canvas/><HitTester/></Object>
            <Object name="EventSystem"><EventSystem/><InputModule/></Object>
        </Scene>)");
    }
    static SceneObject& Ui() { return *Scenes::Find("UI"); }
    // Makes objects from a template's text, below the interface.
    SceneObject& Make(std::string_view text) {
        // The number gives each text its own template name, so a later Make can't be handed an
        // earlier template.
        std::string name = "Test" + std::to_string(++templates);
        WriteContent("templates/" + name + ".xml", text);
        return Clone(*Resources::LoadTemplate(name), &Ui());
    }
    // An empty path means the parent itself. The path has to exist and its object must have a
    // rect, as both results are dereferenced.
    static RectTransform& RectOf(SceneObject& parent, std::string_view path) {
        return *RectTransform::Of(path.empty() ? parent : *parent.FindChild(path));
    }
    // On the screen.
    static Rect Place(const RectTransform& rect) {
        // Two opposite corners are enough as long as the rect isn't rotated.
        auto corners = rect.WorldCorners();
        return Rect::Between({corners[0].x, corners[0].y}, {corners[2].x, corners[2].y});
    }
    // What has just come up takes no press.
    static void Look() {
        // Lets 0.56 seconds pass in all. Whatever glides or fades moves on meanwhile.
        RunFrames(3, 0.02);
        RunFrames(1, 0.5);
    }
    static void Tap(Vector2 point, std::int64_t finger = 1) {
        Look();
        InputDevices::Touch(finger, point);
        // Down and up arrive in the same frame.
        InputDevices::Lift(finger);
        RunFrames(1);
    }
    static void Slide(Vector2 from, Vector2 to, std::int64_t finger = 1) {
        Look();
        InputDevices::Touch(finger, from);
        RunFrames(1);
        // Goes in four equal steps of one frame and leaves the finger down, so the caller lifts it
        // or uses another finger next.
        for (float part : {0.25f, 0.5f, 0.75f, 1.0f}) {
            InputDevices::MoveTouch(finger, Lerp(from, to, part));
            RunFrames(1);
        }
    }

private:
    int templates = 0;
};

// Allows for the rounding of floats after scaling.
inline void ExpectNear(const Rect& a, const Rect& b) {
    EXPECT_NEAR(a.x, b.x, 0.01f);
    EXPECT_NEAR(a.y, b.y, 0.01f);
    EXPECT_NEAR(a.width, b.width, 0.01f);
    EXPECT_NEAR(a.height, b.height, 0.01f);
}

}

/*
 * Drags slots of a small bar with a simulated finger and checks where they end up and what the
 * manager reports. MakeBar builds the slots and writes each report into told; Drag presses and
 * moves in separate frames, and Drop also lifts the finger. The middle of the screen is at 540,
 * 960, so the slot "-200" lies at 340, 960.
 */
#include "engine/ui/Image.h"
#include "game/interface/widgets/UIRectDragManager.h"
#include "tests/engine/UiTest.h"

namespace Tolvane {

using namespace Engine;

class DragTest : public UiTest {
protected:
    // Three slots of 100 x 100 pixels around the middle of the screen, 200 apart, in a bar of 600 x 200.
    SceneObject& MakeBar(const std::string& attributes = "") {
        std::string slots;
        // The name serves as the slot's horizontal offset too, and with "at " before it as its
        // identifier.
        for (std::string name : {"-200", "0", "200"})
            slots += "<Object name=\"" + name + "\" rect=\"" + name + " 0 100 100\"><Image/><Button/>" +
                     "<UIRectDragHandler identifier=\"at " + name + "\" " + attributes + "/></Object>";
        SceneObject& bar = Make("<Object rect=\"0 0 600 200\"><UIRectDragManager/>" + slots + "</Object>");
        auto& manager = *bar.GetComponent<UIRectDragManager>();
        manager.DragCompletedWithIdentifiers.Add(
            &manager, [this](SceneObject*, SceneObject*, const std::string& dragged, const std::string& target) {
                told.push_back(dragged + " > " + target);
            });
        return bar;
    }
    // The slot at one point comes to lie at the other.
    static void Drag(Vector2 from, Vector2 to) {
        Look();
        InputDevices::Touch(1, from);
        RunFrames(1);
        // A first short move upwards comes before the long one, each with a frame of its own to be
        // noticed in.
        InputDevices::MoveTouch(1, from + Vector2{0, 50});
        RunFrames(1);
        InputDevices::MoveTouch(1, to);
        RunFrames(1);
    }
    static void Drop(Vector2 from, Vector2 to) {
        Drag(from, to);
        InputDevices::Lift(1);
        RunFrames(1);
    }
    static SceneObject* Copy() { return Ui().FindDeep("-200 [DragClone]"); }
    std::vector<std::string> told;
};

TEST_F(DragTest, ADropIsToldOnceWithTheSlotItCoversMost) {
    SceneObject& bar = MakeBar(R"(clampToBoundary="false")");
    // Five drops must still give five reports after this extra refresh; a slot registered twice
    // could add more.
    bar.GetComponent<UIRectDragManager>()->RefreshHandlers();
    // At 640 the copy spans 590 to 690 and just meets the edges of both neighbours; at 660 it
    // reaches 20 pixels into the right one.
    Drop({340, 960}, {640, 960});  // only touches two
    Drop({340, 960}, {660, 960});
    Drop({340, 960}, {340, 1400});
    Drop({340, 960}, {360, 960});  // still over its own place
    // An inactive slot can't be a target, even when the copy covers it completely.
    bar.FindChild("200")->SetActive(false);
    Drop({340, 960}, {740, 960});
    EXPECT_EQ(told,
              (std::vector<std::string>{"at -200 > ", "at -200 > at 200", "at -200 > ", "at -200 > ", "at -200 > "}));
    EXPECT_FALSE(Copy());
}

TEST_F(DragTest, ACopyFollowsTheFingerInsideTheBoundaryAndIsOnlyAPicture) {
    SceneObject& bar = MakeBar(R"(hideOriginalWhileDragging="true")");
    SceneObject& slot = *bar.FindChild("-200");
    Drag({340, 960}, {440, 1400});
    ASSERT_TRUE(Copy());
    // Horizontally it follows the finger, 440 - 50 = 390. Vertically the bar ends at 1060, so the
    // lower edge stops at 960.
    ExpectNear(Place(*RectTransform::Of(*Copy())), {390, 960, 100, 100});
    EXPECT_FALSE(Copy()->GetComponent<UIRectDragHandler>());
    EXPECT_EQ(Copy()->GetComponent<Image>()->StateTint(), Color::White);
    EXPECT_EQ(slot.GetComponent<CanvasGroup>()->Alpha(), 0);
    // Switching the handler off in the middle of a drag has to clean up as a drop would: the copy
    // goes and the original can be seen again.
    slot.GetComponent<UIRectDragHandler>()->SetEnabled(false);
    EXPECT_FALSE(Copy());
    EXPECT_EQ(slot.GetComponent<CanvasGroup>()->Alpha(), 1);
}

TEST_F(DragTest, TheSlotItselfMovesAlongTheOpenAxisOnly) {
    SceneObject& bar = MakeBar(R"(useCloneWhileDragging="false" dragOnY="false")");
    Drag({340, 960}, {1000, 1400});
    // The bar's right edge is at 840, so the slot stops at 740; with dragOnY off its lower edge
    // stays at 910.
    ExpectNear(Place(RectOf(bar, "-200")), {740, 910, 100, 100});
}

}

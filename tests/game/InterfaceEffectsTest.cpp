/*
 * Runs three small effects of the interface on objects made from XML: sparks on a chest, a reward
 * text that flies away, and a touch area that turns a finger's offset into a direction. Sparks and
 * text are started by a call and watched while time passes. The touch area is driven by simulated
 * touches and read through static methods.
 */
#include "engine/scene/ComponentType.h"
#include "game/interface/widgets/FlyingTextBehavior.h"
#include "game/interface/widgets/SparksUIAnimation.h"
#include "game/interface/widgets/UITouchHandler.h"
#include "tests/engine/UiTest.h"

namespace Tolvane {

using namespace Engine;

namespace {

// Shared by all sparks and not reset by the fixture, so a test must set it to 0 before it counts.
int sparks = 0;

class CountedSpark : public Component {
public:
    void OnEnabled() override { ++sparks; }
    BOOST_DESCRIBE_CLASS(CountedSpark, (Component), (), (), ())
};
ENGINE_COMPONENT(CountedSpark)

using InterfaceEffectsTest = UiTest;

}

TEST_F(InterfaceEffectsTest, SparksWakeAgainAndAgainUntilTheyAreStopped) {
    WriteContent("templates/Spark.xml", R"(<Object rect="0 0 10 10"><CountedSpark/></Object>)");
    SceneObject& chest = Make(R"(<Object rect="0 0 100 100"><SparksUIAnimation sparkTemplate="template:Spark">
        <sparkPositions><Position value="Left"/></sparkPositions></SparksUIAnimation>
        <Object name="Left" rect="0 0 1 1"/></Object>)");
    RunFrames(1);
    // What woke during the first frame does not count.
    sparks = 0;
    auto& animation = *chest.GetComponent<SparksUIAnimation>();
    animation.StartAnimation();
    PassTime(4);
    // 8 to 21 awakenings in 4 seconds allow pauses of roughly 0.2 to 0.5 seconds.
    EXPECT_GE(sparks, 8);
    EXPECT_LE(sparks, 21);
    // One child is Left and the other the spark, which is woken again each time instead of being
    // cloned anew.
    EXPECT_EQ(chest.ChildCount(), 2) << "one spark is enough";
    animation.StopAnimation();
    int before = sparks;
    PassTime(1);
    EXPECT_EQ(sparks, before);
}

TEST_F(InterfaceEffectsTest, ARewardTextPulsesFliesAndCanBeUsedAgain) {
    WriteContent("tables/LanguageTable.csv", "TextId,en\nui-reward-plus,+{0}");
    SceneObject& object = Make(R"(<Object rect="0 0 100 100"><CanvasGroup/><Label/>
        <FlyingTextBehavior canvasGroup="." text="." isAlive="true"/></Object>)");
    auto& reward = *object.GetComponent<FlyingTextBehavior>();
    const CanvasGroup& group = *object.GetComponent<CanvasGroup>();
    reward.Init(&Ui(), {10, 20}, nullptr);
    reward.UpdateText(12);
    EXPECT_EQ(object.GetComponent<Label>()->Text(), "+12");
    PassTime(5);
    EXPECT_NEAR(object.LocalScale().x, 1.125f, 0.005f);

    int arrived = 0;
    reward.Fly({300, 400}, [&] { ++arrived; });
    // No frame has run yet: Fly sets the position and calls back before it returns, and the rest
    // is only for the eye.
    EXPECT_EQ(arrived, 1);
    EXPECT_EQ(RectOf(object, "").AnchoredPosition(), (Vector2{300, 400}));
    PassTime(0.2);
    EXPECT_EQ(object.LocalScale().x, 0.5f);
    EXPECT_EQ(group.Alpha(), 1);
    // This comes in the middle of a flight and has to cancel it. An undisturbed flight, as below,
    // has faded to 0 after 0.6 seconds.
    reward.Init(&Ui(), {}, nullptr);
    PassTime(0.6);
    EXPECT_EQ(group.Alpha(), 1) << "the old flight hides the new text";
    reward.Fly({});
    PassTime(0.6);
    EXPECT_EQ(group.Alpha(), 0);
}

TEST_F(InterfaceEffectsTest, TheCentreFollowsTheFinger) {
    SceneObject& area = Make(R"(<Object rect="fill"><Image/>
        <UITouchHandler minOffset="20" maxOffset="120" snappingLerp="0"/></Object>)");
    Make(R"(<Object><Camera isMain="true"/></Object>)");
    Slide({500, 500}, {800, 500});
    // The finger is 300 from where it started, but the offset ends at 120, so the centre is drawn
    // along to x = 680.
    EXPECT_NEAR(UITouchHandler::Offset().x, 120, 0.01f);
    EXPECT_NEAR(UITouchHandler::ClampedOffset(), 1, 0.001f);
    InputDevices::MoveTouch(1, {750, 500});
    RunFrames(1);
    // From the centre at 680 the finger is now 70 away. Of the range from 20 to 120 that is (70 -
    // 20) / 100 = 0.5. With the centre still at 500 it would be full.
    EXPECT_NEAR(UITouchHandler::ClampedOffset(), 0.5f, 0.001f);
    EXPECT_NEAR(UITouchHandler::GetInputDirection().x, 1, 0.001f);
    area.SetActive(false);
    EXPECT_EQ(UITouchHandler::GetInputDirection(), Vector3::Zero) << "nobody would end the steering";
}

}

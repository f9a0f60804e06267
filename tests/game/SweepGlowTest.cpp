/*
 * Moves a light across a button in simulated time and checks its place while it sweeps, waits and
 * is switched off.
 */
#include "engine/ui/RectMask.h"
#include "game/interface/widgets/UISweepLoopGlow.h"
#include "tests/engine/UiTest.h"

namespace Tolvane {

using namespace Engine;

using SweepGlowTest = UiTest;

TEST_F(SweepGlowTest, TheLightRunsFromBeyondOneEdgeToBeyondTheOther) {
    SceneObject& button = Make(R"(<Object rect="0 0 300 100"><Object name="Glow" rect="10 5 40 100">
        <UISweepLoopGlow sweepDuration="1" pauseDuration="1"/></Object></Object>)");
    SceneObject& glow = *button.FindChild("Glow");
    auto place = [&] { return RectTransform::Of(glow)->AnchoredPosition(); };
    // The layout has no mask; the glow must bring it to its parent.
    EXPECT_TRUE(button.GetComponent<RectMask>());
    EXPECT_NEAR(place().x, 10 - 230, 2);
    PassTime(0.5);
    EXPECT_NEAR(place().x, 10, 30);
    PassTime(0.7);
    EXPECT_FLOAT_EQ(place().x, 10 - 230) << "it waits for its next turn";
    // This makes 2.6 s in all: with 1 s of sweep and 1 s of pause, the second sweep is under way.
    PassTime(1.4);
    EXPECT_GT(place().x, 10 - 200);
    glow.GetComponent<UISweepLoopGlow>()->SetEnabled(false);
    // Switched off, the light returns to its starting place instead of stopping midway.
    PassTime(0.2);
    EXPECT_EQ(place(), (Vector2{10 - 230, 5}));
}

}

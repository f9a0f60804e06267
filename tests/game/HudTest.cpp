#include "engine/scene/Resources.h"
#include "engine/ui/text/Label.h"
#include "game/interface/widgets/RollingCounter.h"
#include "game/pages/hud/OffscreenTips.h"
#include "game/pages/results/WeaponTally.h"
#include "tests/game/GameTest.h"

namespace Tolvane {

using namespace Engine;

using HudTest = GameTest;

TEST_F(HudTest, SignsLieWhereTheWayLeavesTheScreen) {
    const Rect area{-400, -600, 800, 1200};
    struct Case {
        Vector2 target, point;
        float angle;
    };
    for (const Case& expected :
         {Case{{2000, 0}, {400, 0}, 0}, Case{{0, -900}, {0, -600}, -90}, Case{{-800, 800}, {-400, 400}, 135},
          Case{{100, 100}, {400, 400}, 45},  // also for what lies inside
          Case{{0, 0}, {400, 0}, 0}}) {      // straight ahead
        OffscreenTips::EdgePlace place = OffscreenTips::FindEdgePlace(area, expected.target);
        EXPECT_NEAR(place.point.x, expected.point.x, 0.01f);
        EXPECT_NEAR(place.point.y, expected.point.y, 0.01f);
        EXPECT_NEAR(place.angle, expected.angle, 0.01f);
    }
    // An area without room still has an edge.
    EXPECT_NEAR(OffscreenTips::FindEdgePlace({0, 0, 0, 0}, {5, 0}).point.x, 8, 0.01f);
}

TEST_F(HudTest, CountersRollFromWhatTheyShow) {
    SceneObject& object = SceneObject::Create("Counter");
    auto& label = object.AddComponent<Label>();
    auto& counter = object.AddComponent<RollingCounter>();
    counter.Show(100);
    EXPECT_EQ(label.Text(), "100");
    counter.Show(103);
    RunFrames(1, 0.25);
    EXPECT_EQ(label.Text(), "102");  // 101.5
    counter.Show(202);
    RunFrames(1, 0.25);
    EXPECT_EQ(label.Text(), "152");
    RunFrames(1, 0.25);
    EXPECT_EQ(label.Text(), "202");
}

TEST_F(HudTest, WeaponsOfARunArePiledUp) {
    WriteTable("ItemTable", "ItemId,TextId,BigType,WeaponId\n11,a,2,Pistol\n12,b,2,Rifle\n");
    WriteTable("WeaponFragmentTypeTable", "TypeId,FragmentItemID,ComponentItemID\nPistol,31,0\n");
    auto weapon = [this](const char* id) {
        WriteContent(std::string("settings/") + id + ".xml", std::string("<WeaponData id=\"") + id + "\"/>");
        return Resources::Load<WeaponData>(id);
    };
    WeaponData *pistol = weapon("Pistol"), *rifle = weapon("Rifle"), *unknown = weapon("Catapult");
    WeaponTally tally = WeaponTally::Count({rifle, pistol, pistol, unknown, nullptr, rifle, pistol},
                                           {true, true, false, false, true, false});
    using Piles = std::vector<WeaponTally::Pile>;
    EXPECT_EQ(tally.fragments, (Piles{{12, 1}, {31, 1}}));  // a rifle has no fragments of its own
    EXPECT_EQ(tally.weapons, (Piles{{11, 2}, {12, 1}}));    // the last flag is missing
}

}

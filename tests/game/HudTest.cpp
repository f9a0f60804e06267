/*
 * Checks the parts of the screen that lead the player and count for him: the place of signs on the
 * edge, the arrow to an enemy out of sight, rolling numbers and the weapons of a run. The first
 * and the last are plain calculations on given values. The arrow and the counter live on objects
 * and need frames to pass before they show anything new, so their tests alternate between a change
 * and some time.
 */
#include "engine/scene/Resources.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/text/Label.h"
#include "game/interface/widgets/RollingCounter.h"
#include "game/pages/hud/OffscreenEnemyIndicator.h"
#include "game/pages/hud/OffscreenTips.h"
#include "game/pages/results/WeaponTally.h"
#include "game/world/enemies/kinds/MeleeEnemyBehaviour.h"
#include "tests/game/GameTest.h"

namespace Tolvane {

using namespace Engine;

using HudTest = GameTest;

// The line from the middle of the area to the target is cut or lengthened until it meets the edge.
// {-800, 800} is halved to {-400, 400}, as the side comes before the top, and {100, 100} grows
// fourfold to {400, 400}. A target in the very middle has no direction and counts as lying to the
// right.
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

TEST_F(HudTest, AnArrowTellsOnWhichSideAnUnseenEnemyIs) {
    WriteContent("templates/Page.xml", R"(<Object rect="0 0 400 600"><Canvas/>
        <Object name="Arrow" rect="0 0 40 20" scale="2 1 1"><Image/><OffscreenEnemyIndicator image="."/></Object></Object>)");
    WriteContent("templates/Eye.xml", R"(<Object><Camera isMain="true"/></Object>)");
    Clone(*Resources::LoadTemplate("Eye"));
    SceneObject& screen = SceneObject::Create("Screen");
    screen.AddComponent<Canvas>();
    SceneObject& page = Clone(*Resources::LoadTemplate("Page"), &screen);
    auto& arrow = *page.GetComponentInChildren<OffscreenEnemyIndicator>();
    auto& enemy = SceneObject::Create("Enemy").AddComponent<MeleeEnemyBehaviour>();
    auto& area = RectTransform::Ensure(page);
    arrow.Init(&enemy, &area, &RectTransform::Ensure(screen));

    auto expect = [&](Vector3 place, float angle, Vector2 point) {
        enemy.Object().SetPosition(place);
        PassTime(0.1);
        EXPECT_NEAR(arrow.Object().LocalEulerAngles().z, angle, 0.01f) << place.x << " " << place.y;
        EXPECT_NEAR(arrow.Object().LocalPosition().x, point.x, 0.01f) << place.x << " " << place.y;
        EXPECT_NEAR(arrow.Object().LocalPosition().y, point.y, 0.01f) << place.x << " " << place.y;
    };
    // 4 units inside the edge.
    expect({90, 0, 10}, 0, {156, 0});
    expect({-90, 0, 10}, 180, {-156, 0});
    expect({0, 90, 10}, 90, {0, 286});
    expect({90, -90, 10}, 315, {156, -286});
    // Straight ahead there is no direction to show, so the arrow goes to the middle and keeps the
    // angle it had.
    expect({0, 0, 10}, 315, {0, 0});
    area.SetSize({80, 600});
    // With half a width of 40 there would be 40 - 40 - 4 = -4 left. The limit stops at 0 instead
    // of changing sides.
    expect({90, 0, 10}, 0, {0, 0});
}

TEST_F(HudTest, CountersRollFromWhatTheyShow) {
    SceneObject& object = SceneObject::Create("Counter");
    auto& label = object.AddComponent<Label>();
    auto& counter = object.AddComponent<RollingCounter>();
    counter.Show(100);
    // The first number appears at once; later ones roll for half a second.
    EXPECT_EQ(label.Text(), "100");
    counter.Show(103);
    RunFrames(1, 0.25);
    EXPECT_EQ(label.Text(), "102");  // 101.5
    counter.Show(202);
    RunFrames(1, 0.25);
    // The new roll starts from the middle of the old one, at about 102 and not at 103, and is
    // halfway to 202 here.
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
    // A flag of true means that the weapon came as fragments. The unknown weapon has no item and
    // the null is no weapon, so both are passed over, but each still uses up its flag.
    WeaponTally tally = WeaponTally::Count({rifle, pistol, pistol, unknown, nullptr, rifle, pistol},
                                           {true, true, false, false, true, false});
    using Piles = std::vector<WeaponTally::Pile>;
    // The pistol's fragments have item 31. The rifle has no row in the fragment table and is
    // counted under its own item, 12.
    EXPECT_EQ(tally.fragments, (Piles{{12, 1}, {31, 1}}));  // a rifle has no fragments of its own
    EXPECT_EQ(tally.weapons, (Piles{{11, 2}, {12, 1}}));    // the last flag is missing
}

}

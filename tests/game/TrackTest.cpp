#include "engine/device/Java.h"
#include "game/rules/campaign/LevelRewardSessionService.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/rules/inventory/RoleItemTrackRuntime.h"
#include "game/services/platform/HalvaneTrack.h"
#include "game/world/level/RolePuzzleTrackRuntime.h"
#include "tests/game/GameTest.h"

namespace Tolvane {

using namespace Engine;

namespace {

// Listens to what the platform is told.
class TrackTest : public GameTest {
protected:
    void SetUp() override {
        // One item is known, 20010101; the tests use 5 as an id that the table lacks.
        WriteTable("ItemTable", "ItemId,TextId,TabType\n20010101,pistol,1\n");
        GameTest::SetUp();
        auto platform = std::make_unique<JavaStandIn>();
        for (const char* method : {"reportEventData", "trackEvent"})
            platform->Teach(method, [this](const JavaValues& arguments) {
                told.emplace_back(std::get<std::string>(arguments[0]), std::get<std::string>(arguments[1]));
                return JavaValue();
            });
        platform->Teach("reportUserEvent", [](const JavaValues&) { return JavaValue(); });
        Java::SetBridge(std::move(platform));
        HalvaneTrack::AutoHookToProfileManager();
    }
    std::string Names() {
        std::string names;
        // Taking the list out leaves it empty, so the next call names just what was told in
        // between.
        for (const auto& [name, values] : std::exchange(told, {})) names += name + " ";
        return names;
    }
    // Of the last event.
    std::string Value(const std::string& name) const {
        // Needs at least one event in the list. A field that the event lacks reads as an empty
        // string.
        return Json::Read<std::map<std::string, std::string>>(told.back().second)[name];
    }
    std::vector<std::pair<std::string, std::string>> told;
};

}

TEST_F(TrackTest, ALoginIsToldWhenThePlatformKnowsThePlayer) {
    PlayerProfileManager::EnsureLocalProfile();
    EXPECT_EQ(Names(), "") << "nobody the platform knows";
    // The login is held back from here: binding the account tells nothing until the flush, and a
    // second flush finds nothing left.
    HalvaneTrack::DeferNextLoginEventsForRoleInfoPush(false);
    PlayerProfileManager::BindCurrentSdkAccount("7", "tourist");
    EXPECT_EQ(Names(), "");
    HalvaneTrack::FlushPendingLogin();
    EXPECT_EQ(Names(), "log_role_register log_role_login log_role_heartbeat ");
    HalvaneTrack::FlushPendingLogin();
    EXPECT_EQ(Names(), "");

    // 59 seconds are one short of the heartbeat. Were the frame of six seconds counted, 65 would
    // be reached there; as it isn't, the event comes within the next two frames and says 60.
    for (int i = 0; i < 59; ++i) Application::RunFrame(1);
    EXPECT_EQ(Names(), "");
    Application::RunFrame(6);  // a stall is no playing
    EXPECT_EQ(Names(), "");
    for (int i = 0; i < 2; ++i) Application::RunFrame(1);
    ASSERT_EQ(told.size(), 1u);
    EXPECT_TRUE(told[0].second.starts_with(R"({"online_secs":60,"role_name":"Player7")")) << told[0].second;
}

TEST_F(TrackTest, ItemsComeAndGoForAReason) {
    auto reasonOf = [this](int itemId) {
        RoleItemTrackRuntime::ReportItemChange(itemId, 2, 5);
        return Value("item_type") + Value("action");
    };
    {
        // The action holds as long as the returned object lives. The inner scope covers the outer
        // one, and when it ends the outer action is back: 4000 first, then 3000.
        auto drop = RoleItemTrackRuntime::UseAction(EventAction::LevelDrop);
        {
            auto recycling = RoleItemTrackRuntime::UseAction(EventAction::Decompose);
            EXPECT_EQ(reasonOf(20010101), "Weapon4000");
        }
        EXPECT_EQ(reasonOf(20010101), "Weapon3000");
    }
    // No action is set any more and the item is unknown, so an event is told with both fields
    // empty.
    EXPECT_EQ(reasonOf(5), "");
    told.clear();
    // Neither a change of zero nor item zero is worth an event.
    RoleItemTrackRuntime::ReportItemChange(20010101, 0, 5);
    RoleItemTrackRuntime::ReportItemChange(0, 1, 5);
    EXPECT_EQ(Names(), "");
}

TEST_F(TrackTest, ARunTellsWhatHappenedInIt) {
    auto& save = LevelSave::Get();
    // The save counts from zero and the event from one: 1 and 4 become the "2,5" of the level id.
    save.WorldIndex = 1;
    save.LevelIndex = 4;
    LevelRewardSessionService::ResetSession();
    RolePuzzleTrackRuntime::BeginLevel();
    EXPECT_EQ(Names(), "level_enter_11 ");
    LevelRewardSessionService::RegisterCollectedDiamonds(5);
    RolePuzzleTrackRuntime::AddAction(EventAction::LevelDrop);
    // The same action a second time adds nothing to the event, which still says "3000;1".
    RolePuzzleTrackRuntime::AddAction(EventAction::LevelDrop);
    // 129 frames of 0.1 make 12.9 seconds, told as 12 because the fraction is cut off.
    for (int i = 0; i < 129; ++i) Application::RunFrame(0.1);
    RolePuzzleTrackRuntime::ReportDeath();
    EXPECT_TRUE(told.back().second.starts_with(
        R"({"level_id":"2,5,1","clear_secs":12,"result":"1","get_gift":"10000002+5","action_id":"","action":"3000;1")"))
        << told.back().second;
    save.LevelIndex = 5;  // the victory has moved on already
    Names();
    // The save points at the next level by now, yet the event must still end in the 11 it was
    // entered with.
    RolePuzzleTrackRuntime::ReportSuccess();
    EXPECT_EQ(Names(), "log_role_puzzle level_finish_11 ");
}

}

/*
 * Runs the campaign's position, level data, reward splitting, prices, navigation waiters and
 * pickups against small XML files that the fixtures write themselves. LevelTest writes its worlds,
 * starts the game and then sets up LevelController; DropTest puts its templates in front of that
 * and Drop::Init behind it. What the tests act on is mostly static state, such as LevelSave,
 * LevelRewardSessionService and Drop, so a test sets up the state it needs and reads the outcome
 * back through static calls.
 */
#include "engine/navigation/Navigation.h"
#include "engine/navigation/NavigationSurface.h"
#include "game/rules/campaign/TrialLevelFlowService.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/services/GameMVCContext.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/level/BalanceController.h"
#include "game/world/level/LevelController.h"
#include "game/world/level/NavMeshController.h"
#include "game/world/level/TrialLevelRuntimeLoader.h"
#include "game/world/level/loot/BaseDropBehavior.h"
#include "game/world/level/loot/Drop.h"
#include "game/world/level/loot/DropableItemSettings.h"
#include "tests/game/GameTest.h"

namespace Tolvane {

using namespace Engine;

namespace {

// Enemy levels count from 1 inside each world, so Levels(4) yields 1 to 4 and a level's number
// follows from its index.
std::string Levels(int count) {
    std::string levels;
    for (int i = 0; i < count; ++i) levels += "<Level rooms=\"Room\" enemiesLevel=\"" + std::to_string(i + 1) + "\"/>";
    return levels;
}

// Worlds of 6, 4 and 8 levels; the first is played in three rounds.
class LevelTest : public GameTest {
protected:
    // The worlds, the database that lists them and the settings that name the database have to be
    // written before the game starts, and LevelController::Init needs the started game.
    void SetUp() override {
        WriteContent("levels/Room.xml", "<Room/>");
        WriteWorld("Six", 3, Levels(6));
        WriteWorld("Four", 0, Levels(4));
        WriteWorld("Eight", 1, Levels(8));
        WriteContent("settings/Levels Database.xml", "<LevelsDatabase worlds=\"Six; Four; Eight\"/>");
        WriteContent("settings/Game Settings.xml", "<GameSettings levelsDatabase=\"Levels Database\"/>");
        GameTest::SetUp();
        LevelController::Init();
    }
    // The world's name becomes its file name, which is how the worlds list in Levels Database
    // refers to it.
    void WriteWorld(const std::string& name, int rounds, const std::string& levels) {
        WriteContent("settings/" + name + ".xml",
                     fmt::format("<WorldData loopCount=\"{}\"><levels>{}</levels></WorldData>", rounds, levels));
    }
    static LevelSave& Save() { return LevelSave::Get(); }

    // GoogleTest finds PrintTo by itself, so a failed step reads like 0-5/2 for world 0, level 5,
    // round 2 instead of raw bytes.
    struct Position {
        int world, level, round;
        bool operator==(const Position&) const = default;
        friend void PrintTo(const Position& p, std::ostream* out) {
            *out << p.world << "-" << p.level << "/" << p.round;
        }
    };
    // The save holds the round in two fields that must move together, so every reading of the
    // position checks this as well.
    static Position Now() {
        EXPECT_EQ(Save().DropPoolChallengeSegmentIndex, Save().MainCampaignLoopCount);
        return {Save().WorldIndex, Save().LevelIndex, Save().MainCampaignLoopCount};
    }
    // Sets both round fields, since Now would otherwise fail on a difference that the test itself
    // had made.
    static void GoTo(Position position) {
        Save().WorldIndex = position.world;
        Save().LevelIndex = position.level;
        Save().DropPoolChallengeSegmentIndex = Save().MainCampaignLoopCount = position.round;
    }
};

TEST_F(LevelTest, CampaignGoesThroughTheRoundsOfEachWorld) {
    struct Step {
        Position from, to;
    };
    // World 0 has levels 0 to 5 and three rounds, so its level 5 leads to the next round, and in
    // round 2 to world 1. A loopCount of 0 still means one round: world 1 ends after level 3. In
    // the world of eight, level 5 already leads on to world 3, yet a save that stands on level 6
    // goes to 7 first. World 3 is world 0 again, with its three rounds.
    for (const Step& step : std::vector<Step>{{{0, 0, 0}, {0, 1, 0}},
                                              {{0, 5, 0}, {0, 0, 1}},
                                              {{0, 5, 2}, {1, 0, 0}},
                                              {{1, 3, 0}, {2, 0, 0}},
                                              {{2, 5, 0}, {3, 0, 0}},
                                              {{2, 6, 0}, {2, 7, 0}},
                                              {{2, 7, 0}, {3, 0, 0}},
                                              {{3, 5, 0}, {3, 0, 1}}}) {
        GoTo(step.from);
        LevelController::IncreaseLevelInSave();
        EXPECT_EQ(Now(), step.to);
    }
    // Going back stops at the very beginning. It is no exact mirror of going forward: from 2-0 it
    // reaches the last level of world 1, from 3-0 level 5 of the world of eight, but from 1-0 the
    // first level and round of world 0.
    for (const Step& step : std::vector<Step>{{{0, 0, 0}, {0, 0, 0}},
                                              {{0, 3, 1}, {0, 2, 1}},
                                              {{0, 0, 2}, {0, 5, 1}},
                                              {{1, 0, 0}, {0, 0, 0}},
                                              {{2, 0, 0}, {1, 3, 0}},
                                              {{3, 0, 0}, {2, 5, 0}}}) {
        GoTo(step.from);
        LevelController::DecreaseLevelInSaveDev();
        EXPECT_EQ(Now(), step.to);
    }
}

TEST_F(LevelTest, WorldsComeRoundAgainUnlessAskedStrictly) {
    const LevelsDatabase& database = *LevelController::LevelsDatabase();
    LogCapture log;
    // With three worlds, index 3 wraps to 0 and -1 to 2. The warnings are counted right after the
    // first call, so they speak for playing on past the end and not for the negative index.
    EXPECT_EQ(database.GetWorld(3), database.Worlds()[0].Get());
    EXPECT_EQ(log.Count(LogLevel::Warning), 0) << "who plays on has done nothing wrong";
    EXPECT_EQ(database.GetWorld(-1), database.Worlds()[2].Get());
    // The strict lookup doesn't wrap, so a caller has to expect null from it.
    EXPECT_EQ(database.GetWorldStrict(3), nullptr);
    EXPECT_TRUE(database.DoesNextLevelExist(3, 0));
    EXPECT_NE(database.GetLevel(0, 99), nullptr) << "any level rather than none";

    struct Value {
        const char* raw;
        int segment, value;
    };
    // A segment past the end takes the last one, so 5 in "10;20;30" gives 30. Blanks around a
    // number are ignored. A segment that is empty or no number gives the fallback, here -1, and
    // doesn't borrow from its neighbours: segment 1 of "5;;9" is -1.
    for (const Value& value : std::vector<Value>{
             {"10;20;30", 1, 20}, {"10;20;30", 5, 30}, {" 7 ", 2, 7}, {"5;;9", 1, -1}, {"", 0, -1}, {"x", 0, -1}})
        EXPECT_EQ(LevelData::ParseSemicolonSegmentedInt(value.raw, value.segment, -1), value.value) << value.raw;
}

TEST_F(LevelTest, APackagedLevelComesBeforeTheCampaign) {
    WriteContent("levels/Vault.xml", R"(<Room alertDistance="5"><chests>
        <Chest at="0 3"><drops><Drop CurrencyType="Diamonds" Amount="5"/></drops></Chest></chests></Room>)");
    WriteContent(
        "settings/Pack.xml",
        R"(<RuntimeLevelPack worldForLevelItems="Four"><levelData rooms="Vault" enemiesLevel="7"/></RuntimeLevelPack>)");
    // The pack's enemy level 7 occurs neither in world Six, which ends at 6, nor in Four, which it
    // names for its items, so it shows that the pack was used and not the level the save stands
    // on.
    LevelController::LoadCurrentLevelWithRuntimeResources("Pack", "");
    ASSERT_EQ(LevelController::CurrentLevelData()->EnemiesLevel(), 7);
    const RoomData& room = *LevelController::CurrentLevelData()->Rooms().front();
    // Has to be an ASSERT, as the next line takes the first chest by index.
    ASSERT_EQ(room.ChestEntities().size(), 1u);
    EXPECT_EQ(room.ChestEntities()[0].ChestDrops.at(0).Amount, 5);
    EXPECT_EQ(room.Encounter().nearbyEnemyAlertDistance, 5);
}

TEST_F(LevelTest, ALevelWithAnUnknownRoomDoesNotBegin) {
    LogCapture log;
    // The first room exists and the second doesn't: one unreadable room is enough to keep the
    // whole level from loading.
    WriteContent("settings/Pack.xml", R"(<RuntimeLevelPack><levelData rooms="Room; Nowhere"/></RuntimeLevelPack>)");
    LevelController::LoadCurrentLevelWithRuntimeResources("Pack", "");
    EXPECT_FALSE(LevelController::IsLevelLoaded());
    EXPECT_TRUE(log.Contains("names a room that can't be read"));
}

TEST_F(LevelTest, RewardsAreSplitWithoutLosingAny) {
    // The remainder goes to the first parts, one each: 10 over 3 is 3 each with 1 left, so 4, 3,
    // 3. With fewer units than parts the last ones get 0, and zero parts give an empty list
    // instead of a division by zero.
    EXPECT_EQ(LevelController::SplitIntEqually(10, 3), (std::vector{4, 3, 3}));
    EXPECT_EQ(LevelController::SplitIntEqually(2, 4), (std::vector{1, 1, 0, 0}));
    EXPECT_EQ(LevelController::SplitIntEqually(5, 0), std::vector<int>());

    // Neither 10 nor 7 divides by three rooms, and four hearts don't either, so each kind leaves a
    // remainder that could get lost. The hearts have different amounts, so that a missing one
    // shows in the sum: without the 4 it would be 11.
    WriteContent("settings/Pack.xml", R"(<RuntimeLevelPack><levelData rooms="Room; Room; Room"><dropData>
        <D Amount="10"/><D CurrencyType="Diamonds" Amount="7"/>
        <D DropType="Heal" Amount="1"/><D DropType="Heal" Amount="2"/><D DropType="Heal" Amount="4"/>
        <D DropType="Heal" Amount="8"/></dropData></levelData></RuntimeLevelPack>)");
    LevelController::LoadCurrentLevelWithRuntimeResources("Pack", "");
    // The using declaration makes the inherited static member public here, as the test can't reach
    // it through RewardSplit.
    struct Split : RewardSplit {
        using RewardSplit::roomRewards;
    };
    int coins = 0, diamonds = 0, hearts = 0;
    // Sums over all rooms, since only the totals matter here and not which room got what. What is
    // neither a heart nor diamonds counts as coins.
    for (const RewardSplit::Rewards& room : Split::roomRewards)
        for (const DropData& drop : room)
            if (drop.DropType == DropableItemType::Heal) hearts += drop.Amount;
            else (drop.CurrencyType == CurrencyType::Diamonds ? diamonds : coins) += drop.Amount;
    EXPECT_EQ(coins, 10);
    EXPECT_EQ(diamonds, 7);
    EXPECT_EQ(hearts, 15);
}

TEST_F(LevelTest, ChestsAreTheSameWhenTheyOpenAndPayAlike) {
    ChestEntityData chest;
    // Works on a copy, so each comparison differs from the untouched chest in just the one thing
    // it changes.
    auto with = [&](auto change) {
        ChestEntityData other = chest;
        change(other);
        return other;
    };
    // Both drops pay 5 coins and differ only in StringParam, which must not make two chests
    // unequal.
    DropData coins = DropData::OfCurrency(CurrencyType::Coins, 5), rolled = coins;
    rolled.StringParam = "10100";
    // Durations are compared with a tolerance that lies between a millionth and a thousandth.
    // IsInited is left out of the comparison, while the drops are part of it.
    EXPECT_EQ(chest, with([](auto& other) { other.OpenDuration = 3.000001f; }));
    EXPECT_NE(chest, with([](auto& other) { other.OpenDuration = 3.001f; }));
    EXPECT_EQ(chest, with([](auto& other) { other.IsInited = false; }));
    EXPECT_NE(chest, with([&](auto& other) { other.ChestDrops = {coins}; }));
    EXPECT_EQ(with([&](auto& other) { other.ChestDrops = {coins}; }),
              with([&](auto& other) { other.ChestDrops = {rolled}; }));
}

TEST_F(LevelTest, PricesTakeFromTheWalletFirst) {
    CurrencyController::Add(CurrencyType::Diamonds, 30);
    LevelRewardSessionService::RegisterCollectedDiamonds(20);
    // Wallet and collected diamonds together make 50. A price of 60 is refused as a whole, so the
    // balance afterwards is still 50 and nothing was taken in part.
    EXPECT_FALSE(LevelRewardSessionService::Spend(CurrencyType::Diamonds, 60));
    EXPECT_EQ(LevelRewardSessionService::GetEffectiveBalance(CurrencyType::Diamonds), 50);
    // Of the 35, the wallet gives its 30 and the collected diamonds the other 5, which leaves 15
    // of 20.
    EXPECT_TRUE(LevelRewardSessionService::Spend(CurrencyType::Diamonds, 35));
    EXPECT_EQ(CurrencyController::Get(CurrencyType::Diamonds), 0);
    EXPECT_EQ(GameMVCContext::RewardSession->CollectedDiamonds, 15);
    EXPECT_TRUE(LevelRewardSessionService::Spend(CurrencyType::Diamonds, 10));
    EXPECT_TRUE(LevelRewardSessionService::Spend(CurrencyType::Diamonds, 5)) << "exactly enough";
    LevelRewardSessionService::RegisterCollectedDiamonds(5);
    // Taking away more than was collected stops at 0 and leaves no debt.
    LevelRewardSessionService::SubtractCollectedDiamonds(100);
    EXPECT_EQ(LevelRewardSessionService::CollectedDiamonds(), 0);
}

TEST_F(LevelTest, TowerFloorsNameTheirRoomsByPath) {
    // Backslashes become slashes, then blanks, the leading Assets/Resources and the .asset ending
    // go, in whatever case they are written. The first entry spells out std::pair because the bare
    // braces after it give the compiler no type to deduce.
    for (auto [path, name] : {std::pair("Assets\\Resources\\Trials\\Room_01.ASSET", "Trials/Room_01"),
                              {"Trials/Room_01.asset", "Trials/Room_01"},
                              {" Assets/resources/X ", "X"},
                              {"  ", ""}})
        EXPECT_EQ(TrialLevelRuntimeLoader::ToResourcesSubPath(path), name);

    TrialLevelTableRow floor;
    floor.LevelData = floor.EnemyData = "Room";
    floor.Exp = 40;
    floor.EnemyLevel = 8;
    std::string error;
    auto level = TrialLevelRuntimeLoader::TryBuildLevelData(&floor, LevelController::LevelsDatabase(), error);
    ASSERT_TRUE(level) << error;
    EXPECT_EQ(level->EnemiesLevel(), 8);
    // The floor sets no world of its own, and so belongs to world 0.
    EXPECT_EQ(level->World(), LevelController::LevelsDatabase()->GetWorld(0));

    floor.PassBoxsDropIds = {1};
    floor.PassBoxsLuxuryDropIds = {2};
    // With the privilege the luxury pool takes the place of the plain one and isn't added to it:
    // {2}, not {1, 2}.
    EXPECT_EQ(LevelController::ResolveTrialPassBoxLootChestDropPoolIds(&floor), std::vector{1});
    GameMVCContext::EnsureGameState().TrialTowerPrivilegeChestBonus = true;
    EXPECT_EQ(LevelController::ResolveTrialPassBoxLootChestDropPoolIds(&floor), std::vector{2}) << "he has paid for it";
    TrialLevelFlowService::LeaveTower();

    // Unlike the campaign, a floor doesn't wrap round the three worlds: index 3 gives no level,
    // and the error names the valid range.
    floor.WorldIndex = 3;
    EXPECT_FALSE(TrialLevelRuntimeLoader::TryBuildLevelData(&floor, LevelController::LevelsDatabase(), error));
    EXPECT_NE(error.find("0~2"), error.npos) << error;
}

TEST_F(LevelTest, DifficultyIsTheFirstPresetAboveTheGap) {
    BalanceDatabase database;
    // Added out of order on purpose, since the answer must not depend on how the presets are
    // listed.
    for (int threshold : {4, 0, 2}) database.difficultyPresets.push_back({.upgradeDifference = threshold});
    // The preset's threshold has to be greater than the gap, not equal to it: 0 gives 2, and 2
    // gives 4. A gap beyond them all, such as 9, stays with the highest.
    for (auto [gap, preset] : {std::pair(-3, 0), {0, 2}, {2, 4}, {9, 4}})
        EXPECT_EQ(database.PresetFor(gap).upgradeDifference, preset) << gap;
    // The same gap of 2 found the preset 4 above; now the list is passed over for one noted as
    // "Default".
    database.ignoreDifficulty = true;
    EXPECT_EQ(database.PresetFor(2).note, "Default");
}

TEST_F(LevelTest, WhoWaitsForTheSurfaceMayAskForMore) {
    SceneObject& level = SceneObject::Create("Level");
    NavMeshController::Init(level);
    std::vector<std::string> told;
    NavMeshController::OnNavMeshRecalculated.Add(&level, [&] { told.push_back("event"); });
    // Nothing is baked yet, so this one waits. While it is being told, it asks for another bake
    // and subscribes again; the surface already counts as calculated, so the inner call runs on
    // the spot.
    NavMeshController::InvokeOrSubscribe([&] {
        told.push_back("waiting");
        NavMeshController::RecalculateNavMesh();
        NavMeshController::InvokeOrSubscribe([&] { told.push_back("at once"); });
        NavMeshController::ClearAgents();
    });
    NavMeshController::InvokeOrSubscribe([&] { told.push_back("second"); });
    NavMeshController::RecalculateNavMesh([&] { told.push_back("callback"); });
    // Waiters come first in their order, then the event, then the callback of the bake. The event
    // appears once although RecalculateNavMesh was called twice, so a bake asked for during the
    // telling doesn't start a second round of it.
    EXPECT_EQ(told, (std::vector<std::string>{"waiting", "at once", "second", "event", "callback"}));
    NavMeshController::Reset();
    EXPECT_FALSE(NavMeshController::IsNavMeshCalculated());
}

// Whoever leaves the room in the middle must not start a fight in it.
TEST_F(LevelTest, AResetEndsTheBakeThatIsBeingTold) {
    SceneObject& level = SceneObject::Create("Level");
    NavMeshController::Init(level);
    std::vector<std::string> told;
    NavMeshController::OnNavMeshRecalculated.Add(&level, [&] { told.push_back("event"); });
    // The reset in the first waiter cuts off everything still to be told: the second waiter, the
    // event and the callback.
    NavMeshController::InvokeOrSubscribe([&] {
        told.push_back("first");
        NavMeshController::Reset();
    });
    NavMeshController::InvokeOrSubscribe([&] { told.push_back("second"); });
    NavMeshController::RecalculateNavMesh([&] { told.push_back("callback"); });
    EXPECT_EQ(told, std::vector<std::string>{"first"});
    EXPECT_FALSE(NavMeshController::IsNavMeshCalculated());
    // The next bake works as usual, but "second" is missing from it: a reset drops those who wait,
    // while listeners of the event stay.
    NavMeshController::RecalculateNavMesh([&] { told.push_back("next callback"); });
    EXPECT_EQ(told, (std::vector<std::string>{"first", "event", "next callback"}));
    NavMeshController::Reset();
}

// ---- pickups ----

class DropTest : public LevelTest {
protected:
    // The templates and settings are written before the game starts; Drop::Init loads them through
    // Resources and so comes last.
    void SetUp() override {
        auto pickup = [this](const char* name, const char* fields) {
            WriteContent(fmt::format("templates/{}.xml", name),
                         fmt::format("<Object name=\"{0}\" layer=\"SpawnObject\"><SphereCollider isTrigger=\"true\"/>"
                                     "<CurrencyDropBehavior itemCollider=\".\" {1}/></Object>",
                                     name, fields));
        };
        pickup("Coin", "");
        // Diamonds are left lying by AutoCollect, which the tests need in order to have something
        // unpicked.
        pickup("Diamond", "useAutoPickup=\"false\"");
        WriteContent("settings/Drop Settings.xml",
                     "<DropableItemSettings defaultCurrencyDropTemplate=\"template:Coin\" "
                     "defaultDiamondDropTemplate=\"template:Diamond\"/>");
        LevelTest::SetUp();
        Drop::Init(Resources::Load<DropableItemSettings>("Drop Settings"));
    }
    // The false marks an ordinary drop, which reaches the wallet only when rewards are claimed;
    // the advertisement test passes true instead.
    static void Spawn(CurrencyType type, int amount) {
        Drop::SpawnDropItem(DropData::OfCurrency(type, amount), {}, false, &Drop::ThrowItem);
    }
};

TEST_F(DropTest, WhatLiesInARoomIsPaidOnceWhenItIsLeft) {
    WriteContent("templates/Hero.xml", "<Object><CharacterBehaviour/></Object>");
    Clone(*Resources::LoadTemplate("Hero"), {0, 0, 9}, Quaternion::Identity).GetComponent<CharacterBehaviour>()->Init();
    Spawn(CurrencyType::Coins, 40);
    Spawn(CurrencyType::Coins, 3);
    Spawn(CurrencyType::Diamonds, 1);
    Spawn(CurrencyType::Diamonds, 1);
    // 40 coins may become 6 pickups at the most and 3 coins 3, so the amount is shared out among
    // few objects and must still add up to 43.
    EXPECT_LE(Drop::ActiveObjects().size(), 6u + 3 + 1 + 1);
    EXPECT_EQ(LevelRewardSessionService::GetUnpickedSummary().coins, 43);
    PassTime(2);
    // One is on its way into the hero when the room ends.
    Drop::ActiveObjects().front()->Pick();
    // One coin pickup is already flying. It must count together with those lying about, and not
    // again when it arrives.
    Drop::AutoCollect();
    EXPECT_EQ(LevelRewardSessionService::CollectedCoins(), 43);
    Drop::ActiveObjects().back()->Pick();  // on the way out
    // The last pickup is a diamond, picked but not yet arrived. A new room must credit it instead
    // of dropping it, while the other diamond stays unpicked.
    Drop::OnRoomLoaded();
    EXPECT_EQ(LevelRewardSessionService::CollectedDiamonds(), 1);
    PassTime(0.6);
    EXPECT_EQ(LevelRewardSessionService::CollectedCoins(), 43);
    EXPECT_EQ(LevelRewardSessionService::GetUnpickedSummary().coins, 0) << "not offered a second time";
    EXPECT_EQ(LevelRewardSessionService::GetUnpickedSummary().diamonds, 1);
    LevelRewardSessionService::ClaimUnpickedRewards();
    // Claiming twice pays once. The wallet gets only the diamond that was left lying; the picked
    // one still counts as collected.
    LevelRewardSessionService::ClaimUnpickedRewards();
    EXPECT_EQ(CurrencyController::Get(CurrencyType::Diamonds), 1);
}

TEST_F(DropTest, CoinsForAnAdvertisementArePaidAtOnceAndCountAtTheEnd) {
    Spawn(CurrencyType::Coins, 3);
    Drop::SpawnDropItem(DropData::OfCurrency(CurrencyType::Coins, 40), {}, true, &Drop::ThrowItem);
    Drop::AutoCollect();
    // The 40 are in the wallet before any claim, yet the total shows 43. The claim then adds only
    // the missing 3, and not the 40 again.
    EXPECT_EQ(CurrencyController::Get(CurrencyType::Coins), 40);
    EXPECT_EQ(LevelRewardSessionService::GetTotal(CurrencyType::Coins), 43);
    LevelRewardSessionService::ClaimCollectedRewards();
    EXPECT_EQ(CurrencyController::Get(CurrencyType::Coins), 43);
}

// A body falls through the place, a gate is near, and water around it.
TEST_F(DropTest, PickupsLieWhereTheyCanBeTaken) {
    // The bank's top is at height 0 and reaches from -3.5 to -0.5 in z. It is baked before the
    // body and the gate exist, so neither can shape the surface.
    WriteContent("templates/Bank.xml", R"(<Object layer="Ground"><BoxCollider center="0 -0.5 -2" size="3 1 3"/>
        <NavigationSurface/></Object>)");
    Clone(*Resources::LoadTemplate("Bank"), {}, Quaternion::Identity).GetComponent<NavigationSurface>()->Bake();
    WriteContent("templates/Body.xml", R"(<Object layer="Ragdoll"><BoxCollider size="20 1 20"/></Object>)");
    WriteContent("templates/Gate.xml", R"(<Object layer="Interactable"><BoxCollider isTrigger="true" size="3 2 2.4"/>
        <GateExitPointBehaviour gatesAnimator="."/><Animator/></Object>)");
    Clone(*Resources::LoadTemplate("Body"), {0, 2, 0}, Quaternion::Identity);
    Clone(*Resources::LoadTemplate("Gate"), {0, 0, 1.5f}, Quaternion::Identity);
    // Many pickups, so that a single bad landing place has little chance to go unnoticed.
    for (int i = 0; i < 8; ++i) Spawn(CurrencyType::Coins, 40);
    PassTime(3);
    for (const Ref<BaseDropBehavior>& pickup : Drop::ActiveObjects()) {
        // Below 0.2 means on the bank and not on the body, whose top is at 2.5. Below -0.5 in z
        // means past the bank's edge, away from the gate.
        EXPECT_LT(pickup->Object().Position().y, 0.2f);
        EXPECT_LT(pickup->Object().Position().z, -0.5f);
        EXPECT_TRUE(Navigation::NearestPoint(pickup->Object().Position(), 0.1f)) << "nobody gets there";
    }
}

TEST_F(DropTest, ARunThatIsGivenUpLeavesNothingInTheNextScene) {
    Spawn(CurrencyType::Coins, 5);
    LevelController::Unload();
    // The list, the sum on offer and the scene are checked apart, since a pickup could vanish from
    // one and remain in another.
    EXPECT_TRUE(Drop::ActiveObjects().empty());
    EXPECT_EQ(LevelRewardSessionService::GetUnpickedSummary().coins, 0);
    EXPECT_EQ(Scenes::FindFirst<BaseDropBehavior>(), nullptr);
}

}

}

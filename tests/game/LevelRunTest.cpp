/*
 * Plays the game's own levels frame by frame and checks the rules of rooms, exits, chests,
 * rewards, death and revival. The fixture puts motionless ducks in place of the enemies, Begin
 * loads and starts the level that the save names, and BeatEverybody ends the fight. Tests then
 * place the hero or press keys, let time pass and look at ActiveRoom and LevelController. Progress
 * in the save has to be set before Begin. Many waiting times are checked from both sides, with one
 * wait just too short and another just long enough.
 */
#include <gtest/gtest.h>

#include <set>

#include "engine/core/Time.h"
#include "engine/input/InputDevices.h"
#include "engine/physics/Collider.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/TemplateReader.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "game/guides/LoopTipsNewbieLevelVisibility.h"
#include "game/guides/TutorialBaseSave.h"
#include "game/interface/input/Control.h"
#include "game/interface/input/Joystick.h"
#include "game/rules/campaign/DynamicDifficultySave.h"
#include "game/rules/campaign/DynamicDifficultyService.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/inventory/EquipmentWearSlots.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/tables/AttributeIndexId.h"
#include "game/services/ParticlesController.h"
#include "game/services/Pool.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/level/ActiveRoom.h"
#include "game/world/level/ExitPointBehaviour.h"
#include "game/world/level/NavMeshController.h"
#include "game/world/level/loot/AbstractChestBehavior.h"
#include "game/world/level/loot/BaseDropBehavior.h"
#include "game/world/level/loot/Drop.h"
#include "game/world/weapons/WeaponsController.h"
#include "tests/game/HeroInLevels.h"

namespace Tolvane {

using namespace Engine;

namespace {

// An enemy who only waits to be beaten.
class SittingDuck : public BaseEnemyBehavior {
    BOOST_DESCRIBE_CLASS(SittingDuck, (BaseEnemyBehavior), (), (), ())
};
ENGINE_COMPONENT(SittingDuck)

[[maybe_unused]] const bool areDucksKnown = Resources::AddTemplateSource("duck:", [](std::string_view) {
    // The name after the prefix is ignored, so any template asked for in this way is the same
    // duck.
    return TemplateReader("duck").Read(XmlElement::Read("<Object name=\"Duck\"><SittingDuck/></Object>", "duck"));
});

// Settings refer to templates, which are there at once.
class SettingsText : public TemplateReader {
public:
    using TemplateReader::TemplateReader;
    // Nothing is put off, so the database is filled before the fixture's constructor hands it
    // over.
    void WhenComplete(std::function<void()> operation) override { operation(); }
};

// The game's own levels with ducks for enemies.
class LevelRunTest : public testing::Test, protected HeroInLevels {
protected:
    LevelRunTest() {
        SettingsText source("ducks");
        ReadFields(
            &ducks, FieldsOf<EnemiesDatabase>(),
            XmlElement::Read(R"(<Ducks><enemies><Enemy templateObject="template:duck:"/></enemies></Ducks>)", "ducks"),
            source);
        // Only the address is handed over, so the destructor has to take it back before the member
        // is gone.
        EnemyController::SetRuntimeDatabase(&ducks);
    }
    ~LevelRunTest() override {
        // The level goes while its enemies' database is still set.
        LevelController::UnloadLevel();
        EnemyController::SetRuntimeDatabase(nullptr);
    }
    static LevelSave& Save() { return LevelSave::Get(); }
    static void RunFrames(int count) {
        for (int i = 0; i < count; ++i) Application::RunFrame(FrameSeconds);
    }
    static void Begin(int room = -1) {
        // Set on each call, so that a room chosen earlier doesn't linger. With -1 the level starts
        // in its first room.
        Save().TestRoomIndex = room;
        LevelController::LoadCurrentLevel();
        LevelController::ActivateLevel();
        RunFrames(2);
    }
    // Keys count beside it. Returns its page.
    static SceneObject& ShowStick() {
        SceneObject& page = SceneObject::Create("Page");
        auto& canvas = page.AddComponent<Canvas>();
        Control::Init(InputType::UIJoystick);
        Clone(*Resources::LoadTemplate("Joystick"), &page).GetComponent<Joystick>()->Init(&canvas);
        return page;
    }
    static void BeatEverybody() {
        for (BaseEnemyBehavior* enemy : ActiveRoom::GetAliveEnemies()) enemy->TakeDamage(1e6f, {}, {});
    }

    EnemiesDatabase ducks;
};

TEST_F(LevelRunTest, GoesFromRoomToRoomAndPaysAtTheEnd) {
    hero->Activate();
    hero->TakeDamage(10);
    Begin();
    ASSERT_TRUE(LevelController::IsGameplayActive());
    // The start of a level heals the ten points he lost before it. A change of rooms doesn't, as
    // the next test shows.
    EXPECT_TRUE(hero->FullHealth());
    ASSERT_EQ(ActiveRoom::ExitPoints().size(), 1u);
    EXPECT_FALSE(ActiveRoom::ExitPoints()[0]->IsExitActivated());
    Vector3 gate = ActiveRoom::ExitPoints()[0]->Object().Position();

    BeatEverybody();
    RunFrames(2);
    EXPECT_TRUE(ActiveRoom::ExitPoints()[0]->IsExitActivated());
    EXPECT_FALSE(LevelController::IsLastRoomWon());
    // Looks at the very moment when the room is reached, which the checks after PassTime would
    // miss.
    LevelController::RoomReached.Add(hero, [](int) { EXPECT_FALSE(LevelController::IsLastRoomWon()) << "on the way"; });
    ParticlesController::PlayParticle("Bomber Explosion Decal");
    const SceneObject* scorchMark = PoolManager::GetContainer().FindChild("Bomber Explosion Decal");
    ASSERT_TRUE(scorchMark && scorchMark->IsActive());
    // A little before the gate is already inside its ring, so he leaves by standing there.
    hero->SetPosition(gate + Vector3::Back * 1.5f);
    PassTime(1.2);
    EXPECT_FALSE(scorchMark->IsActive()) << "it belongs to the room that he has left";
    EXPECT_EQ(LevelController::CurrentRoomIndex(), 1);
    ASSERT_EQ(ActiveRoom::ExitPoints().size(), 1u);
    EXPECT_FALSE(ActiveRoom::ExitPoints()[0]->IsExitActivated());
    EXPECT_EQ(hero->Position().z, ActiveRoom::RoomData()->SpawnPoint().z);

    EXPECT_FALSE(LevelController::IsLastRoomWon());
    BeatEverybody();
    // This is the level's last room, and it counts as won as soon as the last duck falls, before
    // he goes to the exit.
    EXPECT_TRUE(LevelController::IsLastRoomWon());
    hero->SetPosition(ActiveRoom::ExitPoints()[0]->Object().Position() + Vector3::Back * 1.5f);
    // The closed chest holds him back for a while but not for good: after 1.4 seconds he is still
    // there, after 1.6 the level is over.
    PassTime(1.4);
    EXPECT_TRUE(LevelController::IsGameplayActive()) << "a chest is still closed";
    PassTime(0.2);
    EXPECT_FALSE(LevelController::IsGameplayActive());
    EXPECT_EQ(Save().LevelIndex, 1);
    // All of the level's coins but the chest's share, which nobody has opened.
    int coins = LevelController::CurrentLevelData()->GetCoinsReward();
    // Of 100 coins the chest would hold 33, as the division rounds down, so 67 are paid.
    EXPECT_EQ(CurrencyController::Get(CurrencyType::Coins), coins - coins / 3);
}

TEST_F(LevelRunTest, TheNextRoomFillsHisGunsButHealsNoWounds) {
    Begin();
    WeaponsController::EnsureWeaponsInitialized();
    const WeaponData* shotgun = WeaponsController::GetWeapon("Weapon_Shotgun_001");
    const int putAway = WeaponsController::GetWeaponIndex(shotgun);
    // With one round left, a gun that merely kept its ammunition would be noticed.
    WeaponsController::SetStoredAmmo(putAway, 1);
    hero->TakeDamage(10);
    // Leaves directly, without the exit's ring and with the ducks still alive.
    LevelController::OnPlayerExitLevel();
    PassTime(1.2);
    ASSERT_EQ(LevelController::CurrentRoomIndex(), 1);
    EXPECT_EQ(hero->CurrentHealth(), hero->MaxHealth() - 10);
    EXPECT_EQ(WeaponsController::GetStoredAmmo(putAway), shotgun->GetCurrentUpgrade()->MaxAmmo());
}

TEST_F(LevelRunTest, EnemiesGrowWithTheLevels) {
    auto attributesAt = [](int level) {
        Save().LevelIndex = level;
        Begin();
        // An own copy, since the enemy is gone after UnloadLevel.
        auto attributes = ActiveRoom::GetAliveEnemies().front()->EnemyAttributeTermMap();
        LevelController::UnloadLevel();
        return attributes;
    };
    auto first = attributesAt(0), fifth = attributesAt(4);
    EXPECT_GT(fifth.at(AttributeIndexId::hp), first.at(AttributeIndexId::hp));
    EXPECT_GT(fifth.at(AttributeIndexId::Damage), first.at(AttributeIndexId::Damage));
}

TEST_F(LevelRunTest, AChestOpensForWhoeverFoughtBesideIt) {
    Begin(1);
    ASSERT_EQ(ActiveRoom::Chests().size(), 1u);
    const AbstractChestBehavior& chest = *ActiveRoom::Chests()[0];
    hero->SetPosition(chest.Object().Position() + Vector3::Back);
    // Time spent beside the chest during the fight doesn't count. Once the ducks are beaten it
    // still takes more than one second and at most 2.2.
    PassTime(3);
    EXPECT_FALSE(chest.IsOpened()) << "not while somebody is still there";
    BeatEverybody();
    PassTime(1);
    EXPECT_FALSE(chest.IsOpened());
    PassTime(1.2);
    EXPECT_TRUE(chest.IsOpened());
    // Gives the coins time to fall before they are collected.
    PassTime(3);
    Drop::AutoCollect();
    // Two rooms and one chest share the coins; this room has given both of its shares.
    int coins = LevelController::CurrentLevelData()->GetCoinsReward();
    // The index is 1 because the test began in room 1, whose own share may differ from the others
    // when the coins don't divide evenly.
    EXPECT_EQ(LevelRewardSessionService::CollectedCoins(), LevelController::SplitIntEqually(coins, 3)[1] + coins / 3);
}

TEST_F(LevelRunTest, TheParcelThatSomebodyCarriesIsTheOneGiven) {
    // Derived only to reach roomRewards; no object of it is made. The result is 0 if no room holds
    // a Pass.
    struct Rewards : LootChestDrop {
        static int CarriedParcel() {
            for (const auto& room : roomRewards)
                for (const DropData& drop : room)
                    if (drop.DropType == DropableItemType::Pass) return drop.ItemTableItemId;
            return 0;
        }
    };
    Save().LevelIndex = 1;
    Begin();
    std::set<int> given;
    for (int run = 0; run < 60; ++run) {
        // The rewards are handed out anew in each run, and the chest must drop after that, so that
        // both sides of the comparison come from the same distribution.
        LevelController::DistributeRewardBetweenRooms(*LevelController::CurrentLevelData());
        LevelController::TryDropLootChest(*LevelController::CurrentLevelData());
        ASSERT_EQ(LevelController::LastLootChest().itemId, Rewards::CarriedParcel());
        given.insert(LevelController::LastLootChest().itemId);
    }
    EXPECT_GT(given.size(), 1u) << "one that is always the same proves nothing";
}

TEST_F(LevelRunTest, TheLastStageOfARoundPaysWhatThatRoundPromises) {
    Save().WorldIndex = 1;
    Save().LevelIndex = 5;
    Save().MainCampaignLoopCount = Save().DropPoolChallengeSegmentIndex = 1;
    Begin();
    // Read before the level is completed, because completing it moves the save on to the next
    // round, where the same call gives another amount.
    int promised = LevelController::CurrentLevelData()->XPAmount(), paid = 0;
    Referable page;
    LevelController::Won.Add(&page, [&paid](int experience) { paid = experience; });
    LevelController::OnLevelCompleted();
    EXPECT_EQ(paid, promised);
    EXPECT_NE(LevelController::CurrentLevelData()->XPAmount(), promised) << "the next round has begun";
}

TEST_F(LevelRunTest, DeathWaitsAMomentAndAReviveGoesOnInTheSameRoom) {
    constexpr int Coat = 50010101;
    // Taken before the coat is worn, so that its 50 points can be told apart: with 100 of his own
    // he must come back with 150.
    const float ownHealth = hero->MaxHealth();
    ItemData& coat = *InventoryFlowRuntime::Model().AddItem(Coat, 1, 1).front();
    coat.Attributes.Set(AttrKeys::Entry, std::vector{TermEntry{TermEntryKind::Attribute, AttributeIndexId::hp, 50, 0}});
    EquipmentWearSlots::TryEquip(coat.InstanceId);
    Begin();
    LevelController::OnCoinPicked(7);
    hero->SetPosition({0, 0, 6});
    hero->TakeDamage(1000);
    // The blow is deadly, but the level goes on for a moment and has stopped 0.8 seconds later.
    EXPECT_TRUE(LevelController::IsGameplayActive());
    PassTime(0.8);
    EXPECT_FALSE(LevelController::IsGameplayActive());
    LevelController::ReviveCharacter();
    EXPECT_TRUE(LevelController::IsGameplayActive());
    EXPECT_TRUE(hero->FullHealth());
    EXPECT_EQ(hero->CurrentHealth(), ownHealth + 50) << "his coat counts again";
    EXPECT_FALSE(hero->TakeDamage(10)) << "nothing hurts him at first";
    // He died at z 6 but comes back where the room begins. The duck is still there and so are his
    // seven coins, so the room hasn't been started anew.
    EXPECT_EQ(hero->Position().z, ActiveRoom::RoomData()->SpawnPoint().z);
    EXPECT_EQ(ActiveRoom::GetAliveEnemies().size(), 1u);
    EXPECT_EQ(LevelRewardSessionService::CollectedCoins(), 7);
}

TEST_F(LevelRunTest, TheDeadStayAndTheDepartedAreSafe) {
    Begin();
    hero->TakeDamage(1000);
    BeatEverybody();  // his last shots have done it
    RunFrames(2);
    hero->SetPosition(ActiveRoom::ExitPoints()[0]->Object().Position() + Vector3::Back * 1.5f);
    // Long enough for a living hero to change rooms, as the first test shows.
    PassTime(1.2);
    EXPECT_EQ(LevelController::CurrentRoomIndex(), 0);
    LevelController::ReviveCharacter();
    PassTime(0.1);
    // Takes away the protection that reviving gave him. Otherwise the blow after the change of
    // rooms would be harmless for the wrong reason.
    hero->SetInvulnerable(false);
    hero->SetPosition(ActiveRoom::ExitPoints()[0]->Object().Position() + Vector3::Back * 1.5f);
    // Stops as soon as the room changes, so the next blow falls while the protection of a new room
    // still lasts. It has ended 1.2 seconds later.
    PassTimeUntil([] { return LevelController::CurrentRoomIndex() == 1; }, 0.5);
    EXPECT_EQ(LevelController::CurrentRoomIndex(), 1) << "the gate has waited for him";
    EXPECT_FALSE(hero->TakeDamage(1000));
    PassTime(1.2);
    EXPECT_TRUE(hero->TakeDamage(10));
}

TEST_F(LevelRunTest, WhoeverStandsInTheExitLeavesAtOnceUnlessHeWouldLoseSomething) {
    // Waits at most this long, stops at once when the room changes, and tells whether it did.
    auto leaves = [](double seconds) {
        int room = LevelController::CurrentRoomIndex();
        PassTimeUntil([&] { return LevelController::CurrentRoomIndex() != room; }, seconds);
        return LevelController::CurrentRoomIndex() != room;
    };
    // The ring's middle lies one unit before the gate. At 2.45 from the middle he is still
    // outside, at 2.2 he is in.
    auto standInExit = [this](float fromItsMiddle = 0) {
        hero->SetPosition(ActiveRoom::ExitPoints()[0]->Object().Position() + Vector3::Back * (1 + fromItsMiddle));
    };
    // So short that any real waiting time at the exit would show.
    constexpr double NextStep = 0.06;
    Begin();
    BeatEverybody();
    standInExit(2.45f);
    EXPECT_FALSE(leaves(1)) << "only his shoulder is in the ring";
    standInExit(2.2f);
    EXPECT_TRUE(leaves(NextStep));
    PassTime(1);

    standInExit();
    // These two seconds fall into the fight and don't count. Afterwards he waits between 2 and 2.5
    // seconds, longer than in the first test, where he came to the exit when the fight was over.
    PassTime(2);
    BeatEverybody();
    EXPECT_FALSE(leaves(2)) << "there is a chest still to open";
    EXPECT_TRUE(leaves(0.5));
    LevelController::UnloadLevel();

    ShowStick();
    // Holds a key while it waits and lets go of it in either case, so that no key stays down for
    // the next step.
    auto leavesSteering = [&](Key key, double seconds) {
        InputDevices::Press(key);
        bool hasLeft = leaves(seconds);
        InputDevices::Release(key);
        return hasLeft;
    };
    Begin(1);
    BeatEverybody();
    standInExit();
    // Six times 0.3 makes 1.8 seconds near the exit, more than the 1.6 that steering into the gate
    // needs below. Sideways steps must not add up to a departure.
    for (Key aside : {Key::A, Key::D, Key::A, Key::D, Key::A, Key::D})
        ASSERT_FALSE(leavesSteering(aside, 0.3)) << "he only walks past";
    standInExit();
    // Halfway between the two he is near enough to both the chest and the exit.
    hero->SetPosition(Lerp(ActiveRoom::Chests()[0]->Object().Position(), hero->Position(), 0.5f));
    EXPECT_FALSE(leaves(1.8)) << "the chest beside him is opening";
    standInExit();
    EXPECT_FALSE(leavesSteering(Key::W, 1.3));
    // No frame passes between letting go and pressing again, so both calls are one push of 1.6
    // seconds towards the gate.
    EXPECT_TRUE(leavesSteering(Key::W, 0.3));
    PassTime(1);
    LevelController::UnloadLevel();

    Begin();
    standInExit();
    PassTime(1);
    Drop::SpawnDropItem(DropData::OfCurrency(CurrencyType::Diamonds, 1), {0, 0, 12}, false, &Drop::ThrowItem);
    BeatEverybody();
    ASSERT_FALSE(Drop::ActiveObjects().empty());
    const BaseDropBehavior& diamond = *Drop::ActiveObjects().front();
    // Waits for the landing first, so that the two seconds below are counted from a diamond on the
    // ground.
    PassTimeUntil([&] { return !diamond.IsFlying(); }, 5);
    ASSERT_FALSE(leaves(2)) << "it has only just fallen";
    hero->SetPosition(diamond.Object().Position());
    PassTime(1);
    EXPECT_EQ(LevelRewardSessionService::CollectedDiamonds(), 1);
    standInExit();
    // With the diamond collected there is nothing left to lose, and he goes without any wait.
    EXPECT_TRUE(leaves(NextStep));
    PassTime(1);
    LevelController::UnloadLevel();

    auto isTold = [] { return Scenes::Find("FloatTips") != nullptr; };
    // Once the diamond is left lying and once it is picked up after the warning.
    for (bool isFetched : {false, true}) {
        Begin();
        Drop::SpawnDropItem(DropData::OfCurrency(CurrencyType::Diamonds, 1), {0, 0, 12}, false, &Drop::ThrowItem);
        BeatEverybody();
        PassTime(3);
        InputDevices::Press(Key::D);
        // He must already be moving when he is put into the exit, or the first frame would find
        // him standing there.
        RunFrames(2);  // he comes running
        standInExit();
        EXPECT_FALSE(leavesSteering(Key::D, 0.3));
        EXPECT_FALSE(isTold()) << "he only walks past";
        standInExit();
        PassTime(1);
        EXPECT_TRUE(isTold()) << "diamonds don't come along";
        // Picking it up ends the wait at once. Otherwise he stays for more than two seconds in
        // all, one until the check for the warning and one after it, and leaves within 0.4 more.
        if (isFetched) Drop::ActiveObjects().front()->Pick();
        else EXPECT_FALSE(leaves(1)) << "he has to read it first";
        EXPECT_TRUE(leaves(isFetched ? NextStep : 0.4));
        PassTime(0.4);
        EXPECT_FALSE(isTold()) << "it isn't about the next room";
        PassTime(1);
        LevelController::UnloadLevel();
    }

    Save().WorldIndex = 5;
    Save().LevelIndex = 1;
    Begin(2);
    BeatEverybody();
    standInExit();
    hero->SetPosition(Lerp(ActiveRoom::Chests()[0]->Object().Position(), hero->Position(), 0.5f));
    // Same place between chest and exit as before, where an ordinary chest held him for these 1.8
    // seconds. This one must not, and as it is the last room, the level ends.
    PassTime(1.8);
    EXPECT_FALSE(LevelController::IsGameplayActive()) << "only an advertisement opens this chest";
}

// The bench lies exactly before the gate.
TEST_F(LevelRunTest, CoverStopsTheHeroOnlyInAFight) {
    ShowStick();
    Save().LevelIndex = 3;
    Begin(2);
    // Starts from a given place, holds the key, and lets two frames pass after the release before
    // it reads where he has come to.
    auto push = [this](Vector3 from, Key key, double seconds) {
        hero->SetPosition(from);
        InputDevices::Press(key);
        PassTime(seconds);
        InputDevices::Release(key);
        RunFrames(2);
        return hero->Position();
    };
    // In the fight the bench stops him before z 14. Afterwards he gets past 15 in less time, and
    // also back through it from the other side.
    EXPECT_LT(push({0.1f, 0, 12}, Key::W, 1.5).z, 14);
    BeatEverybody();
    RunFrames(2);
    EXPECT_GT(push({0.1f, 0, 12}, Key::W, 1.1).z, 15);
    EXPECT_LT(push({0.1f, 0, 16}, Key::S, 1.5).z, 13);

    // Something beside the exit doesn't lead him into it.
    SceneObject& crate = SceneObject::Create("crate", Scenes::Find("[LEVEL]"));
    crate.SetLayer(Layers::Number("Obstacle"));
    crate.AddComponent<BoxCollider>().SetBox({3.6f, 0.5f, 18.5f}, {2.4f, 1, 0.8f});
    // The mesh was made before the crate was there, so it has to be made again to take it in.
    NavMeshController::RecalculateNavMesh({});
    // He pushes straight ahead from x 3.3 and must not slide round the crate towards the gate.
    EXPECT_GT(push({3.3f, 0, 16.8f}, Key::W, 2).x, 3);
}

TEST_F(LevelRunTest, WhoeverLeavesAnOpenedChestHasItsCoins) {
    Begin(1);
    BeatEverybody();
    const AbstractChestBehavior& chest = *ActiveRoom::Chests()[0];
    hero->SetPosition(chest.Object().Position() + Vector3::Back);
    // Stops in the moment of opening, so that he leaves before there is time to collect anything.
    PassTimeUntil([&] { return chest.IsOpened(); }, 4);
    ASSERT_TRUE(chest.IsOpened());
    LevelController::OnPlayerExitLevel();
    int coins = LevelController::CurrentLevelData()->GetCoinsReward();
    // Looks at what he owns and not at what the session has collected: the coins must have been
    // paid out by leaving.
    EXPECT_EQ(CurrencyController::Get(CurrencyType::Coins), LevelController::SplitIntEqually(coins, 3)[1] + coins / 3);
}

TEST_F(LevelRunTest, TheHandThatTeachesTheStickLeavesForKeysToo) {
    SceneObject& page = ShowStick();
    SceneObject& hand = SceneObject::Create("Hand", &page);
    auto& group = hand.AddComponent<CanvasGroup>();
    hand.AddComponent<LoopTipsNewbieLevelVisibility>();
    Begin();
    PassTime(0.1);
    EXPECT_EQ(group.Alpha(), 1);
    InputDevices::Press(Key::W);
    // Within 0.8 seconds of steering by key the hand has faded, though the stick itself wasn't
    // touched.
    PassTime(0.8);
    EXPECT_EQ(group.Alpha(), 0);
    InputDevices::Release(Key::W);
    PassTime(4);
    EXPECT_EQ(group.Alpha(), 0);
    // With the game's time stopped only real time can bring the hand back. Four seconds without a
    // key weren't enough, fourteen are.
    Time::SetScale(0);
    PassTime(10);
    EXPECT_EQ(group.Alpha(), 1) << "it counts real time";
    // The scale is shared by the whole program and would stop the time in later tests.
    Time::SetScale(1);
}

// Leaving in the middle must not count in another level.
TEST_F(LevelRunTest, TheFirstLessonComesUntilTheHeroHasLeftTheRoom) {
    // Asks the save again on each call, so it sees what has changed in between.
    auto isLearned = [] { return SaveController::GetSaveObject<TutorialBaseSave>("TUTORIAL:FirstLevel").isFinished; };
    Begin();
    DynamicDifficultyService::OnLevelFailed();
    EXPECT_TRUE(DynamicDifficultySave::Get().Entries.empty()) << "a lesson stays as hard as it is";
    BeatEverybody();
    LevelController::UnloadLevel();
    // Raised by itself, as if the hero left a room of some other level. The lesson that was broken
    // off must no longer be listening.
    LevelController::OnPlayerExitLevelEvent.Raise();
    EXPECT_FALSE(isLearned());

    // The lesson starts afresh, and this time leaving through the open exit completes it.
    Begin();
    BeatEverybody();
    EXPECT_TRUE(ActiveRoom::ExitPoints()[0]->IsExitActivated());
    LevelController::OnPlayerExitLevel();
    EXPECT_TRUE(isLearned());
}

}

}

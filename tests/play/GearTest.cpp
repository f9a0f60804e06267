/*
 * Plays the game through a simulated player and checks what becomes of guns and clothing that are
 * put on, moved, raised, saved, taken off or left without room. The fixture owns one GamePlayer
 * over its own data folder. Taps and drags go through that player, while stock is handed out and
 * results are read in the game's static controllers, so both sides work on the same running game.
 * Raise expects the gear page to be open, and Lose belongs in a running level.
 */
#include "engine/core/Random.h"
#include "game/interface/framework/UIBtnsConfirmTips.h"
#include "game/pages/equipment/UIInventoryMain.h"
#include "game/pages/equipment/details/ItemDetailsInfoWindow.h"
#include "game/pages/hud/UIGame.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/pages/results/UIComplete.h"
#include "game/pages/results/UIFailPanel.h"
#include "game/rules/campaign/LevelRewardSessionService.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/rules/weapons/FightValueHelper.h"
#include "game/services/SaveController.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/level/ActiveRoom.h"
#include "game/world/level/LevelController.h"
#include "game/world/weapons/WeaponsController.h"
#include "tests/TestData.h"
#include "tests/play/GamePlayer.h"
#include "tests/play/Kit.h"

namespace Tolvane {

using namespace Engine;

// Somebody who owns a new gun and room for a few more things.
class Gear : public testing::Test {
protected:
    static constexpr int Shotgun = 20020301;

    // The folder goes before the game starts, so no save of an earlier run is loaded. Start by
    // itself leaves the folder alone, which lets a test restart the game on its own save.
    void SetUp() override {
        std::filesystem::remove_all(TestData("gear"));
        Start();
    }
    void Start() {
        player.reset();
        player.emplace(TestData("gear"), 1080, 1920);
        ASSERT_TRUE(player->WaitForLobby());
        player->Wait(0.5f);
    }
    void OpenGear() {
        EXPECT_TRUE(player->Tap("Equip"));
        player->Wait(1);
        EXPECT_TRUE(UIController::IsDisplayed<UIInventoryMain>());
    }
    static InventoryFlowModel& Backpack() { return InventoryFlowRuntime::Model(); }
    static UIInventoryMain& Page() { return *UIController::GetPage<UIInventoryMain>(); }
    // An empty slot gives 0, so results compare directly with instance ids. Slots count from 0 but
    // the places on the page from 1: slot 3 is "Weapon04".
    static std::int64_t OnBar(int slot) {
        const WeaponData* weapon = WeaponsController::GetWeaponDataAtHudSlot(slot);
        return weapon ? weapon->InstanceId() : 0;
    }
    // The gun has to be the backpack's own item, not a copy: its materials are asked for anew in
    // each round, after the tap before has changed its level.
    void Raise(const char* place, const ItemData& gun, int levels) {
        EXPECT_TRUE(player->Tap(place));
        player->Wait(0.5f);
        EXPECT_TRUE(player->Tap("btnDetails"));
        for (int i = 0; i < levels; ++i) {
            for (const NeedItemEntry& need : FightValueHelper::GetLevelUpMaterials(gun))
                Backpack().AddItem(need.ItemId, need.Count, 1);
            player->Wait(0.5f);
            EXPECT_TRUE(player->Tap("levelUpButton"));
        }
        player->Wait(0.5f);
        EXPECT_TRUE(player->Tap("closeButton"));
    }
    // Starts a level, fells the first enemy in it and leaves.
    int HitsForAnEnemy() {
        LevelSave::Get().LevelIndex = 1;  // the first one is a lesson
        EXPECT_TRUE(player->StartLevel());
        player->Wait(1);
        // Every shot as good as the others: no lucky ones.
        Random::SetSource([] { return 0.5; });
        const BaseEnemyBehavior& enemy = *ActiveRoom::GetAliveEnemies().front();
        float health = enemy.CurrentHealth();
        int hits = 0;
        // This condition does work each time it is asked: it heals the hero, so that he outlasts
        // the fight, and counts a hit if health fell since the last time. Health read as 30, 20,
        // 20, 0 makes two hits; two shots between two readings would count as one.
        auto isFelled = [&] {
            CharacterBehaviour& hero = *CharacterBehaviour::GetBehaviour();
            hero.Heal(static_cast<int>(hero.MaxHealth()));
            hits += enemy.CurrentHealth() < health;
            health = enemy.CurrentHealth();
            return health <= 0;
        };
        CharacterBehaviour::GetBehaviour()->SetPosition(enemy.Object().Position() + Vector3{0, 0, -3});
        player->Steer({0, -1});  // guns wait for the first step
        player->Wait(0.1f);
        // Letting go of the stick keeps the hero near the enemy; otherwise he would walk on for
        // the whole fight.
        player->Steer({});
        EXPECT_TRUE(player->WaitUntil(isFelled, 30));
        // The source is shared by the whole game, so the fixed 0.5 must not outlive the count.
        Random::SetSource(nullptr);
        EXPECT_TRUE(player->LeaveLevel());
        player->Wait(1);
        return hits;
    }
    // Swaps the pages by hand instead of letting the hero fall, so the defeat doesn't depend on a
    // fight.
    void Lose() {
        UIController::HidePage<UIGame>();
        UIController::ShowPage<UIFailPanel>();
        player->Wait(5);
    }

    std::optional<GamePlayer> player;
};

TEST_F(Gear, ANewGunIsPutOnMovedRaisedAndStillThereTomorrow) {
    // Ids are kept rather than pointers, because Start replaces the game and the same ids must
    // turn up in the loaded save. The first gun's id is read before the shotgun comes in.
    std::int64_t first = OnBar(0), shotgun = Backpack().AddItem(Shotgun, 1, 1).front()->InstanceId;
    OpenGear();
    // This check is fatal because the next line dereferences the slot of the new weapon.
    ASSERT_EQ(Page().GetFirstNewWeaponInstanceId(), shotgun);
    player->Press(*Page().FindNewWeaponSlotRect());
    player->Wait(0.5f);
    EXPECT_TRUE(player->Tap("putOnbtn"));
    player->Wait(1.5f);
    EXPECT_EQ(OnBar(1), shotgun);
    EXPECT_FALSE(Page().FindEquipmentSlotRectByInstanceId(shotgun)) << "it lies on the bar, not in the list";

    EXPECT_TRUE(player->Drag("Weapon02", "Weapon01"));
    EXPECT_EQ(OnBar(0), shotgun);
    EXPECT_EQ(OnBar(1), first);
    EXPECT_TRUE(player->Drag("Weapon01", "Weapon04"));
    EXPECT_EQ(OnBar(0), 0);
    EXPECT_EQ(OnBar(3), shotgun) << "an empty place takes it too";
    EXPECT_TRUE(player->Drag("Weapon04", "Weapon04"));
    EXPECT_EQ(OnBar(3), shotgun) << "a slip of the finger takes nothing off";

    Raise("Weapon04", *Backpack().GetItemData(shotgun), 1);

    // Start reads this save back. The shotgun came at level 1 and was raised once, hence the 2
    // below.
    SaveController::Save(true, false);
    Start();
    EXPECT_EQ(OnBar(3), shotgun);
    EXPECT_EQ(Backpack().GetItemData(shotgun)->Level, 2);
    EXPECT_EQ(OnBar(1), first);
    OpenGear();
    // The order matters: once the shotgun is off, the gun in slot 1 is the last one he carries,
    // and that is why the next drag must change nothing.
    EXPECT_TRUE(player->Drag("Weapon04", "Hero"));
    EXPECT_EQ(OnBar(3), 0);
    EXPECT_TRUE(Page().FindEquipmentSlotRectByInstanceId(shotgun));
    EXPECT_TRUE(player->Drag("Weapon02", "Hero"));
    EXPECT_EQ(OnBar(1), first) << "nobody goes out unarmed";
}

TEST_F(Gear, ATapThatSlipsOnWhatSheWearsIsATap) {
    constexpr int Coat = 50020101;
    EquipmentWearSlots::TryEquip(1, Backpack().AddItem(Coat, 1, 1).front()->InstanceId);
    OpenGear();
    for (const char* place : {"Weapon01", "Equip02"}) {
        Vector3 middle = RectTransform::Of(*Page().Object().FindDeep(place))->WorldCenter();
        // The finger moves 30 along both axes before it lifts, and removebtn must still come up as
        // after a plain tap.
        player->Flick({middle.x, middle.y}, {30, -30});
        player->Wait(0.5f);
        EXPECT_TRUE(player->Tap("removebtn")) << place;
        player->Wait(0.5f);
    }
    // Slot 1 is the coat's, shown as "Equip02". For the gun the test asks no more than that
    // removebtn can be tapped.
    EXPECT_TRUE(EquipmentWearSlots::IsSlotEmpty(1));
}

TEST_F(Gear, WhoeverHasAFullBackpackBuysRoomAndPlaysOn) {
    Kit::FillBackpack();
    player->Tap("StarBtn");
    player->Wait(0.5f);
    EXPECT_FALSE(LevelController::IsGameplayActive());
    // This press lands on the window and leaves it open; the one at 1700 lands beside it and
    // closes it without leading to the gear page.
    player->Press(Vector2{540, 900});
    EXPECT_TRUE(UIController::IsDisplayed<UIBtnsConfirmTips>());
    player->Press(Vector2{540, 1700});
    EXPECT_FALSE(UIController::IsDisplayed<UIBtnsConfirmTips>()) << "a tap beside it is no answer";
    player->Wait(0.5f);
    player->Tap("StarBtn");
    player->Wait(0.5f);
    EXPECT_TRUE(player->Tap("OK"));
    player->Wait(1);
    ASSERT_TRUE(UIController::IsDisplayed<UIInventoryMain>());
    auto count = [](const char* name) { return Page().Object().FindDeep(name)->GetComponent<Label>()->Text(); };
    EXPECT_EQ(count("txtCapacity"), "30/30") << "with the weapons that Maple carries";

    EXPECT_EQ(count("addTipsCountText"), "30/31") << "room is on sale already";
    Page().SetActiveTab(InventoryTab::Resources);
    EXPECT_FALSE(player->Tap("btnAddConfirm")) << "items need none";
    Page().SetActiveTab(InventoryTab::Weapons);
    player->Wait(0.5f);
    EXPECT_TRUE(player->Tap("btnBackpack"));
    EXPECT_TRUE(player->Tap("btnAddConfirm"));
    EXPECT_EQ(Backpack().GetSlotCapacity(InventoryTab::Weapons), 30) << "nothing is free";
    CurrencyController::Add(CurrencyType::Diamonds, 15);
    // The offer stood at 31. After this tap the purchase ends at 32 and uses up all 15 diamonds.
    EXPECT_TRUE(player->Tap("btnAddIcon"));
    EXPECT_TRUE(player->Tap("btnAddConfirm"));
    EXPECT_EQ(Backpack().GetSlotCapacity(InventoryTab::Weapons), 32);
    EXPECT_EQ(CurrencyController::Get(CurrencyType::Diamonds), 0);
    EXPECT_TRUE(player->Tap("btnClose"));
    player->Tap("MainBtn");
    player->Wait(1);
    EXPECT_TRUE(player->StartLevel());
}

TEST_F(Gear, ARaisedGunNeedsFewerHits) {
    // Both counts come from the same level with the same fixed random source, so they can be
    // compared. Seven levels lie between them because a small gain can vanish in whole hits:
    // against 100 health, shots of 30 and of 33 both need four.
    int before = HitsForAnEnemy();
    OpenGear();
    Raise("Weapon01", *Backpack().GetItemData(OnBar(0)), 7);
    player->Tap("MainBtn");
    player->Wait(1);
    EXPECT_LT(HitsForAnEnemy(), before);
}

TEST_F(Gear, AfterADefeatTheWayLeadsToTheGunThatIsRaisedMost) {
    Kit::Carry("Weapon_Shotgun_001", 3, 1);
    Kit::Carry("Weapon_SMG_003", 3, 2, 5);
    // All three guns get their materials, so a lack of them can't decide which one the game picks.
    for (int slot : {0, 1, 2})
        for (const NeedItemEntry& need : FightValueHelper::GetLevelUpMaterials(*Backpack().GetItemData(OnBar(slot))))
            Backpack().AddItem(need.ItemId, need.Count, 1);
    LevelSave::Get().LevelIndex = 1;
    EXPECT_TRUE(player->StartLevel());
    LevelRewardSessionService::RegisterCollectedCoins(70);
    // Read after the 70 were registered but before the defeat. They must not be in the balance
    // yet, and have to arrive by the time the details window is open.
    int coins = CurrencyController::Get(CurrencyType::Coins);
    Lose();
    const SceneObject& failure = UIController::GetPage<UIFailPanel>()->Object();
    EXPECT_TRUE(failure.FindDeep("UpgradeWeapons")->FindChild("tip")->IsActive());
    EXPECT_FALSE(failure.FindDeep("MakeWeapons")->FindChild("tip")->IsActive()) << "there is nothing to make it of";
    EXPECT_TRUE(player->Tap("UpgradeWeapons"));
    EXPECT_TRUE(player->WaitUntil([] { return UIController::IsDisplayed<ItemDetailsInfoWindow>(); }, 10));
    const SceneObject& details = UIController::GetPage<ItemDetailsInfoWindow>()->Object();
    EXPECT_EQ(details.FindDeep("weaponNameText")->GetComponent<Label>()->Text(),
              LanguageTable::Get("weapon_Weapon_Shotgun_001"));
    EXPECT_EQ(CurrencyController::Get(CurrencyType::Coins), coins + 70);
    player->Wait(1);
    player->Tap("closeButton");
    player->Wait(0.5f);
    EXPECT_TRUE(player->Tap("btnBackpack")) << "the Gear tab lies below";
}

TEST_F(Gear, AParcelThatFindsNoRoomAfterAVictoryLeadsThereToo) {
    LevelSave::Get().LevelIndex = 1;
    EXPECT_TRUE(player->StartLevel());
    // Filled after the start, since a full backpack keeps a level from starting.
    Kit::FillBackpack();
    UIController::HidePage<UIGame>();
    UIController::GetPage<UIComplete>()->SetData({.droppedChestItemId = 70010201});
    UIController::ShowPage<UIComplete>();
    player->Wait(4);
    EXPECT_TRUE(player->Tap("NewOpen"));
    player->Wait(0.5f);
    EXPECT_TRUE(player->Tap("OK"));
    EXPECT_TRUE(player->WaitUntil([] { return UIController::IsDisplayed<UIInventoryMain>(); }, 10));
    // The lobby must be there as well, which shows that the level was left and the gear page
    // wasn't just opened over it.
    EXPECT_TRUE(UIController::IsDisplayed<UIMainMenu>());
}

}

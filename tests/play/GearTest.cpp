#include "game/interface/framework/UIBtnsConfirmTips.h"
#include "game/pages/equipment/UIInventoryMain.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/weapons/FightValueHelper.h"
#include "game/services/SaveController.h"
#include "game/world/level/LevelController.h"
#include "tests/TestData.h"
#include "tests/play/GamePlayer.h"

namespace Tolvane {

using namespace Engine;

// Somebody who owns a new gun and room for a few more things.
class Gear : public testing::Test {
protected:
    static constexpr int Shotgun = 20020301;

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
    static std::int64_t OnBar(int slot) {
        const WeaponData* weapon = WeaponsController::GetWeaponDataAtHudSlot(slot);
        return weapon ? weapon->InstanceId() : 0;
    }

    std::optional<GamePlayer> player;
};

TEST_F(Gear, ANewGunIsPutOnMovedRaisedAndStillThereTomorrow) {
    std::int64_t first = OnBar(0), shotgun = Backpack().AddItem(Shotgun, 1, 1).front()->InstanceId;
    OpenGear();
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

    for (const NeedItemEntry& need : FightValueHelper::GetLevelUpMaterials(*Backpack().GetItemData(shotgun)))
        Backpack().AddItem(need.ItemId, need.Count, 1);
    EXPECT_TRUE(player->Tap("Weapon04"));
    player->Wait(0.5f);
    EXPECT_TRUE(player->Tap("btnDetails"));
    player->Wait(0.5f);
    EXPECT_TRUE(player->Tap("levelUpButton"));
    player->Wait(0.5f);
    EXPECT_TRUE(player->Tap("closeButton"));

    SaveController::Save(true, false);
    Start();
    EXPECT_EQ(OnBar(3), shotgun);
    EXPECT_EQ(Backpack().GetItemData(shotgun)->Level, 2);
    EXPECT_EQ(OnBar(1), first);
    OpenGear();
    EXPECT_TRUE(player->Drag("Weapon04", "Hero"));
    EXPECT_EQ(OnBar(3), 0);
    EXPECT_TRUE(Page().FindEquipmentSlotRectByInstanceId(shotgun));
    EXPECT_TRUE(player->Drag("Weapon02", "Hero"));
    EXPECT_EQ(OnBar(1), first) << "nobody goes out unarmed";
}

TEST_F(Gear, WhoeverHasAFullBackpackBuysRoomAndPlaysOn) {
    while (Backpack().GetUsedSlotCount(InventoryTab::Weapons) < Backpack().GetSlotCapacity(InventoryTab::Weapons))
        Backpack().AddItem(Shotgun, 1, 1);
    player->Tap("StarBtn");
    player->Wait(0.5f);
    EXPECT_FALSE(LevelController::IsGameplayActive());
    EXPECT_TRUE(player->Tap("OK"));
    player->Wait(1);
    ASSERT_TRUE(UIController::IsDisplayed<UIInventoryMain>());

    EXPECT_TRUE(player->Tap("btnBackpack"));
    EXPECT_TRUE(player->Tap("btnAddConfirm"));
    EXPECT_EQ(Backpack().GetSlotCapacity(InventoryTab::Weapons), 30) << "nothing is free";
    CurrencyController::Add(CurrencyType::Diamonds, 15);
    EXPECT_TRUE(player->Tap("btnAddIcon"));
    EXPECT_TRUE(player->Tap("btnAddConfirm"));
    EXPECT_EQ(Backpack().GetSlotCapacity(InventoryTab::Weapons), 32);
    EXPECT_EQ(CurrencyController::Get(CurrencyType::Diamonds), 0);
    EXPECT_TRUE(player->Tap("btnClose"));
    player->Tap("MainBtn");
    player->Wait(1);
    EXPECT_TRUE(player->StartLevel());
}

}

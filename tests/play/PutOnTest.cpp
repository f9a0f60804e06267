/*
 * Tests the equipment page by pressing what a player would press, then comparing what the page
 * shows with what the game's rules hold. The fixture starts a game from an empty folder, fills the
 * weapon bar, adds unworn items and opens the page, so that a test begins with the weapons in
 * view. Many steps depend on time: the waits let tips open and a chosen item fly to its slot, and
 * some checks or pictures fall in the middle of that. Slots are counted from 0 in the rules but
 * from 1 in the names of the controls, so Weapon03 is slot 2.
 */
#include "game/interface/framework/RedDotManager.h"
#include "game/interface/framework/UIController.h"
#include "game/pages/equipment/UIInventoryMain.h"
#include "game/pages/equipment/UIPowerChangeTips.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/weapons/FightValueHelper.h"
#include "game/world/weapons/WeaponsController.h"
#include "tests/TestData.h"
#include "tests/play/GamePlayer.h"

namespace Tolvane {

using namespace Engine;

// On the equipment page, with a full weapon bar, a new minigun, and a coat to wear.
class PutOn : public testing::Test {
protected:
    static constexpr int Minigun = 20040301, Coat = 50010301;

    void SetUp() override {
        // Whatever an earlier run saved must be gone before the game is created, or its weapons
        // and items would show up in this test.
        std::filesystem::remove_all(TestData("put-on"));
        player.emplace(TestData("put-on"), 1080, 1920);
        ASSERT_TRUE(player->WaitForLobby());
        player->Wait(0.5f);
        int slot = 0;
        // The order sets the slots: pistol 0, shotgun 1, SMG 2, sniper 3. The tests count on it,
        // above all on the SMG in slot 2.
        for (const char* id : {"Weapon_Pistol_001", "Weapon_Shotgun_001", "Weapon_SMG_002", "Weapon_Sniper_001"}) {
            WeaponData* weapon = WeaponsController::GetWeapon(id);
            // OnBar tells weapons apart by the id of their inventory item, so a weapon gets one
            // before it goes on the bar.
            WeaponsController::EnsureWeaponHasInventoryInstance(weapon);
            WeaponsController::SetHudSlotWeaponIndex(slot++, WeaponsController::GetWeaponIndex(weapon));
        }
        // The items belong to the inventory, and the tests rely on these pointers staying valid
        // while more items are added.
        minigun = InventoryFlowRuntime::Model().AddItem(Minigun, 1, 8).front();
        coat = InventoryFlowRuntime::Model().AddItem(Coat, 1, 5).front();
        spareSmg = InventoryFlowRuntime::Model().AddItem(20050201, 1, 3).front();
        for (int item : {20010301, 20060301, 20030201}) InventoryFlowRuntime::Model().AddItem(item, 1, 3);
        EXPECT_TRUE(player->Tap("Equip"));
        player->Wait(1);
    }
    static UIInventoryMain& Page() { return *UIController::GetPage<UIInventoryMain>(); }
    // Gives 0 for an empty slot, so a comparison with an item's id then fails instead of crashing.
    static std::int64_t OnBar(int slot) {
        const WeaponData* weapon = WeaponsController::GetWeaponDataAtHudSlot(slot);
        return weapon ? weapon->InstanceId() : 0;
    }
    // Finds the card by instance id, since two items may be of the same kind. The card must be on
    // the tab now shown. A failed assertion leaves only this helper, and the test goes on.
    void PressCardOf(const ItemData& item) {
        const RectTransform* cell = Page().FindEquipmentSlotRectByInstanceId(item.InstanceId);
        ASSERT_TRUE(cell);
        player->Press(*cell);
        player->Wait(0.4f);
    }
    // The object has to exist even while hidden, because the result of the search is dereferenced.
    // A control that is absent altogether cannot be asked about here.
    bool IsShown(const char* name) const { return Page().Object().FindDeep(name)->IsActive(); }

    // Optional because the game may be created only after SetUp has emptied its folder.
    std::optional<GamePlayer> player;
    ItemData *minigun = nullptr, *spareSmg = nullptr, *coat = nullptr;
};

// Goes through the question twice: first it is called off by a press beside the slots, then
// answered with a slot.
TEST_F(PutOn, AFullBarAsksWhichWeaponGivesWay) {
    PressCardOf(*minigun);
    player->Picture("put-on-tips");
    EXPECT_TRUE(player->Tap("putOnbtn"));
    player->Wait(0.6f);
    player->Picture("put-on-choose");
    EXPECT_FALSE(IsShown("clickTips"));
    // Whether this tap is accepted goes unchecked, because the tab is covered. What counts is that
    // the question closes while the tab stays the same.
    player->Tap("Items");
    player->Wait(0.3f);
    EXPECT_TRUE(Page().IsCurrentTab(InventoryTab::Weapons)) << "the tabs lie behind the question";
    EXPECT_FALSE(IsShown("SelectSlotToEQuipText")) << "a press beside the slots is the way back";
    PressCardOf(*minigun);
    EXPECT_TRUE(player->Tap("putOnbtn"));
    player->Wait(0.6f);
    EXPECT_TRUE(player->Tap("Weapon03"));
    // A quarter of a second catches the weapon in flight. The bar is compared after another 0.9
    // seconds, when it must have landed.
    player->Wait(0.25f);
    player->Picture("put-on-flying");
    player->Wait(0.9f);
    player->Picture("put-on-power");
    EXPECT_EQ(OnBar(2), minigun->InstanceId);
    EXPECT_FALSE(minigun->IsNew());
    EXPECT_FALSE(IsShown("SelectSlotToEQuipText"));
    player->Wait(1.5f);
    player->Picture("put-on-done");
}

// Leaves 0.2 seconds after the slot was chosen, while the weapon is still flying, and expects the
// old weapon to keep its slot.
TEST_F(PutOn, WhoLeavesThePageHasPutOnNothing) {
    std::int64_t before = OnBar(2);
    ItemData& found = *InventoryFlowRuntime::Model().GetItemData(before);  // it went to the bar by itself
    found.Attributes.Set(AttrKeys::New, 1);
    // Setting the attribute above changes the item behind the model's back, so the model has to be
    // told before the page can take the mark into account.
    InventoryFlowRuntime::Model().NotifyItemsChangedAfterInPlaceEdit();
    PressCardOf(*minigun);
    EXPECT_TRUE(player->Tap("putOnbtn"));
    player->Wait(0.6f);
    EXPECT_TRUE(player->Tap("Weapon03"));
    player->Wait(0.2f);
    player->Tap("MainBtn");
    player->Wait(1.5f);
    EXPECT_EQ(OnBar(2), before);
    EXPECT_FALSE(found.IsNew()) << "the player has seen it";
    EXPECT_TRUE(player->Tap("Equip"));
    player->Wait(1);
    // An interrupted flight must leave no trace: the slot shows its weapon again, the flying copy
    // is gone, and the minigun can still be put on.
    EXPECT_TRUE(Page().Object().FindDeep("Weapon03")->FindChild("Equip")->IsActive());
    EXPECT_EQ(Page().Object().FindDeep("[PutOnWearFlyClone]"), nullptr);
    PressCardOf(*minigun);
    EXPECT_TRUE(IsShown("putOnbtn"));
}

TEST_F(PutOn, TheTipsTellBeforehandWhatItIsWorth) {
    // Reads the promised change from the tips, puts the item on, and compares it with the real
    // change in power. The sign is always written, so a gain of 250 must read +250 and a loss of
    // 30 must read -30.
    auto putsOnAsPromised = [this](const ItemData& item) {
        PressCardOf(item);
        std::string promise =
            Page().Object().FindDeep("tipsPower")->GetComponentInChildren<Label>(Include::Inactive)->Text();
        std::int64_t before = FightValueHelper::CalcCurrentPlayerFightPowerLong();
        EXPECT_TRUE(player->Tap("putOnbtn"));
        player->Wait(2.5f);
        EXPECT_EQ(fmt::format("{:+}", FightValueHelper::CalcCurrentPlayerFightPowerLong() - before), promise);
    };
    // Has to be fetched before the first swap, while the former SMG is still in slot 2. Putting on
    // the spare and then the former one tests the promise in both directions, and no slot has to
    // be chosen for either.
    ItemData* former = InventoryFlowRuntime::Model().GetItemData(OnBar(2));
    putsOnAsPromised(*spareSmg);
    putsOnAsPromised(*former);
    EXPECT_EQ(OnBar(2), former->InstanceId);
    EXPECT_TRUE(player->Tap("Empty01")) << "leads to what belongs there";
    player->Wait(0.5f);
    putsOnAsPromised(*coat);
    player->Tap("Weapons");
    player->Wait(0.5f);
    PressCardOf(*minigun);
    EXPECT_FALSE(IsShown("tipsPower")) << "that depends on what gives way";
}

// Follows the coat on and off again. Worn slot 0 is the control Equip01.
TEST_F(PutOn, GearGoesWhereItFitsAndComesOffAgain) {
    player->Tap("Equipment");
    player->Wait(0.5f);
    PressCardOf(*coat);
    EXPECT_TRUE(player->Tap("putOnbtn"));
    player->Wait(1);
    EXPECT_EQ(EquipmentWearSlots::GetEquippedInstanceId(0), coat->InstanceId);
    player->Wait(1.5f);
    EXPECT_TRUE(player->Tap("Equip01"));
    player->Wait(0.4f);
    player->Picture("put-on-remove");
    EXPECT_TRUE(player->Tap("removebtn"));
    player->Wait(0.3f);
    EXPECT_TRUE(EquipmentWearSlots::IsSlotEmpty(0));
    EXPECT_FALSE(IsShown("clickTips"));
}

TEST_F(PutOn, TheMarkForAnUpgradeGoesWithItsWeapon) {
    // Collects the slots that carry a red dot, in rising order, so the result can be compared with
    // a plain list.
    auto marked = [] {
        std::vector<int> slots;
        for (int slot = 0; slot < WeaponHudSlotsSave::DefaultHudSlotCount; ++slot)
            if (RedDotManager::GetRedDotCount(RedDotPath::WithNumber(RedDotPath::EquipSlot, slot)) > 0)
                slots.push_back(slot);
        return slots;
    };
    constexpr int PistolAndSmgParts = 30000101;
    // The parts serve the pistol in slot 0 and the SMG in slot 2, so exactly these two become
    // marked.
    InventoryFlowRuntime::Model().AddItem(PistolAndSmgParts, 100, 1);
    EXPECT_EQ(marked(), (std::vector{0, 2}));
    // Dragging swaps the first two weapons: the pistol takes its mark along to slot 1, and slot 0,
    // now with the shotgun, has none.
    EXPECT_TRUE(player->Drag("Weapon01", "Weapon02"));
    EXPECT_EQ(marked(), (std::vector{1, 2}));
    EXPECT_TRUE(player->Tap("Weapon03"));
    player->Wait(0.4f);
    EXPECT_TRUE(player->Tap("removebtn"));
    EXPECT_EQ(marked(), (std::vector{1}));
}

TEST_F(PutOn, MapleTurnsUnderTheFinger) {
    const SceneObject& hero = *Page().Object().FindDeep("heroRoot");
    // Equip03 matters only as the place where the drag ends.
    EXPECT_TRUE(player->Drag("heroRoot", "Equip03"));
    EXPECT_GT(Angle(hero.Forward(), Vector3::Forward), 45);
    player->Picture("put-on-turned");
}

TEST_F(PutOn, ChangesOfPowerAreCountedThroughAndGoByThemselves) {
    auto isSeen = [] { return UIController::IsDisplayed<UIPowerChangeTips>(); };
    auto text = [] {
        return UIController::GetPage<UIPowerChangeTips>()->Object().FindDeep("txtDes")->GetComponent<Label>()->Text();
    };
    // Equal values are no change, so nothing may appear.
    UIPowerChangeTips::Show(500, 500);
    EXPECT_FALSE(isSeen());
    UIPowerChangeTips::Show(1250, 1000);
    EXPECT_NE(text().find("<color=#FF4D4F>-250<"), std::string::npos) << text();
    player->Wait(0.6f);
    EXPECT_NE(text().find(" 1000 "), std::string::npos) << text();
    // This is 2^24 + 3. A float holds whole numbers exactly only up to 2^24, and would turn this
    // one into 16777220. The expected gain is 16777219 - 1000 = 16776219.
    constexpr std::int64_t MoreThanAFloatCanTell = 16'777'219;
    UIPowerChangeTips::Show(1000, MoreThanAFloatCanTell);
    // By now two seconds have passed since the first change was shown. That the tips are still
    // there means the second call restarted their time.
    player->Wait(1.4f);
    EXPECT_NE(text().find(" 16777219 <color=#33CC66>+16776219<"), std::string::npos) << text();
    EXPECT_TRUE(isSeen()) << "it began anew";
    EXPECT_TRUE(player->Tap("Items"));
    EXPECT_TRUE(Page().IsCurrentTab(InventoryTab::Resources)) << "presses go through it";
    player->Wait(0.4f);
    EXPECT_FALSE(isSeen());
    EXPECT_TRUE(player->Tap("Weapons"));
    UIPowerChangeTips::Show(1000, 1200);
    // The helper waits just 0.4 seconds, and the tips were seen above to last at least 1.4, so it
    // is the press that removes them here.
    PressCardOf(*minigun);
    EXPECT_FALSE(isSeen()) << "it would lie over the name of the next gun";
}

TEST_F(PutOn, TipsCloseWhereverElseOnePresses) {
    PressCardOf(*minigun);
    // A press on the tips themselves must leave them open. After that a tap elsewhere and a drag
    // that begins elsewhere each have to close them.
    player->Press("tipsName", 0);
    EXPECT_TRUE(IsShown("clickTips"));
    player->Tap("PowerText");
    EXPECT_FALSE(IsShown("clickTips"));
    player->Wait(0.5f);
    PressCardOf(*minigun);
    player->Drag("Weapon01", "PowerText");
    EXPECT_FALSE(IsShown("clickTips"));
}

}

/*
 * Takes pictures of the Gear page in the states a player brings it to, once for each screen of a
 * shared list. The fixture starts a new game at the height of that screen; the tests then give
 * items straight to the inventory's model and move through the page by taps. The checks cover
 * whether buttons are found and pictures saved, while the looks are left to the eye. Waits before
 * the pictures let movements finish, except where the movement itself is wanted.
 */
#include "game/interface/framework/UIController.h"
#include "game/pages/equipment/UIInventoryMain.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/world/weapons/WeaponsController.h"
#include "tests/TestData.h"
#include "tests/play/GamePlayer.h"
#include "tests/play/PlayScreen.h"

namespace Tolvane {

using namespace Engine;

// The Gear tab of a player who owns something, to be laid beside its design: build/pictures/play/gear-*.png.
class GearPictures : public testing::TestWithParam<PlayScreen> {
protected:
    GearPictures() {
        std::filesystem::remove_all(TestData("gear-pictures"));
        // The width stays at 1080 and the screen gives the height. Its other settings are applied
        // once the game runs, but before the lobby is awaited.
        player.emplace(TestData("gear-pictures"), 1080, GetParam().height);
        GetParam().Apply();
        EXPECT_TRUE(player->WaitForLobby());
    }
    // The name of the screen goes into the file's name, or each screen would overwrite the
    // pictures of the one before.
    void Picture(const std::string& name) { player->Picture("gear-" + name + "-" + GetParam().name); }
    // Gives one of each item at the same level. It goes past shops and rewards, straight into the
    // model of the running game.
    static void Own(std::initializer_list<int> items, int level) {
        for (int item : items) InventoryFlowRuntime::Model().AddItem(item, 1, level);
    }

    std::optional<GamePlayer> player;
};

INSTANTIATE_TEST_SUITE_P(Screens, GearPictures, PlayScreens(), testing::PrintToStringParamName());

TEST_P(GearPictures, Page) {
    EXPECT_TRUE(player->Tap("Equip"));
    player->Wait(1);
    Picture("first");
    // Added while the page is open and after its first picture, which therefore shows it as a new
    // player finds it.
    Own({20010101, 20010301, 20020501, 20030201, 20030401, 20040301, 20050201, 20050401, 20060301}, 4);
    Own({50010301, 50020201, 50030401, 50010101, 50040501}, 6);
    InventoryFlowRuntime::Model().AddItem(10000002, 1260, 0);
    InventoryFlowRuntime::Model().AddItem(40000101, 35, 0);
    InventoryFlowRuntime::Model().AddItem(30000101, 12, 0);
    player->Wait(1);
    Picture("weapons");
    // The slot of a new weapon is looked up and used without a check, so weapons must have been
    // given before.
    player->Press(*UIController::GetPage<UIInventoryMain>()->FindNewWeaponSlotRect());
    player->Wait(0.5f);
    Picture("tips");
    EXPECT_TRUE(player->Tap("btnBackpack"));
    EXPECT_TRUE(player->Tap("btnAddIcon"));
    player->Wait(0.3f);
    Picture("expand");
    EXPECT_TRUE(player->Tap("btnClose"));
    EXPECT_TRUE(player->Tap("Items"));
    player->Wait(0.3f);
    Picture("items");
    EXPECT_TRUE(player->Tap("Equipment"));
    player->Wait(0.3f);
    Picture("gear");
    // Puts on the gear given above by the id of each instance, without the page's buttons. Only
    // the picture that follows shows the outcome.
    for (ItemData* gear : InventoryFlowRuntime::Model().GetItemDatas(InventoryTab::Equipment))
        EquipmentWearSlots::TryEquip(gear->InstanceId);
    EXPECT_TRUE(player->Tap("Weapons"));
    player->Wait(1);
    Picture("dressed");
}

TEST_P(GearPictures, PutOn) {
    // Fills the four slots from 0 to 3 in the order of the list.
    int slot = 0;
    for (const char* id : {"Weapon_Minigun_001", "Weapon_Shotgun_002", "Weapon_SMG_002", "Weapon_Sniper_001"}) {
        WeaponData* weapon = WeaponsController::GetWeapon(id);
        // Each weapon gets an instance in the inventory first, so that the slot points to one the
        // player owns.
        WeaponsController::EnsureWeaponHasInventoryInstance(weapon);
        WeaponsController::SetHudSlotWeaponIndex(slot++, WeaponsController::GetWeaponIndex(weapon));
    }
    Own({20010301, 20050201, 20050401, 20060301, 20010101, 20030401}, 4);
    player->Tap("Equip");
    player->Wait(1);
    player->Press(*UIController::GetPage<UIInventoryMain>()->FindNewWeaponSlotRect());
    player->Wait(0.5f);
    EXPECT_TRUE(player->Tap("putOnbtn"));
    player->Wait(0.6f);
    Picture("choose");
    EXPECT_TRUE(player->Tap("Weapon02"));
    // A quarter of a second after the choice the weapon is still on its way to the slot. The
    // longer wait below lets it arrive before the last picture.
    player->Wait(0.25f);
    Picture("flying");
    player->Wait(0.8f);
    Picture("power");
}

}

/*
 * Opens the detail windows for weapons and gear in a running game, taps their buttons by name and
 * checks what changes in the items, the pages and the preview scene. The fixture starts each test
 * from an empty save; Open has to come first, since inventory, weapons and pages are global and
 * belong to the game it starts. Items are then put straight into the inventory, with just the
 * materials a test needs, so that what can be paid is known exactly. A second, parameterised
 * fixture builds on the first and takes pictures of the windows in several languages and heights.
 */
#include "engine/input/InputDevices.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/text/Label.h"
#include "game/interface/framework/UIController.h"
#include "game/interface/widgets/UIGetItemList.h"
#include "game/pages/equipment/UIInventoryMain.h"
#include "game/pages/equipment/details/EquipDetailsInfoWindow.h"
#include "game/pages/equipment/details/ItemDetailsInfoWindow.h"
#include "game/pages/recycling/UIRecycle.h"
#include "game/pages/workshop/UIWorkshopMain.h"
#include "game/rules/inventory/EquipmentWearSlots.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/progression/MainTaskSave.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/rules/weapons/FightValueHelper.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/level/ActiveRoom.h"
#include "game/world/weapons/CombatDamageFormula.h"
#include "game/world/weapons/WeaponsController.h"
#include "tests/TestData.h"
#include "tests/play/GamePlayer.h"

namespace Tolvane {

using namespace Engine;

namespace {

constexpr int Pistol = 20010101, Shotgun = 20020101, Minigun = 20030401, LegendaryPistol = 20010501;
using Mode = ItemDetailsWeaponListMode;

}

class ItemDetails : public testing::Test {
protected:
    // Each call begins with an empty save. Only the pictures ask for another height.
    void Open(int height = 1920) {
        std::filesystem::remove_all(TestData("details"));
        player.emplace(TestData("details"), 1080, height);
        ASSERT_TRUE(player->WaitForLobby());
    }
    static InventoryFlowModel& Inventory() { return InventoryFlowRuntime::Model(); }
    // The level is written directly, without paying for it. The reference is to the inventory's
    // own item, so later upgrades show in it.
    static ItemData& Get(int itemId, int level = 1) {
        ItemData& item = *Inventory().AddItem(itemId, 1, 1).front();
        item.Level = level;
        return item;
    }
    // Just what its next levels take.
    static void GetMaterialsFor(const ItemData& item, int levels) {
        // A copy is raised instead of the item, because the materials depend on the level. For an
        // item at level 1 and six levels, the copy runs from 1 to 6 and the needs of all six steps
        // are added up; with zero levels nothing is added.
        ItemData copy(item.ItemId);
        for (copy.Level = item.Level; copy.Level < item.Level + levels; ++copy.Level)
            for (const NeedItemEntry& need : FightValueHelper::GetLevelUpMaterials(copy))
                Inventory().UpdateItem(need.ItemId, need.Count);
    }
    // The inventory item that belongs to the weapon in hand, looked up afresh on each call.
    static ItemData& Carried() {
        return *FightValueHelper::TryPickInventoryItemForWeapon(*WeaponsController::GetCurrentWeapon());
    }
    // Reads from the page displayed last, so whichever page is meant has to be the topmost at that
    // moment.
    static std::string Text(std::string_view name) {
        const UIPage& page = *UIController::DisplayedPages().back();
        return page.Object().FindDeep(name)->GetComponent<Label>()->Text();
    }
    template <class Page>
    static bool IsOpen() {
        return UIController::IsDisplayed<Page>();
    }

    std::optional<GamePlayer> player;
};

// One level is paid for, so one tap raises the gun and the next changes nothing. The event, the
// power and the task save are checked along with the level, since each has to follow an upgrade.
TEST_F(ItemDetails, MaterialsBecomeALevel) {
    Open();
    ItemData& gun = Carried();
    GetMaterialsFor(gun, 1);
    float power = FightValueHelper::CalcEquipFightValue(gun);
    int told = 0;
    // Compares addresses, so it counts only if the event hands over this very item and not a copy.
    ItemDetailsInfoWindow::OnItemLevelUpSuccess.Add([&](ItemData& item) { told += &item == &gun; });

    ItemDetailsInfoWindow::Show(gun, Mode::HudBarBySlotIndex);
    player->Wait(0.1f);
    EXPECT_TRUE(player->Tap("levelUpButton"));
    EXPECT_EQ(gun.Level, 2);
    EXPECT_GT(FightValueHelper::CalcEquipFightValue(gun), power);
    EXPECT_EQ(told, 1);
    EXPECT_EQ(MainTaskSave::Get().GetHighestItemLevel(gun.ItemId), 2);
    // The gun is at level 2 by now, so these are the needs of its next step. None of them may be
    // left, which shows that the first step was paid for.
    for (const NeedItemEntry& need : FightValueHelper::GetLevelUpMaterials(gun))
        EXPECT_EQ(Inventory().GetItemCount(need.ItemId), 0);

    // The button can still be tapped without materials; only the level must stay.
    EXPECT_TRUE(player->Tap("levelUpButton"));
    EXPECT_EQ(gun.Level, 2) << "nothing is left to pay with";
    // The event is static and the listener refers to locals of this test, so it must not outlive
    // them.
    ItemDetailsInfoWindow::OnItemLevelUpSuccess.Clear();
}

// The icons, the material and the callback are set from outside. Binding an item again, even the
// same one, has to drop them, or the next weapon would carry the buttons of the last.
TEST_F(ItemDetails, OthersMayCompareOnItUntilTheNextWeapon) {
    Open();
    ItemDetailsInfoWindow::Show(Carried(), Mode::HudBarBySlotIndex);
    auto& page = *UIController::GetPage<ItemDetailsInfoWindow>();
    auto pictureOf = [](int itemId) { return Resources::Load<Sprite>(ItemTable::Get(itemId)->Icon); };
    int compared = 0;
    page.SetCompareIcons(pictureOf(Pistol), pictureOf(Minigun));
    page.SetNeedMaterial(pictureOf(40000201), "3/5");
    page.ConfigureButtons({}, [&] { ++compared; }, {}, {});
    player->Wait(0.3f);
    player->Picture("details-compare");
    EXPECT_TRUE(player->Tap("compareButton"));
    EXPECT_EQ(compared, 1);
    page.BindItem(Carried());
    EXPECT_FALSE(player->Tap("compareButton"));
}

// Three reasons against recycling are tried one after the other: carried, locked, worn. Each time
// the window must stay open although the button was tapped, and only a free coat leads on to the
// workshop.
TEST_F(ItemDetails, WhatIsLockedOrCarriedCantBeRecycled) {
    Open();
    ItemDetailsInfoWindow::Show(Carried(), Mode::HudBarBySlotIndex);
    EXPECT_TRUE(player->Tap("recycleOffButton"));
    EXPECT_TRUE(IsOpen<ItemDetailsInfoWindow>()) << "he carries it";
    player->Tap("closeButton");
    EXPECT_FALSE(IsOpen<ItemDetailsInfoWindow>());

    ItemData& coat = Get(50010101);
    EquipDetailsInfoWindow::Show(coat);
    EXPECT_TRUE(player->Tap("switchLockButton"));
    EXPECT_TRUE(coat.IsLocked());
    EXPECT_TRUE(player->Tap("recycleOffButton"));
    EXPECT_TRUE(IsOpen<EquipDetailsInfoWindow>()) << "it is locked";
    // The lock comes off before the coat is put on, so that wearing it is the only thing left in
    // the way.
    player->Tap("switchLockButton");
    EquipmentWearSlots::TryEquip(coat.InstanceId);
    player->Tap("recycleOnButton");
    EXPECT_TRUE(IsOpen<EquipDetailsInfoWindow>()) << "he wears it";
    EquipmentWearSlots::TryUnequipByInstanceId(coat.InstanceId);
    player->Tap("recycleOnButton");
    EXPECT_FALSE(IsOpen<EquipDetailsInfoWindow>());
    EXPECT_TRUE(IsOpen<UIWorkshopMain>()) << "gear is taken apart there";
}

TEST_F(ItemDetails, AWeaponLeadsToRecycling) {
    Open();
    // The recycling is reached from the equipment side, so that there is an inventory page which
    // has to be gone afterwards.
    player->Tap("Equip");
    player->Wait(1);
    ItemDetailsInfoWindow::Show(Get(20020101), Mode::InventoryWeaponsExcludingEquipped);
    EXPECT_TRUE(player->Tap("recycleOnButton"));
    player->Wait(1);
    EXPECT_TRUE(IsOpen<UIRecycle>());
    EXPECT_FALSE(IsOpen<UIInventoryMain>()) << "it would lie over the recycling";
    EXPECT_FALSE(player->Tap("selected")) << "nothing is chosen for him";
}

// From the rifle, back leads to the minigun and then to the shotgun. The arrows therefore walk in
// the order shotgun, minigun, rifle and not in the order the guns were added. Onward from the
// rifle they wrap round to the shotgun, leaving out the carried gun.
TEST_F(ItemDetails, ArrowsWalkThroughWhatLiesInTheBackpack) {
    Open();
    ItemData &shotgun = Get(20020101), &rifle = Get(20040201), &minigun = Get(Minigun);
    ItemDetailsInfoWindow::Show(rifle, Mode::InventoryWeaponsExcludingEquipped);
    auto isShown = [](const ItemData& item) {
        return Text("weaponNameText") == ItemTable::GetLocalizedNameByItemId(item.ItemId);
    };
    player->Tap("btnPrevious");
    EXPECT_TRUE(isShown(minigun));
    player->Tap("btnPrevious");
    EXPECT_TRUE(isShown(shotgun));
    // Removed while the window is open, so the arrows have to go by what the backpack holds now
    // and not by what it held when the window was shown.
    Inventory().TryRemoveCommittedInstance(minigun.ItemId, minigun.InstanceId);
    player->Tap("btnNext");
    EXPECT_TRUE(isShown(rifle)) << "the one between is gone";
    player->Tap("btnNext");
    EXPECT_TRUE(isShown(shotgun)) << "not the one he carries";
    player->Tap("closeButton");

    // In this mode the list holds only what he carries; with one weapon there is nowhere to go and
    // the arrow can't be tapped.
    ItemDetailsInfoWindow::Show(Carried(), Mode::HudBarBySlotIndex);
    EXPECT_FALSE(player->Tap("btnNext")) << "there is only one";
}

// Right after the arrow, the upgrade button still lies under the finger but belongs to another
// gun. For a moment a tap on it must do nothing.
TEST_F(ItemDetails, AQuickHandAfterTheArrowUpgradesNothing) {
    Open();
    ItemData &shotgun = Get(20020101), &rifle = Get(20040201);
    // Both guns can afford a level, so a tap that got through would show.
    for (ItemData* item : {&shotgun, &rifle}) GetMaterialsFor(*item, 1);
    ItemDetailsInfoWindow::Show(rifle, Mode::InventoryWeaponsExcludingEquipped);
    player->Wait(1);
    for (float delay : {0.04f, 0.1f, 0.15f}) {
        EXPECT_TRUE(player->Tap("btnNext"));
        player->Wait(delay - 0.04f);
        player->PressAtOnce(GamePlayer::PlaceOf("levelUpButton"));
        // Both start at level 1. The sum stays 2 only if neither has risen, whichever of them the
        // tap would have hit.
        EXPECT_EQ(shotgun.Level + rifle.Level, 2) << delay;
        player->Wait(1);
    }
}

TEST_F(ItemDetails, AGunHasOnePowerOnEveryPage) {
    Open();
    const ItemData& gun = Get(LegendaryPistol);
    UIController::ShowPage<UIGetItemList>();
    UIController::GetPage<UIGetItemList>()->Show(UIGetItemList::Entries{{LegendaryPistol, 1}});
    // Read while the reward list is the topmost page; the same name would be looked for on another
    // page later.
    std::string asReward = Text("PowerCountText");
    UIController::HidePage<UIGetItemList>();
    // The number from the reward list is put into the window's own wording, so the two texts can
    // be compared whole.
    ItemDetailsInfoWindow::Show(*Inventory().GetItemData(gun.InstanceId), Mode::Unknown);
    EXPECT_EQ(Text("powerCountText"), LanguageTable::Format("ui-ItemInfo-Power-Number", asReward));
}

TEST_F(ItemDetails, AShotgunTellsHowManyPelletsItFires) {
    Open();
    ItemDetailsInfoWindow::Show(Get(Shotgun), Mode::Unknown);
    // The first row of the statistics is the damage; it has to show the damage of a pellet and the
    // number of them, here 15 and four.
    const SceneObject& damage = UIController::GetPage<ItemDetailsInfoWindow>()->StatisticsRoot()->Child(0);
    EXPECT_EQ(damage.FindDeep("CountText")->GetComponent<Label>()->Text(), "15 x4");
}

TEST_F(ItemDetails, TheGunTurnsUnderTheFinger) {
    Open();
    ItemDetailsInfoWindow::Show(Carried(), Mode::HudBarBySlotIndex);
    player->Wait(0.1f);
    const SceneObject& camera = *Scenes::Find("WeaponPreviewCamera");
    // The preview is turned by moving its camera, so the angle between two of the camera's
    // rotations tells how far the gun has turned.
    auto turnedIn = [&](float seconds) {
        Quaternion before = camera.Rotation();
        player->Wait(seconds);
        return Angle(before, camera.Rotation());
    };
    // The turning without a finger, kept as the measure for what has to come back after the finger
    // lifts.
    float alone = turnedIn(0.1f);
    EXPECT_GT(alone, 1);
    constexpr std::int64_t Finger = 7;
    InputDevices::Touch(Finger, {540, 1450});
    player->Wait(0.02f);
    InputDevices::MoveTouch(Finger, {640, 1450});
    // The finger went 100 to the right, so more than 30 degrees means over 0.3 degrees for each
    // unit of its way.
    EXPECT_GT(turnedIn(0.02f), 30);
    EXPECT_LT(turnedIn(0.1f), 0.1f) << "the finger holds it";
    InputDevices::Lift(Finger);
    player->Wait(0.02f);
    EXPECT_NEAR(turnedIn(0.1f), alone, 0.5f);
    player->Tap("closeButton");
    // Camera and pivot live in the scene outside the page, so closing the page has to remove them
    // too.
    EXPECT_FALSE(Scenes::Find("WeaponPreviewCamera"));
    EXPECT_FALSE(Scenes::Find("WeaponPreviewPivot"));
}

// The same enemy, the same luck.
TEST_F(ItemDetails, AnUpgradedGunFellsEnemiesInFewerHits) {
    Open();
    ItemData& gun = Carried();
    GetMaterialsFor(gun, 6);
    ASSERT_TRUE(player->StartLevel());
    ASSERT_TRUE(player->WaitUntil([] { return !ActiveRoom::Enemies().empty(); }, 5));
    // Kept as a number, so that both counts run against the same health whatever happens in the
    // room meanwhile.
    float health = ActiveRoom::Enemies().front()->MaxHealth();
    // Only calculates, nobody is hit. With 100 health and 30 damage it passes 70, 40 and 10 and
    // ends after the fourth hit. The limit of 1000 ends the loop should a hit do no damage.
    auto hitsNeeded = [health] {
        const WeaponData& weapon = *WeaponsController::GetCurrentWeapon();
        // Fixed luck makes the two counts differ by the upgrade alone. The source is reset before
        // returning so that the rest of the game rolls again.
        Random::SetSource([] { return 0.5; });
        int hits = 0;
        for (float left = health; left > 0 && hits < 1000; ++hits)
            left -= CombatDamageFormula::SamplePlayerOutgoingDamage(CharacterBehaviour::GetBehaviour(), &weapon,
                                                                    weapon.GetCurrentUpgrade())
                        .damage;
        Random::SetSource(nullptr);
        return hits;
    };
    int before = hitsNeeded();
    ItemDetailsInfoWindow::Show(gun, Mode::HudBarBySlotIndex);
    // Materials for exactly six steps were given, which takes the gun from 1 to 7.
    for (int i = 0; i < 6; ++i) player->Tap("levelUpButton");
    EXPECT_EQ(gun.Level, 7);
    EXPECT_LT(hitsNeeded(), before);
}

// ---- pictures ----

namespace {

struct Screen {
    const char* name;
    const char* language;
    int height;
};
// GoogleTest finds this by its name and signature and builds the test names from it, which is why
// the screen names keep to letters and underscores.
void PrintTo(const Screen& screen, std::ostream* out) { *out << screen.name; }

}

// Takes only the parameter interface: ItemDetails is already a testing::Test, and TestWithParam
// would bring in a second one.
class ItemDetailsPictures : public ItemDetails, public testing::WithParamInterface<Screen> {
protected:
    void Picture(const std::string& name) {
        player->Wait(0.3f);
        player->Picture("details-" + name + "-" + GetParam().name);
    }
};

INSTANTIATE_TEST_SUITE_P(Screens, ItemDetailsPictures,
                         testing::Values(Screen{"en", "en", 1920}, Screen{"cn", "cn", 1920},
                                         Screen{"en_tall", "en", 2400}),
                         testing::PrintToStringParamName());

TEST_P(ItemDetailsPictures, Take) {
    Open(GetParam().height);
    LanguageTable::SetCurrentLanguageColumnName(GetParam().language);
    player->Tap("Equip");
    player->Wait(1);
    struct State {
        const char* name;
        int itemId, level, materialsForLevels;
    };
    // Two guns can pay for their next level and two can't. Those that can't are also locked, so
    // the pictures show both states of the lock.
    for (auto [name, itemId, level, levels] : {State{"ready", Minigun, 8, 1},
                                               {"short", 20020101, 3, 0},
                                               {"break-through", LegendaryPistol, 10, 1},
                                               {"highest", Pistol, 10, 0}}) {
        ItemData& item = Get(itemId, level);
        GetMaterialsFor(item, levels);
        item.SetLocked(levels == 0);
        ItemDetailsInfoWindow::Show(item, Mode::InventoryWeaponsExcludingEquipped);
        Picture(name);
        UIController::HidePage<ItemDetailsInfoWindow>();
    }
    ItemData& plain = Get(Pistol);
    // Without this attribute the window is pictured in its plainest form.
    plain.Attributes.Remove(AttrKeys::Entry);
    ItemDetailsInfoWindow::Show(plain, Mode::InventoryWeaponsExcludingEquipped);
    Picture("plain");
    UIController::HidePage<ItemDetailsInfoWindow>();
    for (int itemId : {50010101, 50010301, 50030501}) {
        EquipDetailsInfoWindow::Show(Get(itemId));
        Picture("gear-" + std::to_string(itemId));
        UIController::HidePage<EquipDetailsInfoWindow>();
    }
    GetMaterialsFor(Carried(), 1);
    ItemDetailsInfoWindow::Show(Carried(), Mode::HudBarBySlotIndex);
    // Kept before the tap as a number, because the item itself changes with the upgrade.
    int level = Carried().Level;
    EXPECT_TRUE(player->Tap("levelUpButton"));
    player->Wait(0.1f);
    EXPECT_EQ(Carried().Level, level + 1);
    Picture("risen");
}

}

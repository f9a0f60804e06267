/*
 * Tests what the weapons controller does with the bar of four slots, with magazines and reloads,
 * with found, recycled and unlocked weapons, and with a weapon lent for one run. Most tests start
 * the controller, put weapons on the bar and then compare the bar or the gun in hand. Two things
 * are kept apart throughout: the selected weapon, which is the player's choice, and the one in
 * hand, which may change when a magazine runs empty. A reload takes one second, and the passing
 * times are chosen around that.
 */
#include <gmock/gmock.h>

#include "engine/core/Time.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/world/weapons/WeaponTryOutSessionService.h"
#include "tests/game/WeaponTest.h"

namespace Tolvane {

using testing::ElementsAre;

ENGINE_COMPONENT(TestGun)

namespace {

// Indices into the roster, in the order WeaponTest writes it. Item numbers are one higher: B is
// index 1 and item 2.
enum : int { A, B, C, D, E, F };

class WeaponsControllerTest : public WeaponTest {
protected:
    static LevelSave& Level() { return LevelSave::Get(); }
    // Leaves the loan in the save as pending and applies it the way a level load would. The
    // display level counts from one, so 3 means upgrade index 2.
    static void Lend(int itemId, int displayLevel) {
        Level().WeaponTryOutPendingItemId = itemId;
        Level().WeaponTryOutPendingDisplayLevel = displayLevel;
        WeaponTryOutSessionService::ApplyBeforeLevelLoadIfPending();
    }
};

}

TEST_F(WeaponsControllerTest, ANewPlayerCarriesHisFirstWeapon) {
    // Undoes the login of SetUp, as starting without a profile must hand out nothing.
    PlayerProfileManager::DetachCurrent();
    Begin();
    EXPECT_TRUE(InventoryFlowRuntime::Model().ItemMap().empty()) << "nobody has logged in yet";
    PlayerProfileManager::EnsureLocalProfile();
    Begin();
    EXPECT_THAT(Layout(), ElementsAre(B, -1, -1, -1));
    EXPECT_EQ(WeaponsController::ResolveSpawnWeapon(), &Weapon("B"));
    EXPECT_EQ(InventoryFlowRuntime::Model().GetItemData(Weapon("B").InstanceId())->ItemId, 2);
    EXPECT_FALSE(WeaponsController::CanRemoveWeaponFromHudSlot(0)) << "he would have none";
}

TEST_F(WeaponsControllerTest, APieceThatTheSaveLacksIsForgottenBeforeItsNumberIsGivenAgain) {
    Begin();
    // No piece in the backpack has the number 77, so the weapon must let go of it.
    Weapon("C").SetSaveInstanceId(77);
    WeaponsController::EnsureHudSlotsReadyForGameplay();
    EXPECT_EQ(Weapon("C").InstanceId(), 0);
}

TEST_F(WeaponsControllerTest, WhoRecyclesTheLastWeaponOnTheBarCarriesTheStrongestOfTheBackpack) {
    Begin();
    InventoryFlowModel& backpack = InventoryFlowRuntime::Model();
    // E gets a 9 where the others get a 1. It is neither the first nor the last one added, so a
    // choice by position would miss it.
    for (int itemId : {4, 5, 3}) backpack.AddItem(itemId, 1, itemId == 5 ? 9 : 1);
    backpack.TryRemoveCommittedInstance(2, Weapon("B").InstanceId());
    WeaponsController::EnsureHudSlotsReadyForGameplay();
    EXPECT_THAT(Layout(), ElementsAre(E, -1, -1, -1));
    // C, D and E are still the whole backpack; the first weapon isn't handed out again.
    EXPECT_EQ(backpack.ItemMap().size(), 3u) << "no new one for free";
}

TEST_F(WeaponsControllerTest, SlotsThatNameNoWeaponOfTheRosterAreEmptied) {
    // 17 lies beyond the roster and is emptied. C and A keep their places, for the gaps aren't
    // closed.
    Layout() = {C, 17, -1, A};
    Begin();
    EXPECT_THAT(Layout(), ElementsAre(C, -1, -1, A));
}

TEST_F(WeaponsControllerTest, ARecycledWeaponLeavesItsSlotToTheNext) {
    Begin();
    Carry("C", 1);
    Carry("D", 2);
    std::int64_t piece = Weapon("C").InstanceId();
    // Removing the piece has to clear both the weapon's number and slot 1. The gap stays, so the
    // next after B is D, and selecting C is refused.
    InventoryFlowRuntime::Model().TryRemoveCommittedInstance(3, piece);
    EXPECT_EQ(Weapon("C").InstanceId(), 0) << "the number may be given again";
    EXPECT_EQ(WeaponsController::FindFirstEmptyHudSlotIndex(), 1);
    EXPECT_EQ(WeaponsController::GetNextSelectableWeaponIndexFromHudOrder(B), D);
    WeaponsController::SelectWeapon(C);
    EXPECT_NE(WeaponsController::SelectedWeaponIndex(), C);
}

TEST_F(WeaponsControllerTest, APieceThatIsFoundTakesNoPlaceOfAStrongerOne) {
    Begin();
    auto find = [](const char* id, int level) {
        const ItemData& piece = *InventoryFlowRuntime::Model().AddEquipmentItem(id, level, Weapon(id).Rarity(), true);
        int slot = WeaponsController::CarryNew(Weapon(id), piece);
        // The weapon takes over the new piece exactly when a slot is reported; with -1 it keeps
        // the piece it had.
        EXPECT_EQ(Weapon(id).InstanceId() == piece.InstanceId, slot >= 0) << id << " of level " << level;
        return slot;
    };
    EXPECT_EQ(find("C", 5), 1) << "the first of its kind";
    EXPECT_EQ(find("C", 4), -1);
    // Level 6 beats the carried 5 and takes over its slot, so C isn't on the bar twice.
    EXPECT_EQ(find("C", 6), 1);
    EXPECT_THAT(Layout(), ElementsAre(B, C, -1, -1));
    Carry("D", 2);
    // B, C, D and E now fill the bar, and even level 9 pushes nobody out.
    Carry("E", 3);
    EXPECT_EQ(find("F", 9), -1) << "there is no room";
}

TEST_F(WeaponsControllerTest, CardsUnlockAWeaponOnce) {
    Begin();
    // With the 3 of the next line C has 2 + 3 = 5 cards, which is the price written for a stage. D
    // has one and stays locked.
    WeaponsController::AddCards({&Weapon("C"), &Weapon("C"), &Weapon("D")});
    WeaponsController::AddCard(&Weapon("C"), 3);
    std::vector<std::string> unlocked;
    // Listens after the cards were given: the unlocking happens at the next start, and the second
    // start must not repeat it.
    WeaponsController::WeaponUnlocked.Add(&Weapon("C"), [&](WeaponData* weapon) { unlocked.push_back(weapon->ID()); });
    Begin();
    Begin();
    EXPECT_THAT(unlocked, ElementsAre("C"));
    EXPECT_EQ(Weapon("C").UpgradeLevel(), 1);
    EXPECT_EQ(Weapon("D").UpgradeLevel(), 0);
}

TEST_F(WeaponsControllerTest, LevelsMeasureThemselvesByTheLastWeaponOfAStep) {
    Begin();  // steps 1 2 0 1 2 0, of power 10 to 60
    // Step 1 is shared by A with 10 and D with 40, and the later one counts. Step 9 doesn't exist
    // and gives the 50 of E, the last of the highest step; -5 gives the 30 of C.
    EXPECT_EQ(WeaponsController::GetCeilingKeyPower(1), 40);
    EXPECT_EQ(WeaponsController::GetCeilingKeyPower(9), 50);
    EXPECT_EQ(WeaponsController::GetCeilingKeyPower(-5), 30);
    EXPECT_EQ(WeaponsController::BasePower(), 60);
}

TEST_F(WeaponsControllerTest, WeaponsKeepTheirMagazineWhenTheyArePutAway) {
    Begin();
    Carry("C", 1);
    AddHero();
    WeaponsController::SelectWeapon(B);
    // B goes from 10 to 6. C has a magazine of its own, still full, and B must come back with its
    // 6.
    EXPECT_TRUE(Held().ConsumeAmmo(4));
    WeaponsController::SelectWeapon(C);
    EXPECT_EQ(Held().CurrentAmmo(), 10);
    WeaponsController::SelectWeapon(B);
    EXPECT_EQ(Held().CurrentAmmo(), 6);

    EXPECT_TRUE(Held().ConsumeAmmo(6));
    EXPECT_TRUE(Held().IsReloading());
    // Half of the reload is done when B is put away, so half a second must be left when it returns
    // at once.
    PassTime(0.5);
    WeaponsController::SelectWeapon(C);
    WeaponsController::SelectWeapon(B);
    EXPECT_NEAR(Held().ReloadEndTime() - Time::Now(), 0.5f, 0.01 + FrameSeconds) << "goes on where it was";
    WeaponsController::SelectWeapon(C);
    // 0.6 seconds cover the remaining half second, so this time the reload ends while B is out of
    // hand.
    PassTime(0.6);
    EXPECT_TRUE(WeaponsController::HasAnyReadyRegularGameplayWeapon(nullptr));
    WeaponsController::SelectWeapon(B);
    EXPECT_EQ(Held().CurrentAmmo(), 10);
    EXPECT_FALSE(Held().IsReloading());
}

TEST_F(WeaponsControllerTest, AnEmptyGunMakesRoomForTheNextOnTheBar) {
    // The bar is written from left to right with "-" for an empty slot. The search starts after B
    // and goes round, so "DCB-" gives D. A weapon that still has bullets comes before a reloading
    // one; if both reload, the order decides and gives C. F is passed over because it is silent in
    // motion, and with nobody else B stays.
    struct {
        std::string carried, reloading;
        const char* next;
    } bars[] = {{"B-CD", "", "C"}, {"B-CD", "C", "D"}, {"B-CD", "CD", "C"}, {"DCB-", "", "D"},
                {"BFC-", "", "C"}, {"BFC-", "C", "C"}, {"BF--", "", "B"}};
    Begin();
    AddHero();
    for (const auto& [carried, reloading, next] : bars) {
        // The rounds share one controller, so bar and magazines have to be reset before the next.
        Layout() = {-1, -1, -1, -1};
        for (int slot = 0; slot < 4; ++slot)
            if (std::string id = carried.substr(static_cast<std::size_t>(slot), 1); id != "-") Carry(id.c_str(), slot);
        WeaponsController::ResetAllWeaponAmmo();
        WeaponsController::SelectWeapon(B);
        for (char id : reloading) {
            // Emptied first, because a full weapon ignores the call to reload. The letter minus
            // 'A' is the index.
            WeaponsController::SetStoredAmmo(id - 'A', 0);
            WeaponsController::ForceReloadWeapon(id - 'A');
        }
        EXPECT_TRUE(Held().ConsumeAmmo(10));
        WeaponsController::TrySwitchFromEmptyWeapon(B);
        EXPECT_EQ(Held().WeaponDataRef()->ID(), next) << carried << ", " << reloading;
        EXPECT_EQ(WeaponsController::SelectedWeaponIndex(), B) << "the next level begins with it";
    }
}

TEST_F(WeaponsControllerTest, GunsComeBackWhenTheyHaveReloaded) {
    Begin();
    for (auto [id, slot] : {std::pair{"C", 1}, {"F", 2}}) Carry(id, slot);
    AddHero();
    auto runDry = [](int next) {
        EXPECT_TRUE(Held().ConsumeAmmo(10));
        // Asks by the weapon in hand and not by the selected one, which stays F all the time.
        EXPECT_TRUE(WeaponsController::TrySwitchFromEmptyWeapon(WeaponsController::GetCurrentGameplayWeaponIndex()));
        EXPECT_EQ(WeaponsController::GetCurrentGameplayWeaponIndex(), next);
    };
    WeaponsController::SelectWeapon(F);  // silent in motion, but he wants it
    runDry(B);
    // F ran dry at 0 seconds and B does at 0.4, so they are ready at 1.0 and 1.4.
    PassTime(0.4);
    runDry(C);
    EXPECT_FALSE(WeaponsController::TryReturnToSelectedWeapon());
    // Now it is 1.1: F is ready, B is not. The player's own choice wins over C, which still has
    // its ten bullets.
    PassTime(0.7);
    EXPECT_TRUE(WeaponsController::TryReturnToSelectedWeapon()) << "although the other one has bullets";
    EXPECT_EQ(Held().WeaponDataRef(), &Weapon("F"));
    EXPECT_FALSE(WeaponsController::TryReturnToSelectedWeapon()) << "it is there";

    EXPECT_FALSE(WeaponsController::TrySwitchToEarliestReadyReloadedWeapon(F)) << "still reloads";
    // Now it is 1.5, and B has been ready since 1.4. C never reloaded, so it isn't the one that is
    // picked.
    PassTime(0.4);
    // The question comes before the switch on purpose: it must not use up the finished reload of
    // B.
    EXPECT_TRUE(WeaponsController::HasAnyReadyRegularGameplayWeapon(&Held())) << "who only looks hides nothing";
    EXPECT_TRUE(WeaponsController::TrySwitchToEarliestReadyReloadedWeapon(F));
    EXPECT_EQ(Held().WeaponDataRef(), &Weapon("B"));
    EXPECT_EQ(Held().CurrentAmmo(), 10);
}

TEST_F(WeaponsControllerTest, AWeaponReloadsInTheBackgroundWhenAskedTo) {
    Begin();
    Carry("C", 1);
    WeaponsController::ForceReloadWeapon(C);
    EXPECT_EQ(WeaponsController::GetStoredReloadRemaining(C), 0) << "it is full";
    WeaponsController::SetStoredAmmo(C, 3);
    WeaponsController::ForceReloadWeapon(C);
    // The magazine isn't filled bit by bit: at 0.8 seconds there are still 3, and at 1.2 all 10.
    PassTime(0.8);
    EXPECT_EQ(WeaponsController::GetStoredAmmo(C), 3);
    PassTime(0.4);
    EXPECT_EQ(WeaponsController::GetStoredAmmo(C), 10);
}

// ---- a weapon lent for one run ----

TEST_F(WeaponsControllerTest, ALentWeaponComesFirstAndGoesAgain) {
    Begin();
    // With B in slot 0 the bar is full, so the loan pushes E off the end until the run is over.
    for (auto [id, slot] : {std::pair{"C", 1}, {"D", 2}, {"E", 3}}) Carry(id, slot);
    Lend(6, 3);
    EXPECT_THAT(Layout(), ElementsAre(F, B, C, D));
    EXPECT_EQ(Weapon("F").GetCurrentUpgradeIndex(), 2);
    // Read before the restore, which removes the borrowed piece and with it the way to ask for its
    // number.
    std::int64_t lent = Weapon("F").InstanceId();
    EXPECT_TRUE(InventoryFlowRuntime::Model().GetItemData(lent));
    WeaponTryOutSessionService::TryRestoreAfterRun();
    EXPECT_THAT(Layout(), ElementsAre(B, C, D, E));
    EXPECT_EQ(Weapon("F").GetCurrentUpgradeIndex(), 0);
    EXPECT_FALSE(InventoryFlowRuntime::Model().GetItemData(lent));
}

TEST_F(WeaponsControllerTest, AnOwnWeaponIsOnlyBetterForTheRun) {
    Begin();
    Carry("D", 2);
    Carry("B", 3);  // a second time
    std::int64_t own = Weapon("D").InstanceId();
    // Three stages end at index 2, so a display level of 99 is cut to that.
    Lend(4, 99);
    // For the run the gaps are closed and the second B is dropped. The restore must bring back the
    // bar as it was, with the gap and both of them.
    EXPECT_THAT(Layout(), ElementsAre(D, B, -1, -1));
    EXPECT_EQ(Weapon("D").GetCurrentUpgradeIndex(), 2);
    WeaponTryOutSessionService::TryRestoreAfterRun();
    EXPECT_THAT(Layout(), ElementsAre(B, -1, D, B));
    EXPECT_EQ(Weapon("D").InstanceId(), own);
    // The loan raised the player's own piece instead of adding one, so the restore must not take
    // it away.
    EXPECT_TRUE(InventoryFlowRuntime::Model().GetItemData(own));
}

TEST_F(WeaponsControllerTest, ALoanAfterARunThatWasCutOffKeepsThePlayersOwnBar) {
    Begin();
    Carry("C", 1);
    Lend(6, 1);
    // The first loan was not restored. The bar to go back to is still B and C; had the lent bar
    // been kept instead, F would stay on it.
    Lend(5, 1);
    EXPECT_THAT(Layout(), ElementsAre(E, B, C, -1));
    WeaponTryOutSessionService::TryRestoreAfterRun();
    EXPECT_THAT(Layout(), ElementsAre(B, C, -1, -1));
}

}

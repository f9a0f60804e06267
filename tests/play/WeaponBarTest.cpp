/*
 * Checks the weapon bar in a level: what taps, long presses and gamepad buttons do, and how the
 * game itself swaps an empty gun for a loaded one. The fixture fills the slots 0 to 2, which are
 * Weapon01 to Weapon03 on the screen, and Weapon04 stays empty. The tests spend ammunition without
 * firing, let game time pass and look at the gun in hand. Much depends on whether the player chose
 * that gun or the game did, since only a gun he chose is kept or comes back.
 */
#include "engine/scene/Scenes.h"
#include "engine/ui/text/Label.h"
#include "game/interface/input/Control.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/level/LevelController.h"
#include "game/world/weapons/BaseGunBehavior.h"
#include "game/world/weapons/WeaponsController.h"
#include "tests/play/GamePlayer.h"

namespace Tolvane {

using namespace Engine;

namespace {

// In the first level, with a pistol, a shotgun and a lava gun on the bar.
class WeaponBar : public testing::Test {
protected:
    // NewFolder runs while the player is being built, so the old save is gone before the game
    // loads it.
    WeaponBar() : player(NewFolder()) {
        EXPECT_TRUE(player.StartLevel());
        // The order of the ids decides the slots, and the tests rely on it: pistol, shotgun, lava
        // gun.
        int slot = 0;
        for (const char* id : {"Weapon_Pistol_001", "Weapon_Shotgun_002", "Weapon_Lava_001"}) {
            WeaponData* weapon = WeaponsController::GetWeapon(id);
            WeaponsController::EnsureWeaponHasInventoryInstance(weapon);
            WeaponsController::SetHudSlotWeaponIndex(slot++, WeaponsController::GetWeaponIndex(weapon));
        }
        WeaponsController::SelectWeaponFromHudSlot(0);
        player.Wait(1);
    }
    static std::filesystem::path NewFolder() {
        std::filesystem::path folder = std::filesystem::temp_directory_path() / "lantern-post-weapons";
        std::filesystem::remove_all(folder);
        return folder;
    }
    // Asked anew at each call, because the gun in hand changes with each swap and a kept reference
    // could mean the former one.
    static BaseGunBehavior& Gun() { return *CharacterBehaviour::GetBehaviour()->Weapon(); }
    static const std::string& Held() { return Gun().WeaponDataRef()->ID(); }
    // ConsumeAmmo is protected, but a derived struct may name it. The pointer it gets belongs to
    // BaseGunBehavior, where the method is declared, so it can be called on the gun in hand
    // without a cast, and no Shots is ever created.
    static void Spend(int bullets) {
        struct Shots : BaseGunBehavior {
            static auto Fire() { return &Shots::ConsumeAmmo; }
        };
        (Gun().*Shots::Fire())(bullets);
    }
    // Reads what the player sees, which may differ from the gun's own count if the label isn't
    // refreshed.
    static const std::string& BulletsShownOf(const char* slot) {
        return Scenes::Find(slot)->FindChild("Statistics/BulletCountText")->GetComponent<Label>()->Text();
    }
    static void RunDry() { Spend(Gun().CurrentAmmo()); }

    GamePlayer player;
};

}

TEST_F(WeaponBar, TapsTakeWeaponsInHand) {
    EXPECT_TRUE(player.Tap("Weapon02"));
    player.Wait(0.5f);
    player.Picture("weapon-bar");
    EXPECT_EQ(Held(), "Weapon_Shotgun_002");
    EXPECT_TRUE(player.Tap("Weapon04"));
    EXPECT_EQ(Held(), "Weapon_Shotgun_002") << "the slot is empty";
    EXPECT_TRUE(player.Tap("Weapon01"));
    EXPECT_EQ(Held(), "Weapon_Pistol_001");
}

TEST_F(WeaponBar, WhoTapsTheGunInHandReadsHowToReload) {
    // Taps the first slot and reads the bubble right away; no bubble gives an empty text.
    auto answer = [&] {
        EXPECT_TRUE(player.Tap("Weapon01"));
        const SceneObject* bubble = Scenes::Find("Dialog Box");
        return bubble ? bubble->GetComponentInChildren<Label>()->Text() : "";
    };
    EXPECT_EQ(answer(), "") << "it is full";
    // The second press hits Weapon01 while the shotgun is in hand, so it changes guns and must not
    // count as a tap on the gun in hand.
    player.PressAtOnce(GamePlayer::PlaceOf("Weapon02"));
    player.PressAtOnce(GamePlayer::PlaceOf("Weapon01"));
    EXPECT_FALSE(Scenes::Find("Dialog Box"));
    // One bullet less than full is enough for the hint.
    Spend(1);
    EXPECT_EQ(answer(), LanguageTable::Get("text_hold_to_reload"));
}

// The gun is read right after each press with no wait between, so a tap that is answered only
// after a delay would fail.
TEST_F(WeaponBar, QuickTapsAreAnsweredAtOnce) {
    for (int i = 0; i < 3; ++i) {
        player.PressAtOnce(GamePlayer::PlaceOf("Weapon02"));
        EXPECT_EQ(Held(), "Weapon_Shotgun_002");
        player.PressAtOnce(GamePlayer::PlaceOf("Weapon01"));
        EXPECT_EQ(Held(), "Weapon_Pistol_001");
    }
}

TEST_F(WeaponBar, AGamepadStepsFromOneToTheNext) {
    player.TakeGamepad();
    auto press = [&](GamepadButton button) {
        player.Press(button);
        return Held();
    };
    // To the right it goes from slot 0 to 1 to 2, then past the empty slot 3 back to 0; to the
    // left, from 0 past slot 3 to 2.
    EXPECT_EQ(press(GamepadButton::RightShoulder), "Weapon_Shotgun_002");
    player.Wait(0.5f);
    player.Picture("weapon-bar-gamepad");
    EXPECT_EQ(press(GamepadButton::RightShoulder), "Weapon_Lava_001");
    EXPECT_EQ(press(GamepadButton::RightShoulder), "Weapon_Pistol_001") << "the last slot is empty";
    EXPECT_EQ(press(GamepadButton::LeftShoulder), "Weapon_Lava_001");
    // With the control disabled the same button leaves the gun as it is.
    Control::DisableMovementControl();
    EXPECT_EQ(press(GamepadButton::LeftShoulder), "Weapon_Lava_001") << "as in a pause";
}

TEST_F(WeaponBar, ALongPressReloads) {
    Gun().SetCurrentAmmo(5);
    // 0.6 s is still too short for a reload and 0.9 s is long enough, so the limit lies between
    // them.
    player.Press("Weapon01", 0.6f);
    EXPECT_FALSE(Gun().IsReloading());
    EXPECT_EQ(BulletsShownOf("Weapon01"), "5/12");
    player.Press("Weapon01", 0.9f);
    EXPECT_TRUE(Gun().IsReloading());
    player.Wait(1.3f);
    EXPECT_EQ(Gun().CurrentAmmo(), 12);
    EXPECT_EQ(BulletsShownOf("Weapon01"), "12/12");

    // A gun that isn't in hand has its ammunition stored under its weapon index. A long press on
    // its slot reloads it there, from 5 to 20, and leaves the pistol in hand.
    int shotgun = WeaponsController::GetWeaponIndex(WeaponsController::GetWeapon("Weapon_Shotgun_002"));
    WeaponsController::SetStoredAmmo(shotgun, 5);
    player.Press("Weapon02", 0.9f);
    EXPECT_EQ(Held(), "Weapon_Pistol_001");
    player.Wait(2);
    EXPECT_EQ(WeaponsController::GetStoredAmmo(shotgun), 20);
}

TEST_F(WeaponBar, AnEmptyGunMakesRoomForOneThatCanShoot) {
    RunDry();
    player.Wait(0.4f);
    player.Picture("weapon-bar-reload");
    EXPECT_EQ(Held(), "Weapon_Shotgun_002");
    player.Wait(1);
    EXPECT_EQ(Held(), "Weapon_Pistol_001") << "it has reloaded, and he has chosen it";
    // First the pistol runs dry, and 0.1 s later the shotgun that has taken its place. Both are
    // still reloading, so the lava gun is the only one left.
    RunDry();
    player.Wait(0.1f);
    RunDry();
    player.Wait(0.1f);
    EXPECT_EQ(Held(), "Weapon_Lava_001");
    RunDry();
    player.Wait(0.1f);
    EXPECT_TRUE(Gun().IsReloading()) << "all three are empty";
    // The pistol was emptied first and is ready first, so it returns.
    player.Wait(1.1f);
    EXPECT_EQ(Held(), "Weapon_Pistol_001");
    EXPECT_EQ(Gun().CurrentAmmo(), 12);
    // The other two have time to reload as well, but must not push out the gun he chose.
    player.Wait(2);
    EXPECT_EQ(Held(), "Weapon_Pistol_001");
}

TEST_F(WeaponBar, AReviveFillsTheGunInHand) {
    RunDry();
    player.Wait(0.3f);
    // Puts the empty pistol back in hand, so that the revive meets a gun in the middle of its
    // reload.
    EXPECT_TRUE(player.Tap("Weapon01"));
    player.Wait(0.3f);
    // The pointer is kept, so the same countdown can be asked again after the revive has ended it.
    const SceneObject* countdown = Scenes::Find("Weapon01")->FindChild("LatencyTime");
    EXPECT_TRUE(countdown->IsActive());
    LevelController::ReviveCharacter();
    player.Wait(0.3f);
    player.Picture("weapon-bar-revived");
    EXPECT_EQ(Gun().CurrentAmmo(), 12);
    EXPECT_FALSE(countdown->IsActive());
}

TEST_F(WeaponBar, AGunThatThePlayerTapsStaysInHand) {
    RunDry();
    player.Wait(0.1f);
    EXPECT_TRUE(player.Tap("Weapon01"));
    player.Wait(0.3f);
    EXPECT_EQ(Held(), "Weapon_Pistol_001") << "although it still reloads";
    player.Wait(1.2f);
    EXPECT_FALSE(Gun().IsReloading());
    EXPECT_EQ(Held(), "Weapon_Pistol_001");

    RunDry();
    player.Wait(0.1f);
    // The shotgun is in hand already, so this tap only makes it his choice. Without it the pistol
    // would return once reloaded, as in AnEmptyGunMakesRoomForOneThatCanShoot.
    EXPECT_TRUE(player.Tap("Weapon02"));
    player.Wait(3);
    EXPECT_EQ(Held(), "Weapon_Shotgun_002") << "it came by itself and is wanted now";
}

}

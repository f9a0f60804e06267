#include "game/character/CharacterBehaviour.h"
#include "game/level/LevelController.h"
#include "game/weapons/BaseGunBehavior.h"
#include "game/weapons/WeaponsController.h"
#include "tests/play/GamePlayer.h"

namespace Tolvane {

TEST(WeaponBar, TapsTakeWeaponsInHand) {
    std::filesystem::path folder = std::filesystem::temp_directory_path() / "lantern-post-weapons";
    std::filesystem::remove_all(folder);
    GamePlayer player(folder);
    ASSERT_TRUE(player.WaitUntil([] { return LevelController::IsGameplayActive(); }, 5));
    int slot = 0;
    for (const char* id : {"Weapon_Pistol_001", "Weapon_Shotgun_002", "Weapon_Lava_001"}) {
        WeaponData* weapon = WeaponsController::GetWeapon(id);
        WeaponsController::EnsureWeaponHasInventoryInstance(weapon);
        WeaponsController::SetHudSlotWeaponIndex(slot++, WeaponsController::GetWeaponIndex(weapon));
    }
    WeaponsController::SelectWeaponFromHudSlot(0);
    player.Wait(1);
    auto held = [] { return CharacterBehaviour::GetBehaviour()->Weapon()->WeaponDataRef()->ID(); };
    EXPECT_TRUE(player.Tap("Weapon02"));
    player.Wait(0.5f);
    player.Picture("weapon-bar");
    EXPECT_EQ(held(), "Weapon_Shotgun_002");
    EXPECT_TRUE(player.Tap("Weapon04"));
    EXPECT_EQ(held(), "Weapon_Shotgun_002") << "the slot is empty";
    EXPECT_TRUE(player.Tap("Weapon01"));
    EXPECT_EQ(held(), "Weapon_Pistol_001");
}

}

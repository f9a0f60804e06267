#pragma once

#include <string_view>
#include <vector>

#include "game/rules/inventory/ItemData.h"
#include "game/rules/weapons/WeaponDatabase.h"

namespace Tolvane {

using namespace Engine;

// All weapons there are, in the order by which saves number them.
//
// A weapon can be carried when the player owns a piece of it. The two hotkey weapons need none and are never put on the
// bar by themselves; all others are regular weapons.
class WeaponRoster {
public:
    static constexpr std::string_view GrenadeWeaponId = "Weapon_Grenade_001", RangeWeaponId = "Weapon_TeslaGun_001";

    // The roster is looked up in the content when nobody gives one. Answers whether there is any weapon.
    static bool UseDatabase(WeaponDatabase* database = nullptr);
    static void SetInitialWeapon(WeaponData* weapon) { initialWeapon = weapon; }
    static WeaponData* InitialWeapon() { return initialWeapon.Get(); }  // what a new player has

    static const std::vector<Ref<WeaponData>>& Weapons();
    static WeaponData* WeaponAt(int weaponIndex);
    static WeaponData* GetWeapon(std::string_view weaponId);
    static int GetWeaponIndex(const WeaponData* weapon);
    static const RarityData* GetRarityData(Rarity rarity);
    static bool IsGrenadeWeapon(const WeaponData* weapon);
    static bool IsRangeWeapon(const WeaponData* weapon);
    static bool IsSpecialHotkeyWeapon(const WeaponData* weapon) {
        return IsGrenadeWeapon(weapon) || IsRangeWeapon(weapon);
    }
    static bool IsConfiguredInitialWeaponItem(const ItemData* item);

protected:
    static inline Ref<WeaponDatabase> database;

private:
    static inline Ref<WeaponData> initialWeapon;
};

}

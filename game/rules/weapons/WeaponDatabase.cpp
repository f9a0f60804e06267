/*
 * Finds weapons by id or position, and the look of a rarity, in the asset's lists. An unknown id
 * or rarity is logged and answered with the first entry, or null if the list is empty.
 */
#include "game/rules/weapons/WeaponDatabase.h"

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>

#include "engine/core/Log.h"

namespace Tolvane {

using namespace Engine;

ENGINE_SETTINGS(WeaponDatabase)

WeaponData* WeaponDatabase::GetWeapon(std::string_view id) const {
    for (const Ref<WeaponData>& weapon : weapons)
        if (weapon && weapon->ID() == id) return weapon.Get();
    Log::Error("Weapon with id (${}) can't be found", id);
    return GetWeaponByIndex(0);
}

WeaponData* WeaponDatabase::GetWeaponByIndex(int index) const {
    // Positions wrap around: with five weapons, 7 gives the one at 2. Negative ones give null.
    return weapons.empty() || index < 0 ? nullptr : weapons[static_cast<std::size_t>(index) % weapons.size()].Get();
}

const RarityData* WeaponDatabase::GetRarityData(Rarity rarity) const {
    auto found = std::ranges::find(raritySettings, rarity, &RarityData::Rarity);
    if (found != raritySettings.end()) return &*found;
    Log::Error("Rarity data of type: {} is not found", boost::describe::enum_to_string(rarity, "?"));
    return raritySettings.empty() ? nullptr : &raritySettings.front();
}

}

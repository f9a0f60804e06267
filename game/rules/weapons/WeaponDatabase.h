#pragma once

#include <string_view>
#include <vector>

#include "game/rules/weapons/WeaponData.h"

namespace Tolvane {

using namespace Engine;

// All weapons. Saves hold their positions: new ones go to the end.
class WeaponDatabase : public SettingsAsset {
public:
    const std::vector<Ref<WeaponData>>& Weapons() const { return weapons; }
    const std::vector<RarityData>& RaritySettings() const { return raritySettings; }

    // All of them answer with the first entry when there is no such one, and empty when there is none at all.
    WeaponData* GetWeapon(std::string_view id) const;
    WeaponData* GetWeaponByIndex(int index) const;  // begins again after the last one
    const RarityData* GetRarityData(Rarity rarity) const;

private:
    std::vector<Ref<WeaponData>> weapons;
    std::vector<RarityData> raritySettings;
    BOOST_DESCRIBE_CLASS(WeaponDatabase, (SettingsAsset), (), (), (weapons, raritySettings))
};

}

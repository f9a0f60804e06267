#pragma once

#include <vector>

#include "game/rules/inventory/ItemData.h"

namespace Tolvane {

class WeaponData;

// Which items can be raised a level now, and which weapon a hint should point at.
class WeaponUpgradeChecker {
public:
    static bool IsMaxLevel(const ItemData& item);
    static bool HasEnoughMaterials(const ItemData& item);
    static bool CanUpgrade(const ItemData& item) { return !IsMaxLevel(item) && HasEnoughMaterials(item); }

    // Each empty when there is nothing to raise.
    static ItemData* TryPickUpgradeableItemForWeapon(const WeaponData* weapon);
    static ItemData* TryPickOnboardingUpgradeableWeapon();  // the player's first weapon, else the one in his first slot
    static ItemData* TryPickHudEquippedUpgradeableWeaponPreferHighestLevel();

    static std::vector<const WeaponData*> WeaponsInQuickSlots();
};

}

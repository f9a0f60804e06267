#pragma once

#include <cstdint>

namespace Tolvane {

class ItemData;

// What the player could do with what he owns right now, and may not have found out yet.
struct GuideNeeds {
    std::int64_t newestWeapon = 0;  // the latest piece that waits to be put on; 0 for none
    bool hasUpgradableWeapon = false;
    bool isInventoryFull = false;  // of weapons
    bool hasCraftRecipeUnlocked = false;
    bool gameplayHuntUnlocked = false;  // the tower

    static GuideNeeds Look();

    // A new weapon that fits on the weapon bar without another one giving way.
    static bool CanStartNewWeaponEquipGuide(const ItemData& item);
};

}

#pragma once

#include <cstdint>

namespace Tolvane {

class ItemData;

// What the player could do with what he owns right now, and may not have found out yet.
struct GuideNeeds {
    std::int64_t newestWeapon = 0;  // the latest piece that is worth putting on; 0 for none
    bool hasUpgradableWeapon = false;
    bool isInventoryFull = false;  // of weapons
    bool hasCraftRecipeUnlocked = false;
    bool gameplayHuntUnlocked = false;  // the tower

    static GuideNeeds Look();

    // A new weapon that makes the player stronger, and for which none of another kind has to give way.
    static bool CanStartNewWeaponEquipGuide(const ItemData& item);
    // The one of them that helps most; 0 for none.
    static std::int64_t FindBestNewWeapon();
};

}

#pragma once

namespace Tolvane {

class ItemData;

// What the player could do with what he owns right now, and may not have found out yet.
struct GuideNeeds {
    bool hasNewWeapon = false;  // that is worth putting on
    bool hasUpgradableWeapon = false;
    bool isInventoryFull = false;  // of weapons
    bool hasCraftRecipeUnlocked = false;
    bool gameplayHuntUnlocked = false;  // the tower

    static GuideNeeds Look();

    // A new weapon that is stronger than the carried one of its kind. On a full bar one of another kind would have to
    // give way, and only the player can say which.
    static bool CanStartNewWeaponEquipGuide(const ItemData& item);
};

}

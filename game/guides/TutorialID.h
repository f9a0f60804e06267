#pragma once

#include <boost/describe/enum.hpp>

namespace Tolvane {

// The lessons of the game. Their numbers and names are part of the save format.
enum class TutorialID {
    None = 0,
    FirstLevel = 1,
    CharacterUpgrade = 2,
    WeaponUpgrade = 3,
    EquipNewWeaponHint = 10,
    InventoryEquipFlow = 11,
    EquipmentUpgradeFlow = 12,
    InventoryRecycleFlow = 13,
    WorkshopCraftFlow = 14,
    TrialTowerEntryFlow = 15,
};
BOOST_DESCRIBE_ENUM(TutorialID, None, FirstLevel, CharacterUpgrade, WeaponUpgrade, EquipNewWeaponHint,
                    InventoryEquipFlow, EquipmentUpgradeFlow, InventoryRecycleFlow, WorkshopCraftFlow,
                    TrialTowerEntryFlow)

}

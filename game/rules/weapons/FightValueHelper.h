#pragma once

#include <cstdint>
#include <vector>

#include "game/rules/inventory/ItemData.h"
#include "game/rules/tables/WeaponLevelUpTable.h"

namespace Tolvane {

class WeaponData;

// The power numbers that the player compares, and what raises them.
class FightValueHelper {
public:
    // Of one weapon or piece of gear, at its own level or as if it had another. -1 for what the item table does not
    // know.
    static float CalcEquipFightValue(const ItemData& item, int atLevel = 0);
    // What bonuses add to it, as a share. Buffs count only for the hero's power, as the attribute they raise.
    static float CalcTermFightValue(const std::vector<TermEntry>& terms);
    static float CalcTermFightValueWithAttributeLinkedBuffs(const std::vector<TermEntry>& terms);

    // Of the hero: the weapons in his quick slots, multiplied by what he wears.
    static int CalcCurrentPlayerFightPower();
    static std::int64_t CalcCurrentPlayerFightPowerLong();  // rounded down
    static float CalcEquippedWeaponBarFightPower();
    static float CalcEquippedWearFightPowerRatio();
    static float CalcWearFightPowerRatio(const ItemData& gear);  // what one piece adds to that

    // The piece in the inventory that a weapon of the roster stands for; empty when the player has none.
    static ItemData* TryPickInventoryItemForWeapon(const WeaponData& weapon);

    static int GetMaxLevel(const ItemData& item);
    static int GetMaxStar(const ItemData& item);
    // For the item's next level. Empty when it can't be raised.
    static std::vector<NeedItemEntry> GetLevelUpMaterials(const ItemData& item);
};

}

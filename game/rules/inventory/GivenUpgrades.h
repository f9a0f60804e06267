#pragma once

#include <algorithm>

#include "game/rules/inventory/ItemData.h"

namespace Tolvane {

// The upgrades that a weapon came with. Nobody has paid for them, so taking it apart gives nothing back for them. Each
// later one costs double: otherwise whoever puts the materials of his old weapon into such a one has all upgrades
// twice.
class GivenUpgrades {
public:
    static void Give(ItemData& weapon, int level) {
        if (level <= 1) return;
        weapon.Level = level;
        weapon.Attributes.Set(Key, level);
        weapon.Attributes.Set(PriceKey, 2);
        weapon.Attributes.Set(AttrKeys::New, 1);
    }
    // The level from which on he has paid.
    static int LevelOf(const ItemData& weapon) { return std::max(weapon.Attributes.TryGetInt(Key).value_or(1), 1); }
    // What an upgrade costs, in times its usual price.
    static int PriceOf(const ItemData& weapon) {
        return std::max(weapon.Attributes.TryGetInt(PriceKey).value_or(1), 1);
    }

private:
    static constexpr std::string_view Key = "Given", PriceKey = "UpgradePrice";
};

}

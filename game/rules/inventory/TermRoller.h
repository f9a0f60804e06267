#pragma once

#include <vector>

#include "game/rules/inventory/TermEntry.h"

namespace Tolvane {

// The random bonuses of a new weapon.
class TermRoller {
public:
    // 0 for white, one bonus, up to 4 for gold, five.
    static std::vector<TermEntry> RollByRarity(int rarity) { return Roll(GetTermCount(rarity)); }
    static int GetTermCount(int rarity);
    // No bonus comes twice; fewer when the table runs out.
    static std::vector<TermEntry> Roll(int count);
};

}

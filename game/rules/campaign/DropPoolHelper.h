#pragma once

#include <span>
#include <vector>

#include "game/rules/tables/DropPoolTable.h"

namespace Tolvane {

// Something that a pool has given.
struct DropResultItem {
    int ItemId = 0;
    int Count = 0;
    int Level = 0;  // 0 for things without one
    bool operator==(const DropResultItem&) const = default;
};

// Rolls drop pools. The same item at the same level comes as one entry. The order of the random numbers is fixed: a
// pool rolls its certain items first, then one pick after the other, and for each item its count before its level.
class DropPoolHelper {
public:
    static std::vector<DropResultItem> Roll(int dropId);
    static std::vector<DropResultItem> Roll(std::span<const int> dropIds);
    static std::vector<DropResultItem> Roll(const DropPoolTableRow& row);
    static int RollItemLevelForDropPoolRow(const DropPoolTableRow& row);
};

}

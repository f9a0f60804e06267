#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "game/rules/inventory/TermEntry.h"
#include "game/rules/tables/WeaponQualityOfStarTable.h"

namespace Tolvane {

// The random bonuses of a new piece of gear: values first, then talents. Each has a quality of its own, which decides
// how much it gives. The order of the random numbers is fixed: the qualities of all values, then each value's pick and
// amount, and the same for the talents.
class EquipmentTermRoller {
public:
    static std::vector<TermEntry> RollForEquipment(int itemTableQuality);
    static int GetTermCount(int itemTableQuality);

    // "10+20;20+40": the least and the most for a quality, from 1; qualities beyond the last are like the last. Empty
    // for a text that says nothing of the kind.
    struct ValueZone {
        int least = 0, most = 0;
    };
    static std::optional<ValueZone> TryParseRandomValueZoneSegment(std::string_view zone, int quality);

    static std::vector<int> BuildQualitySlotList(const WeaponQualityOfStarTableRow& row, int count);
    static int RollRandomValueZone(std::string_view zone, int quality);
};

}

#pragma once

#include <boost/describe/class.hpp>

#include "game/rules/tables/Table.h"

namespace Tolvane {

struct DropPoolMustItem {
    int ItemId = 0, Min = 0, Max = 0;
    bool operator==(const DropPoolMustItem&) const = default;
};
struct DropPoolRandomItem {
    int ItemId = 0, Min = 0, Max = 0, Weight = 0;
    bool operator==(const DropPoolRandomItem&) const = default;
};

struct DropPoolTableRow {
    int DropID = 0;
    std::vector<DropPoolMustItem> MustDropItems;
    std::vector<DropPoolRandomItem> RandomItems;
    bool IsSummedWeights = false;  // weights are shares of their sum; else chances out of 10000
    bool IsUnique = false;         // no random item twice
    int RandomTimes = 1;
    int WeaponLevelMin = 0, WeaponLevelMax = 0;  // of every item that drops

    static constexpr TableFormat Format{"DropPoolTable", "DropPoolTable", {"DropID"}, ByteOrderMark::Kept};
    int Key() const { return DropID; }
    bool Read(const CsvTableReader& line);
    BOOST_DESCRIBE_CLASS(DropPoolTableRow, (),
                         (DropID, IsSummedWeights, IsUnique, RandomTimes, WeaponLevelMin, WeaponLevelMax), (), ())
};

// What rewards are rolled from; see DropPoolHelper.
class DropPoolTable : public Table<DropPoolTableRow> {};

}

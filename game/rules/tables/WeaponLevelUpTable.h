#pragma once

#include <boost/describe/class.hpp>

#include "game/rules/tables/Table.h"

namespace Tolvane {

struct NeedItemEntry {
    int ItemId = 0, Count = 0;
    bool operator==(const NeedItemEntry&) const = default;
};

// What it takes to raise an item from this level to the next.
struct WeaponLevelUpRow {
    int Level = 0;
    int FragmentNumber = 0;  // of the weapon's own kind, see WeaponFragmentTypeTable
    int ComponentNumber = 0;
    std::vector<NeedItemEntry> NeedItems;

    static constexpr TableFormat Format{
        "WeaponLevelUpTable", "WeaponLevelUpTable", {"Level", "FragmentNumber", "ComponentNumber", "NeedItems"}};
    int Key() const { return Level; }
    bool Read(const CsvTableReader& line);
    BOOST_DESCRIBE_CLASS(WeaponLevelUpRow, (), (Level, FragmentNumber, ComponentNumber), (), ())
};

class WeaponLevelUpTable : public Table<WeaponLevelUpRow> {};

}

/*
 * Describes which fragment and component items go with a weapon, one row for each weapon. Rows are
 * loaded at the first lookup, and the text key makes Table find ids in capitals or small letters.
 */
#pragma once

#include <boost/describe/class.hpp>

#include "game/rules/tables/Table.h"

namespace Tolvane {

// The items that a weapon is made of.
struct WeaponFragmentTypeRow {
    std::string TypeId;  // the weapon
    int FragmentItemID = 0;
    int ComponentItemID = 0;

    static constexpr TableFormat Format{
        "WeaponFragmentTypeTable", "WeaponFragmentTypeTable", {"TypeId", "FragmentItemID", "ComponentItemID"}};
    std::string Key() const { return TypeId; }
    bool Read(const CsvTableReader& line);
    // ReadColumns fills only the members listed here; one left out would keep its default.
    BOOST_DESCRIBE_CLASS(WeaponFragmentTypeRow, (), (TypeId, FragmentItemID, ComponentItemID), (), ())
};

class WeaponFragmentTypeTable : public Table<WeaponFragmentTypeRow> {
public:
    static const WeaponFragmentTypeRow* Get(std::string_view typeId);
};

}

#pragma once

#include <boost/describe/class.hpp>

#include "game/rules/tables/Table.h"

namespace Tolvane {

struct WeaponShowAttr {
    int AttrId = 0, Value = 0;
    bool operator==(const WeaponShowAttr&) const = default;
};

struct WeaponBaseTableRow {
    std::string WeaponId;
    std::string TextId;
    int BasicLevelRation = 0;                    // damage that each level of its creation adds, basis points
    int LevelupRation = 0;                       // and each upgrade multiplies
    std::vector<WeaponShowAttr> ShowAttributes;  // as its page lists them; the damage among them counts in combat

    static constexpr TableFormat Format{"WeaponBaseTable", "WeaponBaseTable", {"WeaponId"}};
    std::string Key() const { return WeaponId; }
    bool Read(const CsvTableReader& line);
    BOOST_DESCRIBE_CLASS(WeaponBaseTableRow, (), (WeaponId, TextId, BasicLevelRation, LevelupRation), (), ())
};

class WeaponBaseTable : public Table<WeaponBaseTableRow> {
public:
    static const WeaponBaseTableRow* Get(std::string_view weaponId);
};

}

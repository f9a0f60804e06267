#pragma once

#include <boost/describe/class.hpp>

#include "game/rules/tables/Table.h"

namespace Tolvane {

struct SkillBuffTableRow {
    int IndexId = 0;
    std::string Icon;
    std::string TextId;
    std::string DescriptionId;
    std::string TypeSpec;  // "1+104": raises attribute 104

    static constexpr TableFormat Format{"SkillBuffTable", "SkillBuffTable", {"IndexId"}};
    int Key() const { return IndexId; }
    bool Read(const CsvTableReader& line);
    BOOST_DESCRIBE_CLASS(SkillBuffTableRow, (), (IndexId, Icon, TextId, DescriptionId), (), ())
};

// The talents that gear can bring along.
class SkillBuffTable : public Table<SkillBuffTableRow> {
public:
    // Empty for a buff that raises no attribute.
    static std::optional<int> TryGetAttributeIndexFromBuffTypeSpec(const SkillBuffTableRow* row);
};

}

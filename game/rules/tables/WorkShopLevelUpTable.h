#pragma once

#include <boost/describe/class.hpp>

#include "game/rules/tables/Table.h"

namespace Tolvane {

struct WorkShopLevelUpTableRow {
    int Level = 0;
    int Exp = 0;  // from this level to the next; 0 for the last

    static constexpr TableFormat Format{"WorkShopLevelUpTable", "WorkShopLevelUpTable", {"Level"}};
    int Key() const { return Level; }
    bool Read(const CsvTableReader& line);
    BOOST_DESCRIBE_CLASS(WorkShopLevelUpTableRow, (), (Level, Exp), (), ())
};

// What the workshop's experience is worth.
class WorkShopLevelUpTable : public Table<WorkShopLevelUpTableRow> {
public:
    static int ResolveLevelFromTotalExperience(int totalExperience);
    static int GetExperienceRequiredForLevel(int level);  // 0 at the last level
    static int GetExperienceIntoLevel(int totalExperience, int level);
};

}

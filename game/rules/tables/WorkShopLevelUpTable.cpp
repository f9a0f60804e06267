/*
 * Turns the workshop's total experience into a level and the progress within it, by taking off the
 * cost of each level from 1 upwards.
 */
#include "game/rules/tables/WorkShopLevelUpTable.h"

#include "game/rules/tables/ReadColumns.h"

namespace Tolvane {

bool WorkShopLevelUpTableRow::Read(const CsvTableReader& line) {
    ReadColumns(line, *this);
    return line.TryGetInt("Level", Level);
}

int WorkShopLevelUpTable::ResolveLevelFromTotalExperience(int totalExperience) {
    int level = 1;
    while (true) {
        int needed = GetExperienceRequiredForLevel(level);
        // 0 means the last level or a missing row, and ends the loop. With costs of 100 and 200, a
        // total of 150 pays for level 1, leaves 50 and returns 2.
        if (needed == 0 || totalExperience < needed) return level;
        totalExperience -= needed;
        ++level;
    }
}

int WorkShopLevelUpTable::GetExperienceRequiredForLevel(int level) {
    const WorkShopLevelUpTableRow* row = Get(std::max(level, 1));
    return row ? std::max(row->Exp, 0) : 0;
}

int WorkShopLevelUpTable::GetExperienceIntoLevel(int totalExperience, int level) {
    int remaining = std::max(totalExperience, 0);
    for (int passed = 1; passed < level && Get(passed) && remaining > 0; ++passed)
        remaining -= GetExperienceRequiredForLevel(passed);
    return std::max(remaining, 0);
}

}

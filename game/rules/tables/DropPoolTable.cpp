/*
 * Reads a drop pool: the plain columns by their descriptions, the two item lists by splitting
 * their cells at semicolons. An entry with too few numbers is left out, and the rest of the row
 * still counts.
 */
#include "game/rules/tables/DropPoolTable.h"

#include "game/rules/tables/ReadColumns.h"

namespace Tolvane {

bool DropPoolTableRow::Read(const CsvTableReader& line) {
    ReadColumns(line, *this);
    RandomTimes = std::max(RandomTimes, 1);
    for (std::string_view entry : Split(line.GetCell("MustDropItem"), ';'))
        if (std::vector<int> numbers = ParseEntry(entry); numbers.size() >= 3)
            MustDropItems.push_back({numbers[0], numbers[1], numbers[2]});
    for (std::string_view entry : Split(line.GetCell("RandomItem"), ';'))
        if (std::vector<int> numbers = ParseEntry(entry); numbers.size() >= 4)
            RandomItems.push_back({numbers[0], numbers[1], numbers[2], numbers[3]});
    return line.TryGetInt("DropID", DropID);
}

}

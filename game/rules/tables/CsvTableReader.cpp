/*
 * Cuts a text into lines and cells without copying it: the column names, the cells and the unread
 * rest are all views into the caller's text. The constructor takes the first line for the names,
 * Next() replaces the cells with those of a later line, and the getters find a column by name and
 * read the cell at the same position. Until Next() has succeeded once, every cell counts as
 * missing.
 */
#include "game/rules/tables/CsvTableReader.h"

#include <algorithm>

#include "engine/core/Fields.h"
#include "engine/core/IgnoreCase.h"
#include "engine/core/Numbers.h"
#include "engine/core/Utf8.h"

namespace Tolvane {

using namespace Engine;

CsvTableReader::CsvTableReader(std::string_view text, ByteOrderMark mark) : rest(text) {
    constexpr std::string_view Mark = "\uFEFF";
    for (std::string_view name : SplitCsvLine(TakeLine())) {
        name = Utf8::Trim(name);
        while (mark == ByteOrderMark::Ignored && name.starts_with(Mark)) name.remove_prefix(Mark.size());
        columns.push_back(name);
    }
}

bool CsvTableReader::Next() {
    while (!isAtEnd) {
        std::string_view line = TakeLine();
        if (Utf8::Trim(line).empty()) continue;
        cells = SplitCsvLine(line);
        return true;
    }
    return false;
}

std::string_view CsvTableReader::TakeLine() {
    std::size_t end = rest.find_first_of("\r\n");
    std::string_view line = rest.substr(0, end);
    // What follows the last line break is one more line, even if it is empty; Next() skips it as
    // blank.
    isAtEnd = end == rest.npos;
    if (!isAtEnd) rest.remove_prefix(end + (rest.substr(end, 2) == "\r\n" ? 2 : 1));
    return line;
}

std::vector<std::string_view> CsvTableReader::SplitCsvLine(std::string_view line) {
    std::vector<std::string_view> cells;
    while (!line.empty()) {
        bool isQuoted = line.front() == '"';
        if (isQuoted) line.remove_prefix(1);
        // With quotes, "a,b",c gives the cells a,b and c. A quote that is never closed takes the
        // rest of the line.
        std::size_t end = std::min(line.find(isQuoted ? '"' : ','), line.size());
        cells.push_back(line.substr(0, end));
        line.remove_prefix(std::min(end + isQuoted, line.size()));
        // After the comma in "x," nothing is left, so the line has one cell and not a second,
        // empty one.
        if (line.starts_with(',')) line.remove_prefix(1);
    }
    return cells;
}

int CsvTableReader::IndexOf(std::string_view column) const {
    // When two columns share a name, the first one wins.
    auto found = std::ranges::find_if(columns, [&](std::string_view name) { return EqualsIgnoringCase(name, column); });
    return found == columns.end() ? -1 : static_cast<int>(found - columns.begin());
}

bool CsvTableReader::HasCell(std::string_view column) const {
    int index = IndexOf(column);
    return index >= 0 && index < static_cast<int>(cells.size());
}

std::string_view CsvTableReader::GetCell(std::string_view column) const {
    int index = IndexOf(column);
    return index >= 0 && index < static_cast<int>(cells.size()) ? Utf8::Trim(cells[index]) : std::string_view();
}

bool CsvTableReader::TryGetInt(std::string_view column, int& value) const {
    int number = 0;
    if (!ParseText(GetCell(column), number)) return false;
    // Written only after success, since GetInt() passes its default in as the value and returns it
    // either way.
    value = number;
    return true;
}

int CsvTableReader::GetInt(std::string_view column, int otherwise) const {
    TryGetInt(column, otherwise);
    return otherwise;
}

int CsvTableReader::GetRoundedInt(std::string_view column, int otherwise) const {
    double number = 0;
    if (TryGetInt(column, otherwise) || !ParseText(GetCell(column), number)) return otherwise;
    return Numbers::ToInteger(number);
}

float CsvTableReader::GetFloat(std::string_view column, float otherwise) const {
    float number = 0;
    return ParseText(GetCell(column), number) ? number : otherwise;
}

bool CsvTableReader::GetFlag(std::string_view column, bool otherwise) const {
    std::string_view cell = GetCell(column);
    // Numbers other than 0 are a yes, so -1 is too. Of the words, an unknown one is a no; the
    // default is for blank cells.
    if (int number = 0; TryGetInt(column, number)) return number != 0;
    return cell.empty() ? otherwise : EqualsIgnoringCase(cell, "true") || EqualsIgnoringCase(cell, "yes");
}

}

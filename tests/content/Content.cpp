/*
 * Turns the text of the content files into tables of rows and gathers what is wrong with them as
 * lines of text. Read loads the files, the constructor splits each into a header and rows and
 * refuses broken formatting, then rules ask for rows through Rows and Find and complain through
 * Require or Refuse. A complaint doesn't stop the work, so one run can show many. Rows point to
 * the header of their table, so a table must stay where it was built.
 */
#include "tests/content/Content.h"

#include <algorithm>
#include <cctype>
#include <cstdlib>
#include <fstream>
#include <sstream>

namespace Tolvane {

namespace {

// A separator at the end adds no empty part, so the LF that ends a file makes no extra line, while
// "1;;2" keeps its empty middle.
std::vector<std::string> Split(const std::string& text, char separator) {
    std::vector<std::string> parts;
    std::istringstream stream(text);
    for (std::string part; std::getline(stream, part, separator);) parts.push_back(part);
    return parts;
}

// Quotes protect the commas of a cell, as the game reads it.
std::vector<std::string> SplitCells(std::string_view line) {
    std::vector<std::string> cells;
    for (std::size_t start = 0; start < line.size();) {
        bool isQuoted = line[start] == '"';
        if (isQuoted) ++start;
        std::size_t end = std::min(line.find(isQuoted ? '"' : ',', start), line.size());
        cells.emplace_back(line.substr(start, end - start));
        // Behind a quoted cell both the quote and the comma are skipped: in "a,b",c the first cell
        // ends at index 4 and the next begins at 6. An empty last cell isn't kept: a line "a," has
        // one cell.
        start = isQuoted && line.substr(end, 2) == "\"," ? end + 2 : end + 1;
    }
    return cells;
}

bool IsBlank(const std::string& text) { return text.find_first_not_of(" \t") == std::string::npos; }

}

const std::string& Row::Text(std::string_view column) const {
    static const std::string none;
    auto index = static_cast<std::size_t>(std::ranges::find(*columns, column) - columns->begin());
    // An unknown column gives the index behind the last name, and a row may lack its empty last
    // cell. Both read as empty text, provided the row has no more cells than columns.
    return index < cells.size() ? cells[index] : none;
}

int Row::Number(std::string_view column) const { return std::atoi(Text(column).c_str()); }

double Row::Decimal(std::string_view column) const { return std::atof(Text(column).c_str()); }

// An empty cell gives no lists at all, and a part that isn't a number becomes 0: "10000013++2" is
// {{10000013, 0, 2}}.
std::vector<std::vector<int>> Row::Lists(std::string_view column) const {
    std::vector<std::vector<int>> lists;
    for (const std::string& entry : Split(Text(column), ';')) {
        std::vector<int>& numbers = lists.emplace_back();
        for (const std::string& number : Split(entry, '+')) numbers.push_back(std::atoi(number.c_str()));
    }
    return lists;
}

Content::Files Content::Read(const std::filesystem::path& folder) {
    Files files;
    for (const char* part : {"tables", "plan"})
        for (const auto& file : std::filesystem::directory_iterator(folder / part)) {
            std::ostringstream text;
            // Binary mode keeps every '\r', or the constructor couldn't refuse it on a platform
            // that translates line ends.
            text << std::ifstream(file.path(), std::ios::binary).rdbuf();
            files[part + ("/" + file.path().stem().string())] = text.str();
        }
    return files;
}

Content::Content(const Files& files) {
    for (const auto& [name, text] : files) {
        std::string file = fmt::format("content/{}.csv", name);
        if (text.starts_with("\xEF\xBB\xBF")) Refuse(file + ":1", "the file begins with a byte-order mark");
        if (text.find('\r') != std::string::npos) Refuse(file, "lines end with LF alone");
        // A map never moves its entries, so the pointers that rows keep to these columns hold
        // while further tables are added.
        Table& table = tables[name];
        int number = 0;
        for (const std::string& line : Split(text, '\n')) {
            std::string place = fmt::format("{}:{}", file, ++number);
            std::vector<std::string> cells = SplitCells(line);
            if (number == 1) table.columns = cells;
            else if (!IsBlank(line)) table.rows.emplace_back(table.columns, cells, place);
            if (cells.size() > table.columns.size())
                Refuse(place, "more cells than columns; a text with a comma stands in quotes");
            // SplitCells takes the outer quotes off, so a quote that is still here stood inside a
            // cell.
            if (std::ranges::any_of(cells, [](auto& cell) { return cell.find('"') != std::string::npos; }))
                Refuse(place, "quotes stand around a cell, never within");
        }
    }
}

const std::vector<Row>& Content::Rows(const std::string& table) const {
    static const std::vector<Row> none;
    auto found = tables.find(table);
    return found == tables.end() ? none : found->second.rows;
}

const Row* Content::Find(const std::string& table, std::string_view column, std::string_view value) const {
    const std::vector<Row>& rows = Rows(table);
    auto found = std::ranges::find_if(rows, [&](const Row& row) { return row.Text(column) == value; });
    return found == rows.end() ? nullptr : &*found;
}

void Content::Refuse(const std::string& place, const std::string& complaint) {
    complaints.push_back(fmt::format("{}: {}", place, complaint));
}

void Content::RequireItem(int id, const Row& row) {
    Require(Find("tables/ItemTable", "ItemId", id), row, "there is no item {}", id);
}

void Content::RequirePool(int id, const Row& row) {
    Require(Find("tables/DropPoolTable", "DropID", id), row, "there is no drop pool {}", id);
}

// The game looks texts up without regard to capital letters.
void Content::RequireText(const std::string& id, const std::string& place) {
    bool isThere = std::ranges::any_of(Rows("tables/LanguageTable"), [&](const Row& text) {
        return std::ranges::equal(text.Text("TextId"), id, {}, ::tolower, ::tolower);
    });
    if (!isThere) Refuse(place, fmt::format("there is no text {}", id));
}

}

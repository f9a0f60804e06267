#pragma once

#include <string_view>
#include <vector>

namespace Tolvane {

// What becomes of the invisible sign that some programs write in front of a text.
enum class ByteOrderMark {
    Ignored,
    Kept,  // as a part of the first column's name, which nobody finds then
};

// Walks through a comma-separated text whose first line names the columns:
//
//     for (CsvTableReader line(text); line.Next();)
//         prices[line.GetInt("ID")] = line.GetInt("Price", 10);
//
// Column names are found in capitals or small letters. A cell that begins with a double quote may hold commas; a quote
// inside it can't be written. A cell that is missing or holds no such value gives the default.
class CsvTableReader {
public:
    // The text must live as long as the reader.
    explicit CsvTableReader(std::string_view text, ByteOrderMark mark = ByteOrderMark::Ignored);

    // False for a text that ends with its first line.
    bool HasLines() const { return !isAtEnd; }
    bool HasColumn(std::string_view column) const { return IndexOf(column) >= 0; }
    // On to the next line that is not blank; false behind the last.
    bool Next();

    bool HasCell(std::string_view column) const;                // lines may end early
    std::string_view GetCell(std::string_view column) const;    // without white space around it
    bool TryGetInt(std::string_view column, int& value) const;  // changes the value only when it is there
    int GetInt(std::string_view column, int otherwise = 0) const;
    int GetRoundedInt(std::string_view column, int otherwise = 0) const;  // takes 12.5 as well
    float GetFloat(std::string_view column, float otherwise = 0) const;
    bool GetFlag(std::string_view column, bool otherwise = false) const;  // 1, "true" and "yes" are a yes

    const std::vector<std::string_view>& Columns() const { return columns; }
    const std::vector<std::string_view>& Cells() const { return cells; }  // as written

    static std::vector<std::string_view> SplitCsvLine(std::string_view line);

private:
    int IndexOf(std::string_view column) const;
    std::string_view TakeLine();

    std::string_view rest;
    bool isAtEnd = false;
    std::vector<std::string_view> columns, cells;
};

}

#pragma once

#include <fmt/format.h>

#include <filesystem>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace Tolvane {

// A line of a table. Cells are asked for by the name of their column; what can't be read is empty or 0, since the
// format of every cell is checked before the rules run.
class Row {
public:
    Row(const std::vector<std::string>& columns, std::vector<std::string> cells, std::string place)
        : columns(&columns), cells(std::move(cells)), place(std::move(place)) {}

    const std::string& Text(std::string_view column) const;
    int Number(std::string_view column) const;
    double Decimal(std::string_view column) const;
    // "10000001+5;10000002+1" is {{10000001, 5}, {10000002, 1}}.
    std::vector<std::vector<int>> Lists(std::string_view column) const;

    const std::string& Place() const { return place; }  // "content/tables/ItemTable.csv:12"

private:
    const std::vector<std::string>* columns;
    std::vector<std::string> cells;
    std::string place;
};

struct Table {
    std::vector<std::string> columns;
    std::vector<Row> rows;
};

// All tables, and what is wrong with them.
class Content {
public:
    // The texts of the files by their name: "tables/ItemTable" or "plan/levels".
    using Files = std::map<std::string, std::string>;
    static Files Read(const std::filesystem::path& folder);

    explicit Content(const Files& files);
    Content(const Content&) = delete;

    const std::vector<Row>& Rows(const std::string& table) const;
    // The first row whose cell reads so, or nothing.
    const Row* Find(const std::string& table, std::string_view column, std::string_view value) const;
    const Row* Find(const std::string& table, std::string_view column, int value) const {
        return Find(table, column, std::to_string(value));
    }
    const std::map<std::string, Table>& Tables() const { return tables; }

    // A rule: the condition holds, or the complaint is kept together with the place of the row.
    template <class... Args>
    void Require(bool condition, const Row& row, fmt::format_string<Args...> complaint, Args&&... args) {
        if (!condition) Refuse(row.Place(), fmt::format(complaint, std::forward<Args>(args)...));
    }
    void Refuse(const std::string& place, const std::string& complaint);

    // Rules that many areas share.
    void RequireItem(int id, const Row& row);
    void RequirePool(int id, const Row& row);
    void RequireText(const std::string& id, const std::string& place);

    const std::vector<std::string>& Complaints() const { return complaints; }

private:
    std::map<std::string, Table> tables;
    std::vector<std::string> complaints;
};

}

#pragma once

#include <fmt/format.h>

#include <array>
#include <cstdint>
#include <deque>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/core/IgnoreCase.h"
#include "engine/scene/Resources.h"
#include "game/rules/tables/CsvTableReader.h"

namespace Tolvane {

using namespace Engine;

// What a table is called, where it lies and what it can't do without.
struct TableFormat {
    std::string_view name;  // in the log
    std::string_view file;  // content/tables/<file>.csv
    std::array<std::string_view, 4> requiredColumns;
    ByteOrderMark mark = ByteOrderMark::Ignored;
    std::string_view loggedEnding = ".csv";

    // Empty, with a warning, when there is none.
    std::string ReadText() const;
    // False, with a warning, when a required column is missing.
    bool Accepts(const CsvTableReader& text) const;
    void WarnOfSecond(std::string_view key) const;  // one row has taken the place of another
};

// The rows of one file in content/tables, read at their first use. A row knows its key and how it is read:
//
//     struct PriceRow {
//         int Id = 0;
//         int Price = 10;  // when the table says nothing
//
//         static constexpr TableFormat Format{"PriceTable", "Prices", {"ID"}};
//         int Key() const { return Id; }
//         bool Read(const CsvTableReader& line);  // false: no row of this table; see ReadColumns.h
//     };
//     class PriceTable : public Table<PriceRow> {};
//
//     if (const PriceRow* row = PriceTable::Get(7)) Pay(row->Price);
//
// Rows never change and stay valid for as long as the game runs. Names as keys are found in capitals or small letters.
template <class Row>
class Table {
public:
    using Key = decltype(std::declval<const Row&>().Key());
    using KeyArgument = std::conditional_t<std::is_same_v<Key, std::string>, std::string_view, Key>;

    // Empty when there is no such row. Of rows with the same key the last one counts.
    static const Row* Get(KeyArgument key) {
        const Content& table = Loaded();
        auto found = table.places.find(key);
        return found == table.places.end() ? nullptr : table.rows[found->second];
    }
    // One for each key, in the order of the file.
    static const std::vector<const Row*>& EnumerateRows() { return Loaded().rows; }
    // Also those whose key comes again further down.
    static const std::vector<const Row*>& GetAllRows() { return Loaded().allRows; }
    static int LoadedCount() { return static_cast<int>(Loaded().rows.size()); }

    static void EnsureLoaded() { Loaded(); }
    static void Reload() { Load(TheContent()); }
    // Grows with every reading of a changed file.
    static int Version() { return Loaded().version; }

private:
    using Places = std::conditional_t<std::is_same_v<Key, std::string>, NameMap<std::size_t>,
                                      std::unordered_map<Key, std::size_t>>;
    struct Content {
        int edition = 0;  // of the resources it was read from
        int version = 0;
        std::string text;
        Places places;
        std::vector<const Row*> rows, allRows;
        std::deque<Row> everRead;  // somebody may still hold rows from before a reload
    };
    static Content& TheContent() {
        static Content content;
        return content;
    }
    static const Content& Loaded() {
        Content& table = TheContent();
        if (table.edition != Resources::Edition()) Load(table);
        return table;
    }
    static void Load(Content& table) {
        // First of all, so that a missing file is looked for only once.
        table.edition = Resources::Edition();
        std::string text = Row::Format.ReadText();
        if (text == table.text) return;
        table.text = std::move(text);
        ++table.version;
        table.places.clear();
        table.rows.clear();
        table.allRows.clear();
        CsvTableReader line(table.text, Row::Format.mark);
        if (!Row::Format.Accepts(line)) return;
        while (line.Next())
            if (Row row; row.Read(line)) Add(table, std::move(row));
    }
    static void Add(Content& table, Row&& read) {
        const Row* row = &table.everRead.emplace_back(std::move(read));
        auto [place, isNew] = table.places.try_emplace(row->Key(), table.rows.size());
        if (isNew) {
            table.rows.push_back(row);
        } else {
            table.rows[place->second] = row;
            Row::Format.WarnOfSecond(fmt::to_string(row->Key()));
        }
        table.allRows.push_back(row);
    }
};

// Something that is made of a table's rows, such as another way to find them: at its first use, and again after the
// table has changed.
//
//     static MadeOf<PriceTable, std::multimap<int, const PriceRow*>> byPrice([] { ... });
//     byPrice->find(10);
template <class TableType, class Value>
class MadeOf {
public:
    explicit MadeOf(Value (*make)()) : make(make) {}
    const Value* operator->() {
        if (int version = TableType::Version(); version != madeFor) {
            value = make();
            madeFor = version;
        }
        return &value;
    }

private:
    Value (*make)();
    Value value;
    int madeFor = -1;
};

}

#pragma once

#include "game/rules/tables/ReadColumns.h"
#include "game/rules/tables/Table.h"

namespace Tolvane {

struct PrivilegeConfigRow {
    int ID = 0;
    std::string Description;  // text that tells what it is good for
    int Type = 0, Value = 0;

    static constexpr TableFormat Format{"PrivilegeTable", "PrivilegeTable", {"ID"}};
    int Key() const { return ID; }
    bool Read(const CsvTableReader& line) {
        ReadColumns(line, *this);
        return ID > 0;
    }
    BOOST_DESCRIBE_CLASS(PrivilegeConfigRow, (), (ID, Description, Type, Value), (), ())
};

// What the privileges of a pass are called.
class PrivilegeTable : public Table<PrivilegeConfigRow> {};

}

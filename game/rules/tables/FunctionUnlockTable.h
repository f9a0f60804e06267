#pragma once

#include <boost/describe/class.hpp>

#include "game/rules/tables/Table.h"

namespace Tolvane {

struct FunctionUnlockTableRow {
    int ID = 0;  // a FunctionUnlockFeature
    std::string Des;
    std::string TargetTypeParam;  // see ConditionCheckRegistry; blank: open from the start

    static constexpr TableFormat Format{"FunctionUnlockTable", "FunctionUnlock", {"ID"}};
    int Key() const { return ID; }
    bool Read(const CsvTableReader& line);
    BOOST_DESCRIBE_CLASS(FunctionUnlockTableRow, (), (ID, Des, TargetTypeParam), (), ())
};

// When the game's features open.
class FunctionUnlockTable : public Table<FunctionUnlockTableRow> {};

}

#pragma once

#include <boost/describe/class.hpp>

#include "game/rules/tables/Table.h"

namespace Tolvane {

struct GlobeTableRow {
    int ID = 0;
    std::string Des;       // for designers
    int Value = 0;         // 0 also for a blank cell and for texts
    std::string RawValue;  // the same cell as it is written

    static constexpr TableFormat Format{"GlobeTable", "GlobeTable", {"ID"}};
    int Key() const { return ID; }
    bool Read(const CsvTableReader& line);
    BOOST_DESCRIBE_CLASS(GlobeTableRow, (), (ID, Des, Value), (), ())
};

// Numbered constants that designers tune. Every reader brings his own default for a row that is not there.
class GlobeTable : public Table<GlobeTableRow> {
public:
    static int GetValue(int id, int otherwise);
    static std::string GetRawValue(int id, std::string_view otherwise);
};

}

#pragma once

#include <boost/describe/class.hpp>

#include "game/rules/tables/TermTable.h"

namespace Tolvane {

// A bonus that a new weapon may get.
struct WeaponRandomTermTableRow {
    int Id = 0;
    std::string Term;
    std::string Icon;  // for an attribute that has none of its own
    std::string Name;
    std::string Des;
    int Min = 0, Max = 0;
    int Type = 0;
    int Value = 0;        // the buff or the attribute it raises
    int Probability = 0;  // weight among the others

    static constexpr TableFormat Format{"WeaponRandomTermTable", "WeaponRandomTermTable", {"ID"}};
    int Key() const { return Id; }
    bool IsBuff() const { return Type == 2; }
    bool Read(const CsvTableReader& line);
    BOOST_DESCRIBE_CLASS(WeaponRandomTermTableRow, (), (Id, Term, Icon, Name, Des, Min, Max, Type, Value, Probability),
                         (), ())
};

class WeaponRandomTermTable : public TermTable<WeaponRandomTermTableRow> {};

}

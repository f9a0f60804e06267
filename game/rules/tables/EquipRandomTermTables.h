#pragma once

#include <boost/describe/class.hpp>

#include "game/rules/tables/TermTable.h"

namespace Tolvane {

// A bonus that a new piece of gear may get.
struct EquipRandomTermRow {
    int Id = 0;
    std::string Term;
    std::string RandomValueZone;  // least and most by quality: "10+20;20+40;40+80"
    int Type = 0;                 // 1: a value, 2: a talent
    int Value = 0;                // the attribute or the buff it raises
    int Probability = 0;          // weight among the others

    int Key() const { return Id; }
    bool Read(const CsvTableReader& line);
    BOOST_DESCRIBE_CLASS(EquipRandomTermRow, (), (Id, Term, RandomValueZone, Type, Value, Probability), (), ())
};

struct EquipRandomValueTermTableRow : EquipRandomTermRow {
    static constexpr TableFormat Format{"EquipRandomValueTermTable", "EquipRandomValueTermTable", {"ID"}};
};
struct EquipRandomTalentTermTableRow : EquipRandomTermRow {
    static constexpr TableFormat Format{"EquipRandomTalentTermTable", "EquipRandomTalentTermTable", {"ID"}};
};

class EquipRandomValueTermTable : public TermTable<EquipRandomValueTermTableRow> {};
class EquipRandomTalentTermTable : public TermTable<EquipRandomTalentTermTableRow> {};

}

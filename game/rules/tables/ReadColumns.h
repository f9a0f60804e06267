/*
 * Fills a row from a line of CSV without code for each column. Boost.Describe lists the row's
 * public members, and the type of each one selects a ReadColumn overload at compile time. The
 * member's name is also the column's name, so renaming a member makes it read another column. A
 * member whose type has no overload, such as a list of pairs, must stay out of the description and
 * be set in the row's own Read after ReadColumns.
 */
#pragma once

#include <boost/describe/class.hpp>
#include <boost/describe/enumerators.hpp>
#include <boost/describe/members.hpp>
#include <boost/mp11/algorithm.hpp>

#include "game/rules/tables/CellLists.h"
#include "game/rules/tables/CsvTableReader.h"

namespace Tolvane {

inline void ReadColumn(const CsvTableReader& line, std::string_view column, int& value) {
    line.TryGetInt(column, value);
}
inline void ReadColumn(const CsvTableReader& line, std::string_view column, float& value) {
    value = line.GetFloat(column, value);
}
// Texts and lists hand no default to the reader: whatever GetCell returns replaces the value.
inline void ReadColumn(const CsvTableReader& line, std::string_view column, std::string& value) {
    value = line.GetCell(column);
}
inline void ReadColumn(const CsvTableReader& line, std::string_view column, bool& value) {
    value = line.GetFlag(column, value);
}
inline void ReadColumn(const CsvTableReader& line, std::string_view column, std::vector<int>& value) {
    value = ParseInts(line.GetCell(column));
}
// Takes only numbers that the enumeration has.
template <class Enumeration>
requires std::is_enum_v<Enumeration>
void ReadColumn(const CsvTableReader& line, std::string_view column, Enumeration& value) {
    // Read into a local first, so that a number unknown to the enumeration never reaches the row.
    // With enumerators 0, 1 and 2, a cell of 7 leaves the value as it was.
    int number = 0;
    if (!line.TryGetInt(column, number)) return;
    boost::mp11::mp_for_each<boost::describe::describe_enumerators<Enumeration>>([&](auto known) {
        if (static_cast<int>(known.value) == number) value = known.value;
    });
}

// Fills the described members of a row, each from the column of its name. What the line does not tell stays as it is.
template <class Row>
void ReadColumns(const CsvTableReader& line, Row& row) {
    using Members =
        boost::describe::describe_members<Row, boost::describe::mod_public | boost::describe::mod_inherited>;
    // Each member comes as a type of its own, so this lambda is compiled once for each and calls
    // the overload for that field.
    boost::mp11::mp_for_each<Members>([&](auto member) { ReadColumn(line, member.name, row.*member.pointer); });
}

}

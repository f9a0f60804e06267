#pragma once

#include "game/rules/tables/Table.h"

namespace Tolvane {

enum class IdleTalkRole { Player = 1, Enemy = 2 };

// A line that somebody may say when nothing else happens.
struct IdleTalkTableRow {
    int Id = 0;
    std::string LanguageId;
    IdleTalkRole Role{};
    int RandomWeight = 0;

    static constexpr TableFormat Format{"IdleTalkTable", "IdleTalk", {"Id", "LanguageId", "Role", "RandomWeight"}};
    int Key() const { return Id; }
    bool Read(const CsvTableReader& line);
};

class IdleTalkTable : public Table<IdleTalkTableRow> {
public:
    static std::vector<const IdleTalkTableRow*> GetRowsByRole(IdleTalkRole role);
    // One of them, the heavier the likelier; empty when that one has nothing to say.
    static const IdleTalkTableRow* RollByRole(IdleTalkRole role);
};

}

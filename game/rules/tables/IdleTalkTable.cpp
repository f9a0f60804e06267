/*
 * Reads the idle lines of player and enemy and picks one of them at random by weight. The row
 * pointers handed out belong to the table.
 */
#include "game/rules/tables/IdleTalkTable.h"

#include "game/rules/inventory/WeightedPick.h"
#include "game/services/CoreExtensions.h"

namespace Tolvane {

bool IdleTalkTableRow::Read(const CsvTableReader& line) {
    Id = line.GetInt("Id");
    LanguageId = line.GetCell("LanguageId");
    Role = static_cast<IdleTalkRole>(line.GetInt("Role"));
    RandomWeight = line.GetInt("RandomWeight");
    // The cast above accepts any number, so a role other than 1 or 2 is refused here.
    return Id > 0 && !LanguageId.empty() && (Role == IdleTalkRole::Player || Role == IdleTalkRole::Enemy);
}

std::vector<const IdleTalkTableRow*> IdleTalkTable::GetRowsByRole(IdleTalkRole role) {
    std::vector<const IdleTalkTableRow*> rows;
    std::ranges::copy_if(GetAllRows(), std::back_inserter(rows),
                         [=](const IdleTalkTableRow* row) { return row->Role == role; });
    return rows;
}

const IdleTalkTableRow* IdleTalkTable::RollByRole(IdleTalkRole role) {
    std::vector<const IdleTalkTableRow*> rows = GetRowsByRole(role);
    if (rows.empty()) return nullptr;
    auto picked = PickWeighted(rows, [](const IdleTalkTableRow* row) { return row->RandomWeight; });
    // When the weighted pick chooses nothing, one of the lines is still drawn, without regard to
    // weight.
    return picked != rows.end() ? *picked : CoreExtensions::GetRandomItem(rows);
}

}

/*
 * Draws the bonuses of a weapon from a weighted table, with the number set by rarity. Rarities
 * outside 0 to 4 get one bonus.
 */
#include "game/rules/inventory/TermRoller.h"

#include "game/rules/inventory/WeightedPick.h"
#include "game/rules/tables/WeaponRandomTermTable.h"

namespace Tolvane {

using namespace Engine;

int TermRoller::GetTermCount(int rarity) { return rarity >= 0 && rarity < 5 ? rarity + 1 : 1; }

std::vector<TermEntry> TermRoller::Roll(int count) {
    std::vector<const WeaponRandomTermTableRow*> pool = WeaponRandomTermTable::EnumerateRows();
    std::vector<TermEntry> terms;
    for (int i = 0; i < count; ++i) {
        auto picked = PickWeighted(pool, [](const auto* row) { return row->Probability; });
        // Nothing is left to draw, or what is left has no weight above 0.
        if (picked == pool.end()) break;
        const WeaponRandomTermTableRow& row = **picked;
        TermEntryKind kind = row.IsBuff() ? TermEntryKind::Buff : TermEntryKind::Attribute;
        terms.push_back({kind, row.Value, Random::Between(row.Min, row.Max), 0});
        // The pool is a local list of pointers, so the table stays whole. With weights 1, 1 and 2,
        // drawing the 2 leaves the others at one half each.
        pool.erase(picked);
    }
    return terms;
}

}

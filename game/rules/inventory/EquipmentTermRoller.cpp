/*
 * Rolls the bonuses of new gear from weighted tables. RollForEquipment finds the row for the
 * item's quality, has BuildQualitySlotList draw a list of qualities, and RollTerms then picks one
 * term for each of them, first for values, then for talents. The quality of a term selects the
 * zone from which its amount is drawn. Moving a call changes which random number goes where.
 */
#include "game/rules/inventory/EquipmentTermRoller.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "game/rules/inventory/WeightedPick.h"
#include "game/rules/tables/CellLists.h"
#include "game/rules/tables/EquipRandomTermTables.h"

namespace Tolvane {

using namespace Engine;

namespace {

struct QualityWeight {
    int Quality = 0, Weight = 0;
};

// When nothing can be picked, the first quality of the pool stands in. An empty pool gives 0,
// which BuildQualitySlotList replaces.
int PickWeightedQuality(const std::vector<QualityWeight>& pool) {
    auto picked = PickWeighted(pool, [](const QualityWeight& option) { return option.Weight; });
    if (picked != pool.end()) return picked->Quality;
    return pool.empty() ? 0 : pool.front().Quality;
}

// The rows made for this kind of bonus; all of them when none is.
template <class Table>
std::vector<const EquipRandomTermRow*> GetRowsByType(int type) {
    const auto& all = Table::EnumerateRows();
    std::vector<const EquipRandomTermRow*> rows(all.begin(), all.end());
    auto isOther = [type](const EquipRandomTermRow* row) { return row->Type != type; };
    if (!std::ranges::all_of(rows, isOther)) std::erase_if(rows, isOther);
    return rows;
}

// Takes rows by value, because it strikes out what has been picked.
void RollTerms(TermEntryKind kind, std::vector<const EquipRandomTermRow*> rows, const std::vector<int>& qualities,
               std::vector<TermEntry>& terms) {
    for (int quality : qualities) {
        auto picked = PickWeighted(rows, [](const EquipRandomTermRow* row) { return row->Probability; });
        // Rows can run out before the qualities do, so a piece may get fewer terms than planned.
        if (picked == rows.end()) return;
        const EquipRandomTermRow& row = **picked;
        terms.push_back(
            {kind, row.Value, EquipmentTermRoller::RollRandomValueZone(row.RandomValueZone, quality), quality});
        // Strikes out all rows with this Value, not just the picked one, so a list of rows never
        // gives the same Value twice.
        std::erase_if(rows, [value = row.Value](const EquipRandomTermRow* other) { return other->Value == value; });
    }
}

}

std::vector<TermEntry> EquipmentTermRoller::RollForEquipment(int itemTableQuality) {
    constexpr int ValueRows = 1, TalentRows = 2;
    if (itemTableQuality <= 0) return {};
    const WeaponQualityOfStarTableRow* row = WeaponQualityOfStarTable::Get(itemTableQuality);
    if (!row) {
        Log::Warning("[EquipmentTermRoller] WeaponQualityOfStarTable 无 Quality={}", itemTableQuality);
        return {};
    }
    std::vector<TermEntry> terms;
    RollTerms(TermEntryKind::Attribute, GetRowsByType<EquipRandomValueTermTable>(ValueRows),
              BuildQualitySlotList(*row, row->EquipValueMaxterm), terms);
    RollTerms(TermEntryKind::Buff, GetRowsByType<EquipRandomTalentTermTable>(TalentRows),
              BuildQualitySlotList(*row, row->EquipTalentMaxterm), terms);
    return terms;
}

// The most terms a piece can get; RollTerms may stop earlier. Negative maxima count as 0, as they
// do when rolling.
int EquipmentTermRoller::GetTermCount(int itemTableQuality) {
    const WeaponQualityOfStarTableRow* row = WeaponQualityOfStarTable::Get(itemTableQuality);
    return row ? std::max(row->EquipValueMaxterm, 0) + std::max(row->EquipTalentMaxterm, 0) : 0;
}

// The first slot has the guaranteed quality, at least 1, and the others are drawn. With
// MustQuality 3, a count of 3 and draws of 2 and 0, the list is 3, 2, 3.
std::vector<int> EquipmentTermRoller::BuildQualitySlotList(const WeaponQualityOfStarTableRow& row, int count) {
    if (count <= 0) return {};
    const auto pool = ParsePairs<QualityWeight>(row.PoolofTalentTerm);
    std::vector<int> qualities = {std::max(row.MustQuality, 1)};
    while (static_cast<int>(qualities.size()) < count) {
        int quality = PickWeightedQuality(pool);
        qualities.push_back(quality > 0 ? quality : qualities.front());
    }
    return qualities;
}

std::optional<EquipmentTermRoller::ValueZone> EquipmentTermRoller::TryParseRandomValueZoneSegment(std::string_view zone,
                                                                                                  int quality) {
    std::vector<std::string_view> segments = Split(zone, ';');
    // For "10+20;20+40", quality 1 takes the first segment and quality 5 the second, as min(4, 1)
    // is 1. Qualities below 1 count as 1.
    std::string_view segment = segments[std::min<std::size_t>(std::max(quality - 1, 0), segments.size() - 1)];
    std::size_t plus = segment.find('+');
    if (plus == segment.npos || plus == 0 || plus == segment.size() - 1) return {};
    // An unreadable least becomes 0 and an unreadable most equals the least, so "10+x" means
    // exactly 10. Swapped ends are put in order: "40+20" gives 20 to 40.
    int min = ParseInt(segment.substr(0, plus)).value_or(0);
    int max = ParseInt(segment.substr(plus + 1)).value_or(min);
    return ValueZone{std::min(min, max), std::max(min, max)};
}

int EquipmentTermRoller::RollRandomValueZone(std::string_view text, int quality) {
    std::optional<ValueZone> zone = TryParseRandomValueZoneSegment(text, quality);
    return zone ? Random::Between(zone->least, zone->most) : 0;
}

}

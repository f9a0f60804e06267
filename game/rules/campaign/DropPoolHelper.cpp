/*
 * Rolls rows of the drop pool table into a merged list of items. Each Roll starts an empty list,
 * which RollInto fills pool by pool, passing every item through RollItem and Merge, and LogSummary
 * reports at the end. The draws come from the shared random numbers, so an added, dropped or moved
 * draw changes what the later ones give.
 */
#include "game/rules/campaign/DropPoolHelper.h"

#include <fmt/ranges.h>

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/core/Random.h"

namespace Tolvane {

using namespace Engine;

namespace {

// The range of a draw in pools whose weights are not summed. Weights of 2500 and 5000 give the
// first item for 0 to 2499, the second for 2500 to 7499 and nothing from 7500 on.
constexpr int Certain = 10000;

void Merge(std::vector<DropResultItem>& results, const DropResultItem& item) {
    for (DropResultItem& known : results)
        if (known.ItemId == item.ItemId && known.Level == item.Level) {
            // Added in 64 bits, as two large counts could overflow an int before they are clamped.
            known.Count = Numbers::Clamp(std::int64_t{known.Count} + item.Count);
            return;
        }
    results.push_back(item);
}

void RollItem(const DropPoolTableRow& row, int itemId, int min, int max, std::vector<DropResultItem>& results) {
    int count = Random::Between(min, max);
    // A count of 0 leaves no entry, and no level is drawn for it either.
    if (count > 0) Merge(results, {itemId, count, DropPoolHelper::RollItemLevelForDropPoolRow(row)});
}

// Empty when this pick gives nothing.
std::optional<std::size_t> Pick(const DropPoolTableRow& row, const std::vector<bool>& isTaken) {
    std::int64_t total = Certain;
    if (row.IsSummedWeights) {
        // Taken items no longer count, so the others share the whole range; once all are taken the
        // sum is 0 and there is nothing to pick.
        total = 0;
        for (std::size_t i = 0; i < row.RandomItems.size(); ++i)
            if (!isTaken[i]) total += row.RandomItems[i].Weight;
        if (total <= 0) return std::nullopt;
    }
    int drawn = Random::Range(0, Numbers::Clamp(total));
    std::int64_t reached = 0;
    for (std::size_t i = 0; i < row.RandomItems.size(); ++i) {
        if (isTaken[i]) continue;
        reached += row.RandomItems[i].Weight;
        if (drawn < reached) return i;
    }
    return std::nullopt;
}

void RollInto(const DropPoolTableRow& row, std::vector<DropResultItem>& results) {
    for (const DropPoolMustItem& item : row.MustDropItems) RollItem(row, item.ItemId, item.Min, item.Max, results);
    // Marked by position and only for this roll of the pool, so an id that is asked for twice
    // starts afresh.
    std::vector<bool> isTaken(row.RandomItems.size());
    for (int i = 0; i < row.RandomTimes && !row.RandomItems.empty(); ++i) {
        std::optional<std::size_t> picked = Pick(row, isTaken);
        if (!picked) return;
        isTaken[*picked] = row.IsUnique;
        const DropPoolRandomItem& item = row.RandomItems[*picked];
        RollItem(row, item.ItemId, item.Min, item.Max, results);
    }
}

// Takes the results as a copy, since sorting them for the log must not change the order in which
// the caller returns them.
void LogSummary(std::span<const int> dropIds, std::vector<DropResultItem> results) {
    std::ranges::stable_sort(results, {}, &DropResultItem::ItemId);
    std::string items;
    for (const DropResultItem& item : results) {
        items += fmt::format("{}{}x{}", items.empty() ? "" : ", ", item.ItemId, item.Count);
        if (item.Level > 0) items += fmt::format("@L{}", item.Level);
    }
    std::string ids = dropIds.empty() ? "(空)" : fmt::format("{}", fmt::join(dropIds, ", "));
    if (items.empty()) Log::Info("[DropPool] 掉落池列表=[{}] → Roll 后道具列表=(无)", ids);
    else Log::Info("[DropPool] 掉落池列表=[{}] → Roll 后道具列表=[{}]", ids, items);
}

}

std::vector<DropResultItem> DropPoolHelper::Roll(std::span<const int> dropIds) {
    std::vector<DropResultItem> results;
    std::vector<int> asked;
    for (int id : dropIds) {
        if (id <= 0) continue;
        asked.push_back(id);
        if (const DropPoolTableRow* row = DropPoolTable::Get(id)) RollInto(*row, results);
        else Log::Warning("[DropPoolHelper] DropID {} 不存在", id);
    }
    LogSummary(asked, results);
    return results;
}

std::vector<DropResultItem> DropPoolHelper::Roll(int dropId) {
    if (const DropPoolTableRow* row = DropPoolTable::Get(dropId)) return Roll(*row);
    Log::Warning("[DropPoolHelper] DropID {} 不存在", dropId);
    return {};
}

std::vector<DropResultItem> DropPoolHelper::Roll(const DropPoolTableRow& row) {
    std::vector<DropResultItem> results;
    RollInto(row, results);
    LogSummary({&row.DropID, 1}, results);
    return results;
}

int DropPoolHelper::RollItemLevelForDropPoolRow(const DropPoolTableRow& row) {
    if (row.WeaponLevelMin <= 0 && row.WeaponLevelMax <= 0) return 0;
    // A missing lower bound counts as 1, and an upper bound below the lower one is raised to it: 0
    // and 5 become 1 to 5, while 3 and 0 become exactly 3.
    int lowest = std::max(row.WeaponLevelMin, 1);
    return Random::Between(lowest, std::max(row.WeaponLevelMax, lowest));
}

}

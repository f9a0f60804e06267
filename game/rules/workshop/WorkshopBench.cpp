/*
 * Counts what lies on the bench and works out how many whole batches of a recipe it makes.
 * ResolveBatchCount chooses between three ways of counting: by quality for merged gear, line by
 * line for listed materials, and by the plain total for the rest. CountTowards uses totals alone
 * to find the next number to reach. Nothing here changes the slots.
 */
#include "game/rules/workshop/WorkshopBench.h"

#include <algorithm>

#include "game/rules/tables/ItemTable.h"

namespace Tolvane {

namespace {

// 6 units at 3 per batch make 2, but 7 make 0, since a remainder voids the whole count.
int WholeBatches(int units, int perBatch) { return perBatch > 0 && units % perBatch == 0 ? units / perBatch : 0; }

// Of recipes that list their materials; each line must make the same number of batches.
int BatchesOfLines(const WorkshopBench& bench, const WorkShopFunctionRow& recipe) {
    int batches = 0;
    for (int line = 0; const WorkshopNeedStack& need : recipe.NeedItems) {
        // The line number advances before unused lines are skipped, so it stays the position in
        // NeedItems that the slots refer to.
        int committed = bench.CountOnLine(line++);
        if (need.ItemId <= 0) continue;
        int possible = WholeBatches(committed, std::max(need.Count, 1));
        // With needs of 2 and 3, holding 4 and 6 makes 2 batches, while 4 and 3 would make 2 and 1
        // and so gives 0. A batches value of 0 means that no line has been counted yet.
        if (possible == 0 || (batches != 0 && possible != batches)) return 0;
        batches = possible;
    }
    return batches;
}

// For taking listed things apart the number grows line by line, then by whole batches.
int GrowLineByLine(const WorkShopFunctionRow& recipe, int committed) {
    int target = 0;
    for (const WorkshopNeedStack& need : recipe.NeedItems) {
        if (need.ItemId <= 0) continue;
        target += std::max(need.Count, 1);
        // With needs of 2 and 3, the target is 2 for up to 2 units and 5 for up to 5; beyond that,
        // whole batches of 5 count, so 6 units aim at 10.
        if (committed <= target) return target;
    }
    int batch = std::max(target, 1);
    return (committed + batch - 1) / batch * batch;
}

}

int WorkshopBench::GetVirtuallyCommittedStackTotal(int itemId) const {
    int total = 0;
    for (const WorkshopCommittedSlot& slot : Slots)
        if (!slot.IsInstanced() && slot.ItemId == itemId) total += slot.Count;
    return total;
}

bool WorkshopBench::IsInstanceVirtuallyCommitted(std::int64_t instanceId) const {
    // Stacks carry the id 0, so without the first test an id of 0 would match any stack.
    return instanceId != 0 && std::ranges::find(Slots, instanceId, &WorkshopCommittedSlot::InstanceId) != Slots.end();
}

int WorkshopBench::GetCraftCommittedTotalUnitCount() const {
    int total = 0;
    for (const WorkshopCommittedSlot& slot : Slots) total += slot.Count;
    return total;
}

int WorkshopBench::CountOnLine(int lineIndex) const {
    int total = 0;
    for (const WorkshopCommittedSlot& slot : Slots)
        if (slot.NeedType1LineIndex == lineIndex) total += slot.Count;
    return total;
}

int WorkshopBench::GetCraftRequiredTotalUnitCount(const WorkShopFunctionRow& recipe) {
    if (recipe.TakesCategory()) {
        // Gear takes one piece per batch whatever TypeItemNumbers says, except when it is merged.
        bool takesOnePiece =
            WorkshopRecipes::IsGear(recipe.BigType) && recipe.MakeType != WorkshopMakeType::EquipmentRecombine;
        return takesOnePiece ? 1 : std::max(recipe.TypeItemNumbers, 1);
    }
    int total = 0;
    if (recipe.TakesListedItems())
        for (const WorkshopNeedStack& need : recipe.NeedItems)
            if (need.ItemId > 0) total += std::max(need.Count, 1);
    return total;
}

int WorkshopBench::ResolveBatchCount(const WorkShopFunctionRow& recipe) const {
    if (recipe.MakeType == WorkshopMakeType::EquipmentRecombine) {
        Merge merge = GroupByQuality(recipe.TypeItemNumbers);
        return merge.HasOrphans ? 0 : merge.Batches;
    }
    if (recipe.TakesListedItems()) return BatchesOfLines(*this, recipe);
    // A recipe that can't be made requires 0 units, which WholeBatches turns into 0 batches.
    return WholeBatches(GetCraftCommittedTotalUnitCount(), GetCraftRequiredTotalUnitCount(recipe));
}

int WorkshopBench::CountTowards(const WorkShopFunctionRow& recipe) const {
    int committed = GetCraftCommittedTotalUnitCount();
    if (recipe.MakeType == WorkshopMakeType::Decompose && recipe.TakesListedItems())
        return GrowLineByLine(recipe, committed);
    int perBatch = std::max(GetCraftRequiredTotalUnitCount(recipe), 1);
    // Rounds up to a full batch and never below one: at 3 per batch, 0 and 3 units aim at 3, and 4
    // units aim at 6.
    return std::max((committed + perBatch - 1) / perBatch, 1) * perBatch;
}

WorkshopBench::Merge WorkshopBench::GroupByQuality(int perBatch) const {
    Merge merge;
    if (perBatch <= 0) return merge;
    for (const WorkshopCommittedSlot& slot : Slots) {
        const ItemTableRow* row = ItemTable::Get(slot.ItemId);
        // One stack, unknown item or piece without a quality voids the whole grouping, including
        // the pieces already counted.
        if (!slot.IsInstanced() || !row || row->Quality <= 0) return {};
        ++merge.PiecesByQuality[row->Quality];
    }
    for (auto [quality, count] : merge.PiecesByQuality) {
        // At 3 per batch, 3 pieces of one quality and 4 of another make 2 batches and leave an
        // orphan. Batches keeps the 2; it is ResolveBatchCount that turns this into 0.
        merge.Batches += count / perBatch;
        merge.HasOrphans |= count % perBatch != 0;
    }
    return merge;
}

}

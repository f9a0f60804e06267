/*
 * Lists what the player can put on the workshop bench, decides what a press on one of those rows
 * does, and records the units there. List builds rows from the inventory less what the bench
 * holds; Press turns a row into a number to commit, a question of how many, or a refusal naming
 * what is missing; Commit then changes the bench. Only Commit changes anything, and it checks
 * nothing, so its count has to come from a fresh Press. A line index of -1 stands for a whole
 * category throughout.
 */
#include "game/rules/workshop/WorkshopMaterials.h"

#include <algorithm>
#include <limits>

#include "game/rules/inventory/EquipmentWearSlots.h"

namespace Tolvane {

namespace {

bool HasQualityFor(const WorkShopFunctionRow& recipe, int itemId) {
    // Quality 0 accepts everything. Otherwise the quality must match exactly, and an item without
    // a table row fails.
    if (recipe.Quality == 0) return true;
    const ItemTableRow* row = ItemTable::Get(itemId);
    return row && row->Quality == recipe.Quality;
}

std::string_view WhyBlocked(const WorkShopFunctionRow& recipe, const ItemData& item) {
    // Only single pieces in Equipment recipes can be blocked; an empty text means usable. The lock
    // is tested before wearing, so a piece that is both reports the lock.
    if (item.InstanceId == 0 || recipe.BigType != BigType::Equipment) return {};
    if (item.IsLocked())
        return recipe.MakeType == WorkshopMakeType::Decompose ? "WorkShop-Equip-Lock-Decompose"
                                                              : "WorkShop-Equip-Lock-Craft";
    return EquipmentWearSlots::IsWorn(item) ? "ui-details-unequip-first" : "";
}

std::vector<ItemData*> OfCategory(const InventoryFlowModel& model, const WorkShopFunctionRow& recipe) {
    std::vector<ItemData*> items = model.GetItemDatas(ItemTableType::Unknown, recipe.BigType, 0);
    std::erase_if(items,
                  [&](const ItemData* item) { return item->Count <= 0 || !HasQualityFor(recipe, item->ItemId); });
    return items;
}

// Lines that fail this are skipped but keep their index, because rows and slots refer to lines by
// position.
bool IsUsedLine(const WorkShopFunctionRow& recipe, const WorkshopNeedStack& need) {
    return need.ItemId > 0 && HasQualityFor(recipe, need.ItemId);
}

int PerBatch(const WorkShopFunctionRow& recipe, int lineIndex) {
    int count = lineIndex >= 0 ? recipe.NeedItems[static_cast<std::size_t>(lineIndex)].Count : recipe.TypeItemNumbers;
    // At least 1, so callers can divide by it.
    return std::max(count, 1);
}

int CommittedOn(const WorkshopBench& bench, int lineIndex) {
    return lineIndex >= 0 ? bench.CountOnLine(lineIndex) : bench.GetCraftCommittedTotalUnitCount();
}

int CountOfCategory(const InventoryFlowModel& model, const WorkShopFunctionRow& recipe) {
    int total = 0;
    for (const ItemData* item : OfCategory(model, recipe)) total += item->Count;
    return total;
}

// All that the player owns makes so many batches, counting what lies on the bench.
int AffordableBatches(const InventoryFlowModel& model, const WorkShopFunctionRow& recipe) {
    if (recipe.TakesCategory()) {
        return CountOfCategory(model, recipe) / PerBatch(recipe, -1);
    }
    // The scarcest line decides: 7 owned at 2 per batch and 6 owned at 3 per batch make min(3, 2)
    // = 2 batches. With no usable line this start value must not get out, hence the 0 below.
    int batches = std::numeric_limits<int>::max();
    bool hasLine = false;
    for (const WorkshopNeedStack& need : recipe.NeedItems) {
        if (!IsUsedLine(recipe, need)) continue;
        hasLine = true;
        batches = std::min(batches, model.GetItemCount(need.ItemId) / std::max(need.Count, 1));
    }
    return hasLine ? batches : 0;
}

WorkshopPress Lack(int missing, int itemId) {
    return {.RefusalTextId = "ui-details-lack-material", .Missing = missing, .MissingItemId = itemId};
}

// What the batches that were begun still lack on the bench, or in the backpack.
WorkshopPress AskForRest(const InventoryFlowModel& model, const WorkShopFunctionRow& recipe,
                         const WorkshopBench& bench) {
    // The line with the most whole batches on the bench sets the goal for the others. If one holds
    // 4 at 2 per batch, 2 batches are begun, and a line of 3 per batch with 3 committed lacks 3
    // more.
    int begun = 0;
    for (int line = 0; line < static_cast<int>(recipe.NeedItems.size()); ++line)
        begun = std::max(begun, bench.CountOnLine(line) / PerBatch(recipe, line));
    for (int line = 0; const WorkshopNeedStack& need : recipe.NeedItems) {
        int wanted = begun * PerBatch(recipe, line), missing = wanted - bench.CountOnLine(line);
        ++line;
        if (!IsUsedLine(recipe, need) || missing <= 0) continue;
        // Owned units include those on the bench, so they are compared with the whole need: 5
        // owned of 6 wanted lack 1. If enough are owned, the player is asked to add them instead.
        if (int owned = model.GetItemCount(need.ItemId); owned < wanted) return Lack(wanted - owned, need.ItemId);
        return {.RefusalTextId = "text_workshop_add", .Missing = missing, .MissingItemId = need.ItemId};
    }
    return {.RefusalTextId = "WorkShopCannotCraftMore"};
}

// While not even one batch can be made, it says what is missing: of the pressed material before all others.
WorkshopPress Refuse(const InventoryFlowModel& model, const WorkShopFunctionRow& recipe, const WorkshopBench& bench,
                     const WorkshopPackRow& row) {
    int line = row.NeedType1LineIndex;
    int owned = line >= 0 ? model.GetItemCount(row.ItemId) : CountOfCategory(model, recipe);
    if (int missing = PerBatch(recipe, line) - owned; missing > 0) return Lack(missing, row.ItemId);
    if (line >= 0)
        for (const WorkshopNeedStack& need : recipe.NeedItems)
            if (int missing = need.Count - model.GetItemCount(need.ItemId); IsUsedLine(recipe, need) && missing > 0)
                return Lack(missing, need.ItemId);
    return AskForRest(model, recipe, bench);
}

// What the first batch still lacks, over all lines.
int MissingFromFirstBatch(const WorkShopFunctionRow& recipe, const WorkshopBench& bench) {
    int missing = 0;
    for (int line = 0; const WorkshopNeedStack& need : recipe.NeedItems) {
        int committed = bench.CountOnLine(line++);
        // Surplus on one line doesn't make up for another: needs of 3 and 2 with 5 and 0 committed
        // leave 2 missing.
        if (IsUsedLine(recipe, need)) missing += std::max(std::max(need.Count, 1) - committed, 0);
    }
    return missing;
}

// As much as completes the batch that was begun.
int MostToTakeApart(const InventoryFlowModel& model, const WorkShopFunctionRow& recipe, const WorkshopBench& bench,
                    const WorkshopPackRow& row) {
    int line = row.NeedType1LineIndex;
    int perBatch = PerBatch(recipe, line);
    // With 5 per batch and 7 committed, 3 complete the second batch. At exactly 5 committed a full
    // new batch of 5 is offered.
    int most = std::min(row.Count, perBatch - CommittedOn(bench, line) % perBatch);
    // Until each line has its first batch, this keeps the offer within what is missing over all
    // lines together.
    if (int missing = line >= 0 ? MissingFromFirstBatch(recipe, bench) : 0; missing > 0) most = std::min(most, missing);
    return std::min(most, WorkshopMaterials::GetRemainingCommitBudget(model, recipe, bench, line));
}

}

std::vector<WorkshopPackRow> WorkshopMaterials::List(const InventoryFlowModel& model, const WorkShopFunctionRow& recipe,
                                                     const WorkshopBench& bench) {
    std::vector<WorkshopPackRow> rows;
    if (recipe.TakesCategory())
        for (const ItemData* item : OfCategory(model, recipe)) {
            bool isPiece = item->InstanceId != 0;
            if (isPiece && bench.IsInstanceVirtuallyCommitted(item->InstanceId)) continue;
            // Piles are listed less their committed part, 10 owned with 4 on the bench showing 6.
            // Single pieces were already left out whole above.
            int left = item->Count - (isPiece ? 0 : bench.GetVirtuallyCommittedStackTotal(item->ItemId));
            if (left > 0) rows.push_back({item->ItemId, left, item->InstanceId, -1, WhyBlocked(recipe, *item)});
        }
    if (recipe.TakesListedItems())
        for (int line = 0; const WorkshopNeedStack& need : recipe.NeedItems) {
            int left = model.GetItemCount(need.ItemId) - bench.GetVirtuallyCommittedStackTotal(need.ItemId);
            if (IsUsedLine(recipe, need) && left > 0) rows.push_back({need.ItemId, left, 0, line, {}});
            ++line;
        }
    return rows;
}

WorkshopPress WorkshopMaterials::Press(const InventoryFlowModel& model, const WorkShopFunctionRow& recipe,
                                       const WorkshopBench& bench, const WorkshopPackRow& row) {
    if (!row.BlockedTextId.empty()) return {.RefusalTextId = row.BlockedTextId};
    bool isTakenApart = recipe.MakeType == WorkshopMakeType::Decompose;
    if (recipe.TakesCategory() && WorkshopRecipes::IsGear(recipe.BigType)) {
        if (row.InstanceId == 0) return {.RefusalTextId = "WorkShopEquipmentRecombineBigTypeMismatch"};
        // With 7 pieces at 3 per batch only 2 batches can be made, so the budget ends at 6 and the
        // seventh is refused.
        if (isTakenApart && GetRemainingCommitBudget(model, recipe, bench, -1) < row.Count)
            return Refuse(model, recipe, bench, row);
        return {.Commits = row.Count};
    }
    if (isTakenApart) {
        int most = MostToTakeApart(model, recipe, bench, row);
        return most > 0 ? WorkshopPress{.AsksUpTo = most} : Refuse(model, recipe, bench, row);
    }
    // Part upgrades go on one unit at a time, everything else a whole batch at a time. A row with
    // less than that is refused.
    int units = WorkshopRecipes::IsPartUpgrade(recipe) ? 1 : PerBatch(recipe, row.NeedType1LineIndex);
    return row.Count >= units ? WorkshopPress{.Commits = units} : Refuse(model, recipe, bench, row);
}

int WorkshopMaterials::GetRemainingCommitBudget(const InventoryFlowModel& model, const WorkShopFunctionRow& recipe,
                                                const WorkshopBench& bench, int lineIndex) {
    // Affordable batches count the bench's units too, so these are subtracted: 3 batches of 2 with
    // 4 committed leave 2.
    int whole = PerBatch(recipe, lineIndex) * AffordableBatches(model, recipe);
    return std::max(whole - CommittedOn(bench, lineIndex), 0);
}

void WorkshopMaterials::Commit(WorkshopBench& bench, const WorkShopFunctionRow& recipe, const WorkshopPackRow& row,
                               int count) {
    WorkshopCommittedSlot added{row.ItemId, count, row.InstanceId, row.NeedType1LineIndex};
    // Things of a category that are taken apart by number lie on one pile.
    if (recipe.MakeType == WorkshopMakeType::Decompose && recipe.TakesCategory() && !added.IsInstanced())
        for (WorkshopCommittedSlot& slot : bench.Slots)
            if (slot.ItemId == added.ItemId) {
                // The pile grows in place; other commits each add a slot of their own.
                slot.Count += count;
                return;
            }
    bench.Slots.push_back(added);
}

}

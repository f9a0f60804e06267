/*
 * Turns the materials on a workshop bench into results. FindObstacle tests the whole order without
 * changing anything; Settle then rolls the results, adds the experience, takes materials and price
 * and hands out what was rolled. Settle tests nothing itself, so FindObstacle has to come first,
 * with bench and inventory unchanged in between. Both take the batch count from the bench and the
 * rolls from PoolsToRoll, which keeps the test in step with what is done.
 */
#include "game/rules/workshop/WorkshopCraft.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "game/rules/campaign/DropPoolHelper.h"
#include "game/rules/inventory/RoleItemTrackRuntime.h"
#include "game/rules/workshop/WorkShopSave.h"

namespace Tolvane {

using namespace Engine;

namespace {

bool IsMerge(const WorkShopFunctionRow& recipe) { return recipe.MakeType == WorkshopMakeType::EquipmentRecombine; }

std::int64_t Price(const WorkshopNeedStack& cost, int batches) {
    // A count of 0 still costs one per batch, so 0 over 3 batches gives 3. The product is 64 bits
    // wide so that large prices don't overflow.
    return std::int64_t{std::max(cost.Count, 1)} * batches;
}

bool HasPiles(const InventoryFlowModel& model, const WorkshopBench& bench) {
    return std::ranges::all_of(bench.Slots, [&](const WorkshopCommittedSlot& slot) {
        // The bench's total for the item is compared, not this slot's count: a total of 6 against
        // 5 owned fails even if each slot alone would pass.
        return slot.IsInstanced() ||
               bench.GetVirtuallyCommittedStackTotal(slot.ItemId) <= model.GetItemCount(slot.ItemId);
    });
}

bool HasPieces(const InventoryFlowModel& model, const WorkshopBench& bench) {
    return std::ranges::all_of(bench.Slots, [&](const WorkshopCommittedSlot& slot) {
        const ItemData* piece = slot.IsInstanced() ? model.GetItemData(slot.InstanceId) : nullptr;
        // A piece that has left the inventory since it was put on the bench gives null and fails.
        return !slot.IsInstanced() || (piece && piece->ItemId == slot.ItemId);
    });
}

// One entry for each roll. Merged gear comes from the pool of its quality.
std::vector<int> PoolsToRoll(const WorkShopFunctionRow& recipe, const WorkshopBench& bench) {
    std::vector<int> pools = ItemTable::ParseFunctionValueDropPoolIds(recipe.DropPoolId);
    std::vector<int> rolls;
    if (IsMerge(recipe)) {
        // Quality 1 uses the first pool. Seven pieces of one quality at three per batch give two
        // rolls; a quality beyond the last pool gives none.
        for (auto [quality, count] : bench.GroupByQuality(recipe.TypeItemNumbers).PiecesByQuality)
            if (static_cast<std::size_t>(quality) <= pools.size())
                rolls.insert(rolls.end(), static_cast<std::size_t>(count / recipe.TypeItemNumbers),
                             pools[static_cast<std::size_t>(quality) - 1]);
        return rolls;
    }
    // Each pool is rolled once per batch: 2 pools and 3 batches make 6 entries.
    for (int batch = bench.ResolveBatchCount(recipe); batch > 0; --batch)
        rolls.insert(rolls.end(), pools.begin(), pools.end());
    return rolls;
}

std::vector<DropResultItem> RollResults(const WorkShopFunctionRow& recipe, const WorkshopBench& bench) {
    const auto [product, productCount] = recipe.ShowItemIcon;
    std::vector<int> pools = PoolsToRoll(recipe, bench);
    std::vector<DropResultItem> results = DropPoolHelper::Roll(pools);
    // With pools the product only says how much of each result there is, except where gear is merged.
    if (product > 0)
        for (DropResultItem& result : results)
            result.Count = Numbers::Clamp(std::int64_t{result.Count} * std::max(productCount, 1));
    // Without pools the product itself is made, 2 per batch over 3 batches giving 6. A merge adds
    // it to whatever was rolled.
    if (product > 0 && (pools.empty() || IsMerge(recipe)))
        results.push_back({product, std::max(productCount, 1) * bench.ResolveBatchCount(recipe), 1});
    if (results.empty()) Log::Warning("[WorkshopCraft] recipe {} has given nothing", recipe.Id);
    return results;
}

void Take(InventoryFlowModel& model, const WorkShopFunctionRow& recipe, const WorkshopBench& bench, int batches) {
    for (const WorkshopCommittedSlot& slot : bench.Slots)
        if (slot.IsInstanced()) model.TryRemoveCommittedInstance(slot.ItemId, slot.InstanceId);
        else model.UpdateItem(slot.ItemId, -slot.Count);
    for (const WorkshopNeedStack& cost : recipe.NeedMoney)
        if (cost.ItemId > 0) model.UpdateItem(cost.ItemId, -Numbers::Clamp(Price(cost, batches)));
}

WorkshopYield Give(InventoryFlowModel& model, const std::vector<DropResultItem>& results) {
    WorkshopYield yield;
    for (const DropResultItem& result : results) {
        if (result.ItemId <= 0 || result.Count <= 0) continue;
        std::vector<ItemData*> added = model.AddItem(result.ItemId, result.Count, std::max(result.Level, 1));
        if (!InventoryFlowModel::IsWeaponOrInstancedEquipmentBigType(ItemTable::Get(result.ItemId))) {
            // The yield shows only what was gained, so an ItemData of its own carries that count.
            // It lies on the heap, so the pointer in Items stays valid while Piles grows and when
            // the yield is moved.
            yield.Piles.push_back(std::make_unique<ItemData>(result.ItemId));
            yield.Piles.back()->Count = result.Count;
            added = {yield.Piles.back().get()};
        }
        yield.Items.insert(yield.Items.end(), added.begin(), added.end());
    }
    std::ranges::stable_sort(yield.Items, {}, &ItemData::ItemId);
    return yield;
}

}

WorkshopObstacle WorkshopCraft::FindObstacle(const InventoryFlowModel& model, const WorkShopFunctionRow& recipe,
                                             const WorkshopBench& bench) {
    int batches = bench.ResolveBatchCount(recipe);
    if (batches == 0 || !HasPiles(model, bench) || !HasPieces(model, bench)) return {"WorkShopCraftConsumeFailed"};
    // A merge without a product has only its pools to give from, so 2 batches with 1 roll are
    // refused here, before any piece is taken.
    if (IsMerge(recipe) && recipe.ShowItemIcon.ItemId <= 0 &&
        PoolsToRoll(recipe, bench).size() < static_cast<std::size_t>(batches))
        return {"WorkShopEquipmentRecombinePoolMissing"};
    int missing = FindShortMoney(model, recipe, bench, batches);
    return missing != 0 ? WorkshopObstacle{"WorkShopNeedMoneyShortageFmt", missing} : WorkshopObstacle{};
}

int WorkshopCraft::FindShortMoney(const InventoryFlowModel& model, const WorkShopFunctionRow& recipe,
                                  const WorkshopBench& bench, int batches) {
    std::map<int, std::int64_t> needed;
    for (const WorkshopNeedStack& cost : recipe.NeedMoney) {
        if (cost.ItemId <= 0) continue;
        // Several lines may name the same item, so their prices add up. With lines of 30 and 20,
        // 10 on the bench and 55 owned, the first line passes at 40 and the second fails at 60.
        needed[cost.ItemId] += Price(cost, batches);
        if (needed[cost.ItemId] + bench.GetVirtuallyCommittedStackTotal(cost.ItemId) > model.GetItemCount(cost.ItemId))
            return cost.ItemId;
    }
    return 0;
}

bool WorkshopCraft::AddsGear(const WorkShopFunctionRow& recipe, const WorkshopBench& bench) {
    auto isGear = [](int itemId) {
        const ItemTableRow* row = ItemTable::Get(itemId);
        return row && row->BigType == BigType::Equipment;
    };
    WorkshopNeedStack product = WorkshopRecipes::ShownProduct(recipe);
    if (!isGear(product.ItemId)) return false;
    auto taken = std::ranges::count_if(bench.Slots, isGear, &WorkshopCommittedSlot::ItemId);
    // Each equipment slot frees one place: 3 slots for 1 piece add nothing, while 4 batches of 1
    // piece do. ShownProduct gives 0 where chance decides the number, which counts as 1.
    return std::max(product.Count, 1) * bench.ResolveBatchCount(recipe) > taken;
}

WorkshopYield WorkshopCraft::Settle(InventoryFlowModel& model, const WorkShopFunctionRow& recipe,
                                    const WorkshopBench& bench) {
    auto reason = RoleItemTrackRuntime::UseAction(GetWorkshopEventAction(recipe.MakeType));
    int batches = bench.ResolveBatchCount(recipe);
    std::vector<DropResultItem> results = RollResults(recipe, bench);
    // This local and the reason above live until the return, so they span both Take and Give.
    auto notices = model.HoldBackNotices();
    WorkShopSave::Get().AddExperience(recipe.Exp * batches);
    Take(model, recipe, bench, batches);
    return Give(model, results);
}

EventAction WorkshopCraft::GetWorkshopEventAction(WorkshopMakeType makeType) {
    switch (makeType) {
        case WorkshopMakeType::EquipmentRecombine: return EventAction::SynthesizeArmor;
        case WorkshopMakeType::Decompose: return EventAction::Decompose;
        case WorkshopMakeType::Upgrade: return EventAction::Upgrade;
        case WorkshopMakeType::ItemRecombine: return EventAction::SynthesizeMaterial;
        default: return EventAction::CraftMaterial;
    }
}

}

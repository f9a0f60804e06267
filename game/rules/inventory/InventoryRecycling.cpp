/*
 * Works out what weapons give back when taken apart, and carries it out. Both public methods
 * gather costs per item in a Materials map and turn it into rewards ordered by item id.
 * GetWeaponRecycleSettlementRewards only calculates, while ApplyWeaponRecycleBatch also removes
 * the weapons and adds the rewards to the inventory.
 */
#include "engine/core/Numbers.h"
#include "game/rules/inventory/InventoryFlowModel.h"
#include "game/rules/inventory/RoleItemTrackRuntime.h"
#include "game/rules/tables/WeaponFragmentTypeTable.h"
#include "game/rules/tables/WeaponLevelUpTable.h"

namespace Tolvane {

using namespace Engine;

namespace {

using Materials = std::map<int, std::int64_t>;  // by item

void Add(Materials& materials, int itemId, std::int64_t count) {
    // Steps that count 0 times come here with 0; dropping them keeps empty rewards out of the
    // list.
    if (itemId > 0 && count > 0) materials[itemId] += count;
}

// What its upgrades have cost, and the first step once more for the weapon itself.
void AccumulateWeaponRecycleRewards(const ItemData& weapon, Materials& materials) {
    const ItemTableRow* row = ItemTable::Get(weapon.ItemId);
    if (!ItemTable::IsWeaponBigType(row) || row->WeaponId.empty()) return;
    std::int64_t fragments = 0, components = 0;
    for (const WeaponLevelUpRow* step : WeaponLevelUpTable::EnumerateRows()) {
        bool isPaid = step->Level < weapon.Level, isForTheWeapon = step->Level == 1;
        // A weapon of level 3 gets step 1 twice (paid, and for the weapon itself), step 2 once and
        // step 3 not at all. At level 1 only step 1 counts, once.
        int times = static_cast<int>(isPaid) + static_cast<int>(isForTheWeapon);
        for (const NeedItemEntry& need : step->NeedItems) Add(materials, need.ItemId, std::int64_t{need.Count} * times);
        fragments += std::int64_t{step->FragmentNumber} * times;
        components += std::int64_t{step->ComponentNumber} * times;
    }
    // Without a row for this weapon there is no item to pay fragments and components in, and only
    // NeedItems count.
    if (const WeaponFragmentTypeRow* type = WeaponFragmentTypeTable::Get(row->WeaponId)) {
        Add(materials, type->FragmentItemID, fragments);
        Add(materials, type->ComponentItemID, components);
    }
}

std::vector<RecycleSettlementReward> ToRewards(const Materials& materials) {
    std::vector<RecycleSettlementReward> rewards;
    // Sums stay in 64 bits until here, so many weapons can't overflow on the way to the int in the
    // reward.
    for (const auto& [itemId, count] : materials) rewards.push_back({itemId, Numbers::Clamp(count)});
    return rewards;
}

}

std::vector<RecycleSettlementReward> InventoryFlowModel::GetWeaponRecycleSettlementRewards(
    std::span<const std::int64_t> weaponInstanceIds) const {
    Materials materials;
    for (std::int64_t id : weaponInstanceIds)
        if (const ItemData* weapon = GetItemData(id)) AccumulateWeaponRecycleRewards(*weapon, materials);
    return ToRewards(materials);
}

std::vector<RecycleSettlementReward> InventoryFlowModel::ApplyWeaponRecycleBatch(
    std::span<const std::int64_t> weaponInstanceIds) {
    auto reason = RoleItemTrackRuntime::UseAction(EventAction::Decompose);
    // Declared after reason and so destroyed before it: the held notices go out while Decompose is
    // still the current action.
    auto notices = HoldBackNotices();
    Materials materials;
    for (std::int64_t id : weaponInstanceIds) {
        const ItemData* weapon = GetItemData(id);
        if (!weapon || !ItemTable::IsWeaponBigType(ItemTable::Get(weapon->ItemId))) continue;
        AccumulateWeaponRecycleRewards(*weapon, materials);
        // Comes after the costs are added up, because weapon may no longer be used once its piece
        // is removed.
        TryRemoveCommittedInstance(weapon->ItemId, id);
    }
    std::vector<RecycleSettlementReward> rewards = ToRewards(materials);
    for (const RecycleSettlementReward& reward : rewards) UpdateItem(reward.ItemId, reward.Count);
    return rewards;
}

}

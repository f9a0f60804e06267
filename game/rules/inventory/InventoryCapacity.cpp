/*
 * Sorts items into tabs and works out their room and its price. Used slots are counted anew from
 * the items at each call, so there is no counter to keep in step. Price and expansion both go
 * through ClampPurchase, so a player pays for exactly the slots he gets.
 */
#include <algorithm>

#include "game/rules/inventory/InventoryFlowModel.h"

namespace Tolvane {

bool InventoryFlowModel::ItemTypeMatchesInventoryTab(const ItemTableRow& row, InventoryTab tab) {
    switch (tab) {
        case InventoryTab::Weapons: return ItemTable::IsWeaponBigType(&row);
        case InventoryTab::Resources: return row.TabType == ItemTableType::Resource;
        case InventoryTab::Equipment:
            return row.TabType == ItemTableType::Equipment || row.TabType == ItemTableType::Part;
    }
    return false;
}

// An unknown item counts as a weapon, and whatever is neither weapon nor resource goes to
// equipment, so there is a tab for any row.
InventoryTab InventoryFlowModel::ResolveInventoryTab(const ItemTableRow* row) {
    if (!row || ItemTable::IsWeaponBigType(row)) return InventoryTab::Weapons;
    return row->TabType == ItemTableType::Resource ? InventoryTab::Resources : InventoryTab::Equipment;
}

bool InventoryFlowModel::IsWeaponOrInstancedEquipmentBigType(const ItemTableRow* row) {
    return row && (row->BigType == BigType::Weapon || row->BigType == BigType::Equipment);
}

// A pile takes one slot whatever its count. Used-up items and those without a table row take none.
int InventoryFlowModel::GetUsedSlotCount(InventoryTab tab) const {
    return static_cast<int>(std::ranges::count_if(items, [tab](const auto& entry) {
        const ItemTableRow* row = ItemTable::Get(entry.second->ItemId);
        return row && ItemTypeMatchesInventoryTab(*row, tab) && !entry.second->IsUsedUp();
    }));
}

bool InventoryFlowModel::HasRoomForRow(const ItemTableRow* row) const {
    InventoryTab tab = ResolveInventoryTab(row);
    return GetUsedSlotCount(tab) < GetSlotCapacity(tab);
}

void InventoryFlowModel::SetSlotCapacities(int weapons, int resources, int equipment) {
    // ExpandCapacity indexes this array by the tab's number, so the order here must match the
    // enum.
    capacities = {weapons, resources, equipment};
    for (int& capacity : capacities) capacity = std::clamp(capacity, DefaultSlotCapacity, MaxSlotCapacity);
}

// The slot that raises the capacity to 31 costs one step, the next one two, and so on.
int InventoryFlowModel::GetCapacityUpgradeDiamondCost(InventoryTab tab, int purchaseCount) const {
    constexpr int CapacityExpandDiamondCostPerSlotStep = 5;
    int level = GetCapacityUpgradeLevel(tab), cost = 0;
    // At level 2, three slots cost 25 + 20 + 15 = 60.
    for (int bought = ClampPurchase(tab, purchaseCount); bought > 0; --bought)
        cost += CapacityExpandDiamondCostPerSlotStep * (level + bought);
    return cost;
}

void InventoryFlowModel::ExpandCapacity(InventoryTab tab, int purchaseCount) {
    capacities[static_cast<std::size_t>(tab)] += ClampPurchase(tab, purchaseCount);
    NotifyItemsChanged();
}

// Needs a capacity no higher than the maximum, or the upper bound would fall below 0, which
// std::clamp doesn't allow. SetSlotCapacities and this limit keep it so.
int InventoryFlowModel::ClampPurchase(InventoryTab tab, int purchaseCount) const {
    return std::clamp(purchaseCount, 0, MaxSlotCapacity - GetSlotCapacity(tab));
}

}

/*
 * Keeps piles and single pieces in one map: a pile under its item id, a piece under an instance
 * id, which is negative for those made here. UpdateItem makes and changes piles,
 * CreatedEquipmentItem makes pieces with rolled terms, and the callers' notices tell listeners.
 * While noticesHeld is above 0, notices are gathered, and ReleaseNotices raises them when the last
 * hold ends. The map owns the items, so a pointer handed out is good until its entry is removed or
 * replaced.
 */
#include "game/rules/inventory/InventoryFlowModel.h"

#include <algorithm>
#include <limits>

#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "game/rules/inventory/EquipmentTermRoller.h"
#include "game/rules/inventory/RoleItemTrackRuntime.h"
#include "game/rules/inventory/TermRoller.h"
#include "game/rules/weapons/FightValueHelper.h"

namespace Tolvane {

using namespace Engine;

namespace {

// Groups items of a kind together; the stable sort keeps those with the same id in the order of
// their keys.
template <class Matches>
std::vector<ItemData*> FindAll(const InventoryFlowModel::Entries& items, const Matches& matches) {
    std::vector<ItemData*> found;
    for (const auto& [key, item] : items)
        if (matches(*item)) found.push_back(item.get());
    std::ranges::stable_sort(found, {}, &ItemData::ItemId);
    return found;
}

}

// Finds piles alone, since pieces are not under their item id. GetTotalItemCount looks through all
// items and counts both.
int InventoryFlowModel::GetItemCount(int itemId) const {
    const ItemData* pile = GetItemData(itemId);
    return pile ? pile->Count : 0;
}

int InventoryFlowModel::GetTotalItemCount(int itemId) const {
    std::int64_t total = 0;
    for (const auto& [key, item] : items)
        if (item->ItemId == itemId) total += std::max(item->Count, 0);
    return Numbers::Clamp(total);
}

ItemData* InventoryFlowModel::GetItemData(std::int64_t mapKey) const {
    auto found = items.find(mapKey);
    return found == items.end() ? nullptr : found->second.get();
}

std::vector<ItemData*> InventoryFlowModel::GetItemDatas(InventoryTab tab) const {
    return FindAll(items, [tab](const ItemData& item) {
        const ItemTableRow* row = ItemTable::Get(item.ItemId);
        if (!row)
            Log::Warning(
                "[InventoryFlowModel] ItemTable 无 itemId={}（mapKey={} count={}）。查表只用 item.ItemId；"
                "运行时仅加载 Resources/ItemTable.csv。",
                item.ItemId, item.MapKey(), item.Count);
        return row && ItemTypeMatchesInventoryTab(*row, tab);
    });
}

std::vector<ItemData*> InventoryFlowModel::GetItemDatas(ItemTableType tabType, BigType bigType, int smallType) const {
    return FindAll(items, [=](const ItemData& item) {
        const ItemTableRow* row = ItemTable::Get(item.ItemId);
        return row && (tabType == ItemTableType::Unknown || row->TabType == tabType) &&
               (bigType == BigType::None || row->BigType == bigType) && (smallType == 0 || row->SmallType == smallType);
    });
}

// An id without a table row is treated as a pile. Pieces are made one by one, but the change is
// told once for the whole batch; a negative count makes none.
std::vector<ItemData*> InventoryFlowModel::AddItem(int itemId, int count, int level) {
    if (count == 0) return {};
    if (!IsWeaponOrInstancedEquipmentBigType(ItemTable::Get(itemId))) {
        UpdateItem(itemId, count);
        return {GetItemData(itemId)};
    }
    std::vector<ItemData*> created;
    for (int i = 0; i < count; ++i) created.push_back(CreatedEquipmentItem(itemId, level, Rarity::White, true));
    NotifyItemsChanged();
    return created;
}

ItemData* InventoryFlowModel::AddEquipmentItem(std::string_view weaponId, int level, Rarity rarity, bool markAsNew) {
    int itemId = ItemTable::GetWeaponId(weaponId);
    ItemData* created = itemId != 0 ? CreatedEquipmentItem(itemId, level, rarity, markAsNew) : nullptr;
    if (!created) return nullptr;
    RoleItemTrackRuntime::ReportItemChange(itemId, 1, GetTotalItemCount(itemId));
    UpdateItem(*created);
    return created;
}

// Stores the piece but tells nobody, so the caller has to send the notices. Null when the item has
// no table row.
ItemData* InventoryFlowModel::CreatedEquipmentItem(int itemId, int level, Rarity rarity, bool markAsNew) {
    const ItemTableRow* row = ItemTable::Get(itemId);
    if (!row) return nullptr;
    auto item = std::make_unique<ItemData>(itemId);
    // The rolled terms follow the quality in the table; the rarity passed in is just stored.
    std::vector<TermEntry> terms = row->BigType == BigType::Equipment
                                       ? EquipmentTermRoller::RollForEquipment(row->Quality)
                                       : TermRoller::RollByRarity(row->Quality - 1);
    if (!terms.empty()) item->Attributes.Set(AttrKeys::Entry, std::move(terms));
    item->Attributes.Set(AttrKeys::InitLevel, level);
    item->InstanceId = GetNextEquipmentItemId();
    item->ItemRarity = rarity;
    // Must run before the piece is in the map: otherwise a weapon would be compared with itself,
    // and none would be marked. The terms have to be set by now, as its power is calculated from
    // the item.
    if (markAsNew && ShouldMarkNewWeaponBadge(*item, *row)) item->Attributes.Set(AttrKeys::New, 1);

    // std::move is a mere cast, so the id can still be read for the key; the pointer changes hands
    // at the assignment.
    return (items[item->InstanceId] = std::move(item)).get();
}

// A weapon is worth a look when it is stronger than all of its kind. Gear always is.
bool InventoryFlowModel::ShouldMarkNewWeaponBadge(const ItemData& newItem, const ItemTableRow& row) const {
    if (!ItemTable::IsWeaponBigType(&row)) return true;
    float power = FightValueHelper::CalcEquipFightValue(newItem);
    return std::ranges::none_of(items, [&](const auto& entry) {
        const ItemData& item = *entry.second;
        return item.ItemId == newItem.ItemId && FightValueHelper::CalcEquipFightValue(item) >= power;
    });
}

// A pile that isn't there yet starts at 0 before the change is added. One that drops to 0 stays in
// the map.
void InventoryFlowModel::UpdateItem(int itemId, int change) {
    if (change == 0) return;
    std::unique_ptr<ItemData>& pile = items[itemId];
    if (!pile) {
        pile = std::make_unique<ItemData>(itemId);
        pile->Count = 0;
    }
    pile->Count = Numbers::Clamp(std::int64_t{pile->Count} + change);
    // Whoever hears of it may change the inventory again.
    int balance = pile->Count;
    RoleItemTrackRuntime::ReportItemChange(itemId, change, balance);
    NotifyItemUpdated(itemId, balance);
    NotifyItemsChanged();
}

// Changes nothing itself: it tells listeners about an item that was altered directly.
void InventoryFlowModel::UpdateItem(ItemData& item) {
    NotifyItemUpdated(item.ItemId, item.Count);
    NotifyItemsChanged();
}

void InventoryFlowModel::NotifyItemUpdated(int itemId, int count) {
    // Just the latest count is kept for an item: held updates to 5 and then 3 go out as one with
    // 3.
    if (noticesHeld > 0) heldUpdates[itemId] = count;
    else ItemUpdated.Raise(itemId, count);
}

void InventoryFlowModel::NotifyItemsChanged() {
    if (noticesHeld > 0) isChangeHeld = true;
    else ItemsChanged.Raise();
}

// Call it once for each hold. The held notices are moved out before they are raised, so a listener
// that changes the inventory doesn't disturb the loop.
void InventoryFlowModel::ReleaseNotices() {
    if (--noticesHeld > 0) return;
    for (auto [itemId, count] : std::exchange(heldUpdates, {})) ItemUpdated.Raise(itemId, count);
    if (std::exchange(isChangeHeld, false)) ItemsChanged.Raise();
}

void InventoryFlowModel::RevemoNewFlag(ItemData& item) {
    item.Attributes.Remove(AttrKeys::New);
    UpdateItem(item);
}

bool InventoryFlowModel::TryRemoveCommittedInstance(int itemId, std::int64_t instanceId) {
    std::unique_ptr<ItemData> removed = TakeOut(itemId, instanceId);
    if (!removed) return false;
    // The total is read after the removal. A piece whose count is 0 is still reported as one lost.
    RoleItemTrackRuntime::ReportItemChange(itemId, -std::max(removed->Count, 1), GetTotalItemCount(itemId));
    NotifyItemsChanged();
    return true;
}

// Hands the piece over to the caller. A pile can't be taken this way, as its key is no InstanceId
// of its own. Listeners of InstanceRemoved no longer find the piece in the map, though it is still
// alive in taken.
std::unique_ptr<ItemData> InventoryFlowModel::TakeOut(int itemId, std::int64_t instanceId) {
    auto found = items.find(instanceId);
    if (instanceId == 0 || found == items.end() || found->second->ItemId != itemId ||
        found->second->InstanceId != instanceId)
        return nullptr;
    std::unique_ptr<ItemData> taken = std::move(found->second);
    items.erase(found);
    InstanceRemoved.Raise(instanceId);
    return taken;
}

// New ids are negative, which keeps them apart from positive item ids. The first follows the
// highest negative key, so -8 and -5 lead to -4; with no such key it starts at the lowest number.
// Later ones go on from the last id given, so that of a piece just removed doesn't come straight
// back. Once the count reaches 0, the search goes down from -1 for a free one.
std::int64_t InventoryFlowModel::GetNextEquipmentItemId() {
    std::int64_t next = std::numeric_limits<std::int64_t>::min();
    auto firstPile = items.lower_bound(0);
    if (lastInstanceMapKey) next = *lastInstanceMapKey + 1;
    else if (firstPile != items.begin()) next = std::prev(firstPile)->first + 1;
    while (next < 0 && items.contains(next)) ++next;
    if (next >= 0)
        for (next = -1; items.contains(next);) --next;
    lastInstanceMapKey = next;
    return next;
}

// Raises no notices and invalidates all pointers handed out before. Of two entries with the same
// key the later one stays.
void InventoryFlowModel::ReplaceAll(std::vector<std::unique_ptr<ItemData>> entries) {
    items.clear();
    for (std::unique_ptr<ItemData>& entry : entries) {
        std::int64_t key = entry->MapKey();
        items[key] = std::move(entry);
    }
}

// Clears the state of the page; items and capacities stay.
void InventoryFlowModel::Reset() {
    IsVisible = false;
    Coins = Diamonds = 0;
    SelectedTab = InventoryTab::Weapons;
}

}

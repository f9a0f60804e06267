#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <memory>
#include <span>
#include <vector>

#include "engine/core/Event.h"
#include "game/rules/inventory/BigType.h"
#include "game/rules/inventory/ItemData.h"
#include "game/rules/tables/ItemTable.h"

namespace Tolvane {

using namespace Engine;

enum class InventoryTab { Weapons = 0, Resources = 1, Equipment = 2 };

struct RecycleSettlementReward {
    int ItemId = 0, Count = 0;
    bool operator==(const RecycleSettlementReward&) const = default;
};

// Everything the player owns, coins and diamonds included. There is one: InventoryFlowRuntime::Model(). Each change is
// told through its events and saved.
class InventoryFlowModel {
public:
    static constexpr int DefaultSlotCapacity = 30, MaxSlotCapacity = 100, CapacityExpandUnit = 1;
    using Entries = std::map<std::int64_t, std::unique_ptr<ItemData>>;
    using AttributeValues = std::map<int, int>;  // by attribute

    // ---- what there is ----

    int GetItemCount(int itemId) const;                // of a pile
    int GetTotalItemCount(int itemId) const;           // single pieces too
    ItemData* GetItemData(std::int64_t mapKey) const;  // a pile by its item, a piece by its own id; empty when missing
    // By item id. Filters that are 0 or None let everything through.
    std::vector<ItemData*> GetItemDatas(InventoryTab tab) const;
    std::vector<ItemData*> GetItemDatas(ItemTableType tabType, BigType bigType, int smallType) const;
    const Entries& ItemMap() const { return items; }

    // ---- getting and spending ----

    // Weapons and gear come as single pieces, each with bonuses of its own; everything else goes on its pile.
    std::vector<ItemData*> AddItem(int itemId, int count, int level);
    ItemData* AddEquipmentItem(std::string_view weaponId, int level, Rarity rarity, bool markAsNew);
    // The change may be negative. Nothing refuses to go below 0: ask for the count first.
    void UpdateItem(int itemId, int change);
    // After an entry was changed in place: its level, a lock, a badge.
    void UpdateItem(ItemData& item);
    void NotifyItemsChangedAfterInPlaceEdit() { NotifyItemsChanged(); }
    void RevemoNewFlag(ItemData& item);

    // Takes away a single piece if it is still the one that was chosen earlier.
    bool TryRemoveCommittedInstance(int itemId, std::int64_t instanceId);

    Event<> ItemsChanged;
    Event<int, int> ItemUpdated;  // item, its new count
    // A single piece is gone for good. Whoever has written down its id forgets it: ids may be given again.
    Event<std::int64_t> InstanceRemoved;
    // For larger changes: what is told and saved waits until all of it is made, and is told once.
    //
    //     auto notices = model.HoldBackNotices();
    //     for (const NeedItemEntry& need : materials) model.UpdateItem(need.ItemId, -need.Count);
    class HeldNotices {
    public:
        explicit HeldNotices(InventoryFlowModel& model) : model(model) { ++model.noticesHeld; }
        ~HeldNotices() { model.ReleaseNotices(); }
        HeldNotices(const HeldNotices&) = delete;

    private:
        InventoryFlowModel& model;
    };
    [[nodiscard]] HeldNotices HoldBackNotices() { return HeldNotices(*this); }

    // ---- room in the backpack ----

    static bool ItemTypeMatchesInventoryTab(const ItemTableRow& row, InventoryTab tab);
    static InventoryTab ResolveInventoryTab(const ItemTableRow* row);
    static bool IsWeaponOrInstancedEquipmentBigType(const ItemTableRow* row);
    int GetUsedSlotCount(InventoryTab tab) const;
    int GetSlotCapacity(InventoryTab tab) const { return capacities[static_cast<std::size_t>(tab)]; }
    void SetSlotCapacities(int weapons, int resources, int equipment);
    bool HasRoomForRow(const ItemTableRow* row) const;
    int GetCapacityUpgradeLevel(InventoryTab tab) const { return GetSlotCapacity(tab) - DefaultSlotCapacity; }
    int GetCapacityUpgradeDiamondCost(InventoryTab tab, int purchaseCount) const;
    void ExpandCapacity(InventoryTab tab, int purchaseCount);

    // ---- bonuses of single pieces, as attributes ----

    AttributeValues GetAttributeTermValuesByInstanceId(std::int64_t instanceId) const;
    // The same with what belongs to a base attribute counted into it.
    AttributeValues GetMergedAttributeTermValuesByInstanceId(std::int64_t instanceId) const;
    static AttributeValues MergeGroupedAttributeTermMap(AttributeValues values);
    // Of everything the hero wears.
    AttributeValues GetMergedEquippedWearSlotAttributes() const;
    void AccumulateMergedEquippedWearSlotAttributesInto(AttributeValues& target) const;

    // ---- taking weapons apart ----

    // What the weapons give back: the cost of all their levels.
    std::vector<RecycleSettlementReward> GetWeaponRecycleSettlementRewards(
        std::span<const std::int64_t> weaponInstanceIds) const;
    // Takes them and gives that. Ids that are no weapons any more count for nothing.
    std::vector<RecycleSettlementReward> ApplyWeaponRecycleBatch(std::span<const std::int64_t> weaponInstanceIds);

    // ---- for the save ----

    void ReplaceAll(std::vector<std::unique_ptr<ItemData>> entries);

    // ---- the inventory page ----

    bool IsVisible = false;
    InventoryTab SelectedTab = InventoryTab::Weapons;
    int Coins = 0, Diamonds = 0;
    void Reset();

private:
    ItemData* CreatedEquipmentItem(int itemId, int level, Rarity rarity, bool markAsNew);
    bool ShouldMarkNewWeaponBadge(const ItemData& newItem, const ItemTableRow& row) const;
    std::int64_t GetNextEquipmentItemId();
    std::unique_ptr<ItemData> TakeOut(int itemId, std::int64_t instanceId);
    void NotifyItemUpdated(int itemId, int count);
    void NotifyItemsChanged();
    void ReleaseNotices();
    int ClampPurchase(InventoryTab tab, int purchaseCount) const;

    Entries items;
    std::array<int, 3> capacities = {DefaultSlotCapacity, DefaultSlotCapacity, DefaultSlotCapacity};  // by tab
    std::optional<std::int64_t> lastInstanceMapKey;
    int noticesHeld = 0;  // scopes within scopes
    bool isChangeHeld = false;
    std::map<int, int> heldUpdates;
};

}

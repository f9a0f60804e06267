/*
 * Remembers which piece of gear is in which slot, as a saved list of instance ids where 0 means
 * empty. The list holds ids alone: the piece is looked up in the inventory model, and the
 * SmallType of its table row decides where it fits. Whatever changes a slot ends in TellChange,
 * which marks the save and raises Changed. An id can outlast its piece, so
 * PruneSlotsNotInInventory has to run after pieces have left the inventory.
 */
#include "game/rules/inventory/EquipmentWearSlots.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/services/SaveController.h"

namespace Tolvane {

using namespace Engine;

namespace {

struct EquipmentWearSlotSave : ISaveObject {
    std::vector<std::int64_t> SlotInstanceIds;
    BOOST_DESCRIBE_CLASS(EquipmentWearSlotSave, (), (SlotInstanceIds), (), ())
};

// The reference leads into the save object, so writing through it changes what is saved. A list of
// the wrong length, such as the empty one of a new save, becomes all empty slots; callers can then
// index it with a checked slot.
std::vector<std::int64_t>& Slots() {
    auto& ids = SaveController::GetSaveObject<EquipmentWearSlotSave>("equipment_wear_slots").SlotInstanceIds;
    if (ids.size() != EquipmentWearSlots::SlotCount) ids.assign(EquipmentWearSlots::SlotCount, 0);
    return ids;
}

bool IsSlot(int slot) { return slot >= 0 && slot < EquipmentWearSlots::SlotCount; }

// Call it after the slots are written, since listeners read them during Raise.
void TellChange() {
    SaveController::MarkAsSaveIsRequired();
    EquipmentWearSlots::Changed.Raise();
}

// The item of a piece; empty with a reason when there is none.
const ItemTableRow* RowOf(std::int64_t instanceId, std::string& failReason) {
    const ItemData* item = InventoryFlowRuntime::Model().GetItemData(instanceId);
    const ItemTableRow* row = item ? ItemTable::Get(item->ItemId) : nullptr;
    if (!item) failReason = fmt::format("背包中不存在实例 {}", instanceId);
    else if (!row) failReason = fmt::format("ItemTable 无 ItemId={}", item->ItemId);
    return row;
}

}

int EquipmentWearSlots::GetSmallTypeForSlot(int slot) { return IsSlot(slot) ? SmallTypesBySlot[slot] : 0; }

std::optional<int> EquipmentWearSlots::TryGetSlotIndex(int smallType) {
    auto found = std::ranges::find(SmallTypesBySlot, smallType);
    if (found == SmallTypesBySlot.end()) return std::nullopt;
    return static_cast<int>(found - SmallTypesBySlot.begin());
}

std::string_view EquipmentWearSlots::GetSlotLabel(int slot) {
    constexpr std::array<std::string_view, SlotCount> Labels = {"衣服", "头盔", "手表", "无人机"};
    return IsSlot(slot) ? Labels[slot] : std::string_view();
}

// Empty slots hold 0 too, so without the first test an item with InstanceId 0 would count as worn.
bool EquipmentWearSlots::IsWorn(const ItemData& piece) {
    return piece.InstanceId != 0 && std::ranges::find(Slots(), piece.InstanceId) != Slots().end();
}

std::vector<std::int64_t> EquipmentWearSlots::GetAllEquippedInstanceIdsSnapshot() { return Slots(); }

std::optional<int> EquipmentWearSlots::TryResolveSlotFromInstance(std::int64_t instanceId, std::string& failReason) {
    const ItemTableRow* row = RowOf(instanceId, failReason);
    if (!row) return std::nullopt;
    std::optional<int> slot = TryGetSlotIndex(row->SmallType);
    if (!slot) failReason = fmt::format("SmallType={} 非装备槽类型", row->SmallType);
    return slot;
}

bool EquipmentWearSlots::TryValidateInstanceForSlot(std::int64_t instanceId, int slot, std::string& failReason) {
    const ItemTableRow* row = RowOf(instanceId, failReason);
    if (!row) return false;
    int needed = GetSmallTypeForSlot(slot);
    // For a slot out of range needed is 0, which an item with SmallType 0 would match; hence the
    // test of the slot as well.
    if (IsSlot(slot) && row->SmallType == needed) return true;
    failReason = fmt::format("实例 SmallType={} 与槽位 {} 要求 {} 不符", row->SmallType, slot, needed);
    return false;
}

std::int64_t EquipmentWearSlots::GetEquippedInstanceId(int slot) { return IsSlot(slot) ? Slots()[slot] : 0; }

// Also null when the slot still has an id whose piece is gone.
ItemData* EquipmentWearSlots::TryGetEquippedItem(int slot) {
    std::int64_t instanceId = GetEquippedInstanceId(slot);
    return instanceId != 0 ? InventoryFlowRuntime::Model().GetItemData(instanceId) : nullptr;
}

bool EquipmentWearSlots::TryEquip(int slot, std::int64_t instanceId) {
    std::string reason;
    // Id 0 skips the validation: that is how Unequip empties a slot.
    if (!IsSlot(slot) || (instanceId != 0 && !TryValidateInstanceForSlot(instanceId, slot, reason))) return false;
    // Clears the piece wherever it is worn before the slot is written, so an id is never in two
    // slots. The piece that was in the slot is just overwritten here and stays in the inventory.
    if (instanceId != 0) std::ranges::replace(Slots(), instanceId, 0);
    Slots()[slot] = instanceId;
    TellChange();
    return true;
}

bool EquipmentWearSlots::TryEquip(std::int64_t instanceId) {
    if (instanceId == 0) return false;
    std::string reason;
    if (std::optional<int> slot = TryResolveSlotFromInstance(instanceId, reason)) return TryEquip(*slot, instanceId);
    Log::Warning("[EquipmentWearSlots] TryEquip: {}", reason);
    return false;
}

bool EquipmentWearSlots::TryUnequipByInstanceId(std::int64_t instanceId) {
    auto worn = std::ranges::find(Slots(), instanceId);
    // Without the test for 0, an id of 0 would match the first empty slot and report success.
    if (instanceId == 0 || worn == Slots().end()) return false;
    *worn = 0;
    TellChange();
    return true;
}

void EquipmentWearSlots::PruneSlotsNotInInventory() {
    bool isChanged = false;
    for (std::int64_t& id : Slots()) {
        if (id == 0 || InventoryFlowRuntime::Model().GetItemData(id)) continue;
        id = 0;
        isChanged = true;
    }
    // Told once and after the loop, so that no listener can change the slots while they are being
    // walked.
    if (isChanged) TellChange();
}

}

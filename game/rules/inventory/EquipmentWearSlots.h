#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"

namespace Tolvane {

using namespace Engine;

class ItemData;

// The four places for gear on the hero: clothes, helmet, watch and drone.
class EquipmentWearSlots {
public:
    static constexpr int SlotCount = 4;
    static constexpr std::array SmallTypesBySlot = {5001, 5002, 5003, 5004};  // what fits where

    static int GetSmallTypeForSlot(int slot);  // 0 for no slot
    static std::optional<int> TryGetSlotIndex(int smallType);
    static std::string_view GetSlotLabel(int slot);  // for logs; empty for no slot

    static std::int64_t GetEquippedInstanceId(int slot);  // 0 when empty
    static bool IsSlotEmpty(int slot) { return GetEquippedInstanceId(slot) == 0; }
    static ItemData* TryGetEquippedItem(int slot);
    static bool IsWorn(const ItemData& piece);
    static std::vector<std::int64_t> GetAllEquippedInstanceIdsSnapshot();

    // Where a piece belongs, and whether it fits a slot. If not, the reason is given, for logs.
    static std::optional<int> TryResolveSlotFromInstance(std::int64_t instanceId, std::string& failReason);
    static bool TryValidateInstanceForSlot(std::int64_t instanceId, int slot, std::string& failReason);

    // A piece that is worn in another slot leaves it. False when it doesn't fit, or is not in the inventory.
    static bool TryEquip(int slot, std::int64_t instanceId);
    static bool TryEquip(std::int64_t instanceId);
    static void Unequip(int slot) { TryEquip(slot, 0); }
    static bool TryUnequipByInstanceId(std::int64_t instanceId);
    static void PruneSlotsNotInInventory();

    static inline Event<> Changed;
};

}

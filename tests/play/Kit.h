/*
 * Static helpers that work on the running game's shared state, the backpack model and the weapons
 * controller, and keep nothing of their own. What several calls add therefore piles up in one
 * backpack.
 */
#pragma once

#include <string_view>

#include "game/rules/inventory/EquipmentWearSlots.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/world/weapons/WeaponsController.h"

namespace Tolvane {

// Puts guns and gear into the player's hands and backpack, as if he had found and upgraded them.
class Kit {
public:
    static void Carry(std::string_view weaponId, int level, int slot = 0, int foundAtLevel = 1) {
        WeaponData* weapon = WeaponsController::GetWeapon(weaponId);
        InventoryFlowModel& backpack = InventoryFlowRuntime::Model();
        ItemData* piece = backpack.AddEquipmentItem(weaponId, foundAtLevel, weapon->Rarity(), false);
        // The level is written after the piece exists, and UpdateItem then hands the changed piece
        // back to the model.
        piece->Level = level;
        backpack.UpdateItem(*piece);
        // Ties the weapon in hand to this very piece in the backpack.
        weapon->SetSaveInstanceId(piece->InstanceId);
        WeaponsController::SetHudSlotWeaponIndex(slot, WeaponsController::GetWeaponIndex(weapon));
        if (slot == 0) WeaponsController::SelectWeaponFromHudSlot(0);
    }
    // A coat, a cap, a watch or a drone; slots count from 1.
    static void Wear(int slot, int quality) {
        InventoryFlowModel& backpack = InventoryFlowRuntime::Model();
        // Slot 1 with quality 1 gives 50000001 + 10000 + 100 = 50010101.
        int itemId = 50000001 + 10000 * slot + 100 * quality;
        backpack.AddItem(itemId, 1, 1);
        for (const ItemData* piece : backpack.GetItemDatas(InventoryTab::Equipment))
            if (piece->ItemId == itemId) EquipmentWearSlots::TryEquip(piece->InstanceId);
    }
    static void FillBackpack(InventoryTab tab = InventoryTab::Weapons) {
        InventoryFlowModel& backpack = InventoryFlowRuntime::Model();
        int free = backpack.GetSlotCapacity(tab) - backpack.GetUsedSlotCount(tab);
        // A full tab is left as it is.
        if (free > 0) backpack.AddItem(tab == InventoryTab::Weapons ? 20050101 : 50010101, free, 1);
    }
};

}

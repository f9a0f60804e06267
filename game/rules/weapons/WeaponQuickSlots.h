#pragma once

#include "engine/core/Event.h"
#include "game/rules/weapons/WeaponRoster.h"

namespace Tolvane {

using namespace Engine;

// The weapons on the bar, as positions in the roster; -1 for an empty slot. Record "weapon_hud_slots".
struct WeaponHudSlotsSave : ISaveObject {
    static constexpr const char* SaveKey = "weapon_hud_slots";
    static constexpr int DefaultHudSlotCount = 4;
    static WeaponHudSlotsSave& Get();

    std::vector<int> SlotWeaponIndices;
    BOOST_DESCRIBE_CLASS(WeaponHudSlotsSave, (), (SlotWeaponIndices), (), ())
};

// The weapon in hand, as a position in the roster. Record "weapon_save".
struct GlobalWeaponsSave : ISaveObject {
    int selectedWeaponIndex = 0;
    BOOST_DESCRIBE_CLASS(GlobalWeaponsSave, (), (selectedWeaponIndex), (), ())
};

// The four weapons that the hero carries into a run.
class WeaponQuickSlots : public WeaponRoster {
public:
    static int GetWeaponIndexForHudSlot(int slot);  // -1: empty
    static void SetHudSlotWeaponIndex(int slot, int weaponIndex);
    static void ClearWeaponArrayIndexFromAllHudSlots(int weaponIndex);
    static int FindHudSlotContainingWeaponIndex(int weaponIndex);
    static int FindFirstEmptyHudSlotIndex();  // one whose weapon is gone counts as empty
    static int ResolvePreferredHudSlotIndexForWeapon(int weaponIndex);
    static WeaponData* GetWeaponDataAtHudSlot(int slot);

    // Puts that piece on the bar. It's the one that its kind stands for from now on, wherever another one was.
    static void Carry(WeaponData& weapon, const ItemData& piece, int slot);
    // For a piece that the player has just got: where there is room, and never in the place of a stronger one of its
    // kind. The slot, or -1.
    static int CarryNew(WeaponData& weapon, const ItemData& piece);

    static bool HasUsableInventoryInstance(const WeaponData* weapon);
    static void EnsureWeaponHasInventoryInstance(WeaponData* weapon);
    static bool IsSelectableGameplayHudSlot(int slot) { return GetSelectableWeaponIndexForHudSlot(slot) >= 0; }
    static int GetSelectableWeaponIndexForHudSlot(int slot);
    static int GetSelectedOrSmallestSelectableHudSlotIndex();
    static int GetWeaponArrayIndexFromSmallestSelectableHudSlot();

    // The bar on the equipment page shows a weapon only when its piece really is one.
    static ItemData* TryResolveInventoryItemForWeaponBarDisplay(const WeaponData* weapon);
    static bool IsHudSlotWeaponVisibleInInventoryWeaponBar(int slot);
    static bool IsCarried(const ItemData& weapon);
    static int GetWeaponArrayIndexFromSmallestVisibleHudSlot();
    static int CountHudSlotsVisibleInInventoryWeaponBar();
    static int CountHudSlotsWithBoundWeapon();
    static bool CanRemoveWeaponFromHudSlot(int slot);  // the last one stays

    // The one in hand, also between runs.
    static int SelectedWeaponIndex();
    static void SetSelectedWeaponIndex(int weaponIndex);  // saved, but not put in hand

    static void EnsureHudSlotLayoutInitialized();
    static void EnsureHudSlotsReadyForGameplay();
    static int ResolveConfiguredInitialWeaponIndex();

    // A piece has left the backpack: its number may be given to another one.
    static void ForgetInventoryInstance(std::int64_t instanceId);

    static inline Event<> HudSlotsChanged;  // by the player, a weapon that was found or lent

private:
    static bool IsHudSlotFree(int slot);
};

}

#pragma once

#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "game/rules/inventory/ItemData.h"
#include "game/rules/weapons/WeaponDatabase.h"

namespace Tolvane {

class BaseGunBehavior;
class CharacterBehaviour;

// The weapon in hand, as a position in the roster. Record "weapon_save".
struct GlobalWeaponsSave : ISaveObject {
    int selectedWeaponIndex = 0;
    BOOST_DESCRIBE_CLASS(GlobalWeaponsSave, (), (selectedWeaponIndex), (), ())
};

// The weapons on the bar, as positions in the roster; -1 for an empty slot. Record "weapon_hud_slots".
struct WeaponHudSlotsSave : ISaveObject {
    static constexpr const char* SaveKey = "weapon_hud_slots";
    static constexpr int DefaultHudSlotCount = 4;
    static WeaponHudSlotsSave& Get();

    std::vector<int> SlotWeaponIndices;
    BOOST_DESCRIBE_CLASS(WeaponHudSlotsSave, (), (SlotWeaponIndices), (), ())
};

// The roster of weapons, the four of them that the hero carries into a run, and the magazines of those he has put away.
// Everything is static and outlives scenes; the component on a scene's root sets it up.
//
// A weapon can be carried when the player owns a piece of it. The two hotkey weapons need none and are never put on the
// bar by themselves; all others are regular weapons. One source file for each area: Weapon*.cpp.
class WeaponsController : public Engine::Component {
public:
    static constexpr std::string_view GrenadeWeaponId = "Weapon_Grenade_001", RangeWeaponId = "Weapon_TeslaGun_001";

    // ---- roster: WeaponsController.cpp ----

    void Init(WeaponDatabase* database);
    // For whoever needs the weapons before a scene has set them up.
    static void EnsureWeaponsInitialized(WeaponDatabase* fallbackDatabase = nullptr);

    static const std::vector<Engine::Ref<WeaponData>>& Weapons();
    static WeaponData* GetWeapon(std::string_view weaponId);
    static int GetWeaponIndex(const WeaponData* weapon);
    static const RarityData* GetRarityData(Rarity rarity);
    static bool IsGrenadeWeapon(const WeaponData* weapon);
    static bool IsRangeWeapon(const WeaponData* weapon);
    static bool IsSpecialHotkeyWeapon(const WeaponData* weapon) {
        return IsGrenadeWeapon(weapon) || IsRangeWeapon(weapon);
    }
    static bool IsConfiguredInitialWeaponItem(const ItemData* item);

    static bool IsWeaponUnlocked(const WeaponData* weapon);
    static int GetHighestUnlockedWeaponLevel();
    static int GetUnlockedWeaponTotalLevel();
    static void AddCard(WeaponData* weapon, int amount);
    static void AddCards(const std::vector<WeaponData*>& cards);  // one for each entry
    static void CheckWeaponUpdateState();                         // unlocks those with enough cards
    static void OnWeaponUpgraded(WeaponData* weapon);
    static void UnlockAllWeaponsDev();  // one stage more for each

    // What a level may expect: the power of the highest key stage up to that number.
    static int GetCeilingKeyPower(int currentKeyUpgrade);
    static int BasePower();  // of stage 0

    static inline Engine::Event<> NewWeaponSelected, WeaponUpgraded, WeaponCardsAmountChanged;
    static inline Engine::Event<WeaponData*> WeaponUnlocked;

    // ---- quick slots: WeaponQuickSlots.cpp ----

    static int GetWeaponIndexForHudSlot(int slot);  // -1: empty
    static void SetHudSlotWeaponIndex(int slot, int weaponIndex);
    static void ClearWeaponArrayIndexFromAllHudSlots(int weaponIndex);
    static int FindHudSlotContainingWeaponIndex(int weaponIndex);
    static int FindFirstEmptyHudSlotIndex();  // one whose weapon is gone counts as empty
    static int ResolvePreferredHudSlotIndexForWeapon(int weaponIndex);
    static WeaponData* GetWeaponDataAtHudSlot(int slot);

    static bool HasUsableInventoryInstance(const WeaponData* weapon);
    static void EnsureWeaponHasInventoryInstance(WeaponData* weapon);
    static bool IsSelectableGameplayHudSlot(int slot) { return GetSelectableWeaponIndexForHudSlot(slot) >= 0; }
    static int GetSelectableWeaponIndexForHudSlot(int slot);
    static int GetSelectedOrSmallestSelectableHudSlotIndex();
    static int GetWeaponArrayIndexFromSmallestSelectableHudSlot();

    // The bar on the equipment page shows a weapon only when its piece really is one.
    static ItemData* TryResolveInventoryItemForWeaponBarDisplay(const WeaponData* weapon);
    static bool IsHudSlotWeaponVisibleInInventoryWeaponBar(int slot);
    static int GetWeaponArrayIndexFromSmallestVisibleHudSlot();
    static int CountHudSlotsVisibleInInventoryWeaponBar();
    static int CountHudSlotsWithBoundWeapon();
    static bool CanRemoveWeaponFromHudSlot(int slot);  // the last one stays

    static void EnsureHudSlotLayoutInitialized();
    static void EnsureHudSlotsReadyForGameplay();
    static int ResolveConfiguredInitialWeaponIndex();

    // ---- selection: WeaponSelection.cpp ----

    static int SelectedWeaponIndex();
    static void SetSelectedWeaponIndex(int weaponIndex);  // saved, but not put in hand
    static void SelectWeapon(int weaponIndex);            // puts it in the hero's hand
    static void SelectWeapon(const WeaponData* weapon);
    static bool SelectWeaponFromHudSlot(int slot);
    static bool SelectWeaponUsingHudPriority(int weaponIndex);
    static bool SelectWeaponUsingHudPriority(const WeaponData* weapon);
    static void SwitchToNextWeapon();
    static int GetNextSelectableWeaponIndexFromHudOrder(int currentWeaponIndex);

    static WeaponData* GetCurrentWeapon();
    static int GetCurrentGameplayWeaponIndex();  // in hand, else the one that would come there
    static WeaponData* ResolveSpawnWeapon();     // what the hero enters a level with
    static WeaponData* FindFirstWeaponWithUsableInstance();

    // ---- magazines of weapons that are put away: WeaponAmmoStore.cpp ----

    static constexpr int UnlimitedAmmo = 2147483647;

    static void ResetAllWeaponAmmo();
    static int GetStoredAmmo(int weaponIndex);
    static void SetStoredAmmo(int weaponIndex, int amount);
    static float GetStoredReloadRemaining(int weaponIndex);
    static void ClearStoredReloadState(int weaponIndex);
    static void ForceReloadWeapon(int weaponIndex);
    static void SyncRuntimeGunState(const BaseGunBehavior* runtimeGun);  // keeps what the gun in hand has left
    static int GetEarliestReadyReloadedWeaponIndex(int currentWeaponIndex);
    static bool TrySwitchToEarliestReadyReloadedWeapon(int currentWeaponIndex);
    static bool HasAnyReadyRegularGameplayWeapon(const BaseGunBehavior* runtimeGun);

private:
    struct StoredMagazine {
        int ammo = UnlimitedAmmo;
        float reloadEndTime = 0;  // 0: not reloading
        bool isManualReload = false;
    };

    static WeaponData* WeaponAt(int weaponIndex);
    static CharacterBehaviour* Hero();
    static std::vector<const WeaponUpgrade*> KeyUpgradeStages();  // by number
    static bool IsHudSlotFree(int slot);
    static void ForgetInventoryInstance(std::int64_t instanceId);
    static WeaponData* TrySelectGameplayWeaponIndex(int weaponIndex);
    static void PutInHand(CharacterBehaviour& hero, WeaponData& weapon, int weaponIndex);
    static StoredMagazine* StoredAt(int weaponIndex);
    static void FillStored(int weaponIndex);
    static bool CompleteStoredReloadIfExpired(int weaponIndex);

    static inline Engine::Ref<WeaponDatabase> database;
    static inline std::vector<StoredMagazine> store;  // one for each weapon of the roster
    BOOST_DESCRIBE_CLASS(WeaponsController, (Engine::Component), (), (), ())
};

}

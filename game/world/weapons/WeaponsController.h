#pragma once

#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "game/rules/weapons/WeaponQuickSlots.h"

namespace Tolvane {

using namespace Engine;

class BaseGunBehavior;
class CharacterBehaviour;

// The weapons of a run: which one the hero holds, and the magazines of those he has put away. What he owns and carries
// stands below, in WeaponQuickSlots and WeaponRoster. Everything is static and outlives scenes; the component on a
// scene's root sets it up. One source file for each area: Weapon*.cpp.
class WeaponsController : public Component, public WeaponQuickSlots {
public:
    // ---- cards and stages: WeaponsController.cpp ----

    void Init(WeaponDatabase* database);
    // For whoever needs the weapons before a scene has set them up.
    static void EnsureWeaponsInitialized(WeaponDatabase* fallbackDatabase = nullptr);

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

    static inline Event<> NewWeaponSelected, WeaponUpgraded, WeaponCardsAmountChanged;
    static inline Event<> AmmoChanged;      // of the gun in hand: a shot, or a reload that begins or ends
    static inline Event<> MagazinesFilled;  // all of them, since a room begins
    static inline Event<> MagazineEmptied;
    static inline Event<WeaponData*> WeaponUnlocked;

    // ---- selection: WeaponSelection.cpp ----

    static void SelectWeapon(int weaponIndex);  // puts it in the hero's hand
    static void SelectWeapon(const WeaponData* weapon);
    static bool SelectWeaponFromHudSlot(int slot);
    static bool SelectWeaponUsingHudPriority(int weaponIndex);  // on the bar or not; false when there is none
    static bool SelectWeaponUsingHudPriority(const WeaponData* weapon);
    static void SwitchToNextWeapon();
    static int GetNextSelectableWeaponIndexFromHudOrder(int currentWeaponIndex);

    static WeaponData* GetCurrentWeapon();
    static int GetCurrentGameplayWeaponIndex();  // in hand, else the one that would come there
    static WeaponData* ResolveSpawnWeapon();     // what the hero enters a level with
    static WeaponData* FindFirstWeaponWithUsableInstance();

    // ---- guns that come by themselves: WeaponSelection.cpp ----

    // None of them is a choice: what the player has chosen stays the selected one. True when the gun in hand has
    // changed.
    static bool TryReturnToSelectedWeapon();  // as soon as it can shoot again
    static bool TrySwitchToEarliestReadyReloadedWeapon(int currentWeaponIndex);
    static bool TrySwitchFromEmptyWeapon(int currentWeaponIndex);  // to the next one that can shoot, else the next

    // ---- magazines of weapons that are put away: WeaponAmmoStore.cpp ----

    static constexpr int UnlimitedAmmo = 2147483647;

    static void ResetAllWeaponAmmo();
    static int GetStoredAmmo(int weaponIndex);
    static void SetStoredAmmo(int weaponIndex, int amount);
    static float GetStoredReloadRemaining(int weaponIndex);
    static void ClearStoredReloadState(int weaponIndex);
    static void ForceReloadWeapon(int weaponIndex);
    static void SyncRuntimeGunState(const BaseGunBehavior* runtimeGun);  // keeps what the gun in hand has left
    // The one whose reload in the background has ended first, and unnoticed so far; -1 for none.
    static int GetEarliestReadyReloadedWeaponIndex(int currentWeaponIndex);
    static bool HasAnyReadyRegularGameplayWeapon(const BaseGunBehavior* runtimeGun);

private:
    struct StoredMagazine {
        int ammo = UnlimitedAmmo;
        float reloadEndTime = 0;  // 0: not reloading
        bool isManualReload = false;
    };

    static std::vector<const WeaponUpgrade*> KeyUpgradeStages();  // by number
    static WeaponData* TrySelectGameplayWeaponIndex(int weaponIndex);
    static bool MayComeByItself(int weaponIndex);
    static void TakeInHand(int weaponIndex);
    static void PutInHand(CharacterBehaviour& hero, WeaponData& weapon, int weaponIndex);
    static StoredMagazine* StoredAt(int weaponIndex);
    static void FillStored(int weaponIndex);
    static bool CompleteStoredReloadIfExpired(int weaponIndex);
    static bool CanShootNow(int weaponIndex, const BaseGunBehavior* runtimeGun);

    static inline std::vector<StoredMagazine> store;  // one for each weapon of the roster
    BOOST_DESCRIBE_CLASS(WeaponsController, (Component), (), (), ())
};

}

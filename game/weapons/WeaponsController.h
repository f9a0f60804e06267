#pragma once

#include <vector>

#include "engine/core/Event.h"
#include "game/weapons/BaseGunBehavior.h"

namespace Tolvane {

// The weapons that the hero carries, as far as he and the levels ask for them.
class WeaponsController {
public:
    static std::vector<Engine::Ref<WeaponData>> Weapons() { return {}; }
    static WeaponData* GetCurrentWeapon() { return nullptr; }
    static int GetCurrentGameplayWeaponIndex() { return -1; }
    static int GetSelectableWeaponIndexForHudSlot(int /*hudSlotIndex*/) { return -1; }
    static bool SelectWeaponFromHudSlot(int /*hudSlotIndex*/) { return false; }
    static bool HasAnyReadyRegularGameplayWeapon(BaseGunBehavior* /*runtimeGun*/) { return true; }
    static void SyncRuntimeGunState(BaseGunBehavior* /*runtimeGun*/) {}

    // A level begins, and each of its rooms.
    static void EnsureWeaponsInitialized() {}
    static void EnsureHudSlotsReadyForGameplay() {}
    static WeaponData* ResolveSpawnWeapon() { return nullptr; }
    static void ResetAllWeaponAmmo() {}

    // A weapon is found.
    static void AddCards(const std::vector<WeaponData*>& /*cards*/) {}
    static int GetWeaponIndex(const WeaponData* /*weapon*/) { return -1; }
    static int ResolvePreferredHudSlotIndexForWeapon(int /*weaponIndex*/) { return -1; }
    static void ClearWeaponArrayIndexFromAllHudSlots(int /*weaponIndex*/) {}
    static void SetHudSlotWeaponIndex(int /*hudSlotIndex*/, int /*weaponIndex*/) {}

    static int GetCeilingKeyPower(int /*currentKeyUpgrade*/) { return 0; }
    static inline Engine::Event<> WeaponUpgraded, NewWeaponSelected;
};

}

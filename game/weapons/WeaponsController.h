#pragma once

#include <vector>

#include "game/weapons/BaseGunBehavior.h"

namespace Tolvane {

// The weapons that the hero carries, as far as he asks for them.
class WeaponsController {
public:
    static std::vector<Engine::Ref<WeaponData>> Weapons() { return {}; }
    static WeaponData* GetCurrentWeapon() { return nullptr; }
    static int GetCurrentGameplayWeaponIndex() { return -1; }
    static int GetSelectableWeaponIndexForHudSlot(int /*hudSlotIndex*/) { return -1; }
    static bool SelectWeaponFromHudSlot(int /*hudSlotIndex*/) { return false; }
    static bool HasAnyReadyRegularGameplayWeapon(BaseGunBehavior* /*runtimeGun*/) { return true; }
    static void SyncRuntimeGunState(BaseGunBehavior* /*runtimeGun*/) {}
};

}

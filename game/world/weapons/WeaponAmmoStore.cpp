/*
 * Keeps a magazine for every weapon index: the rounds left, the moment a reload ends and whether
 * it was asked for by hand. Nothing ticks here. A reload is only an end time held against the
 * clock, and whoever asks for rounds or remaining time settles a finished one first. For the gun
 * in hand SyncRuntimeGunState copies the live values in, and PutInHand later gives them back to a
 * gun. The questions at the end read the store without changing it.
 */
#include "engine/core/Time.h"
#include "game/world/weapons/BaseGunBehavior.h"
#include "game/world/weapons/WeaponsController.h"

namespace Tolvane {

using namespace Engine;

// Null for -1, which stands for no weapon, and for an index past the store. Don't keep the pointer
// across ResetAllWeaponAmmo, which rebuilds the store.
WeaponsController::StoredMagazine* WeaponsController::StoredAt(int weaponIndex) {
    return weaponIndex >= 0 && weaponIndex < static_cast<int>(store.size())
               ? &store[static_cast<std::size_t>(weaponIndex)]
               : nullptr;
}

void WeaponsController::ResetAllWeaponAmmo() {
    // Sized first, because FillStored writes through StoredAt without checking it. A weapon
    // without a magazine stays at the default entry.
    store.assign(Weapons().size(), {});
    for (int i = 0; i < static_cast<int>(store.size()); ++i) FillStored(i);
}

void WeaponsController::FillStored(int weaponIndex) {
    const WeaponData* weapon = WeaponAt(weaponIndex);
    const WeaponUpgrade* stage = weapon ? weapon->GetCurrentUpgrade() : nullptr;
    if (stage && stage->MaxAmmo() > 0) StoredAt(weaponIndex)->ammo = stage->MaxAmmo();
}

int WeaponsController::GetStoredAmmo(int weaponIndex) {
    CompleteStoredReloadIfExpired(weaponIndex);
    StoredMagazine* stored = StoredAt(weaponIndex);
    return stored ? stored->ammo : 0;
}

void WeaponsController::SetStoredAmmo(int weaponIndex, int amount) {
    if (StoredMagazine* stored = StoredAt(weaponIndex)) stored->ammo = amount;
}

float WeaponsController::GetStoredReloadRemaining(int weaponIndex) {
    CompleteStoredReloadIfExpired(weaponIndex);
    StoredMagazine* stored = StoredAt(weaponIndex);
    // An ended reload was settled above, so what is left here is still running and 0 means that
    // there is none.
    return stored && stored->reloadEndTime > 0 ? stored->reloadEndTime - Time::Now() : 0;
}

bool WeaponsController::CompleteStoredReloadIfExpired(int weaponIndex) {
    StoredMagazine* stored = StoredAt(weaponIndex);
    // An end time of 0 or less means that no reload runs, so the clock must not be asked about it.
    if (!stored || stored->reloadEndTime <= 0 || Time::Now() < stored->reloadEndTime) return false;
    FillStored(weaponIndex);
    ClearStoredReloadState(weaponIndex);
    return true;
}

void WeaponsController::ClearStoredReloadState(int weaponIndex) {
    StoredMagazine* stored = StoredAt(weaponIndex);
    if (!stored) return;
    stored->reloadEndTime = 0;
    stored->isManualReload = false;
}

void WeaponsController::ForceReloadWeapon(int weaponIndex) {
    const WeaponData* weapon = WeaponAt(weaponIndex);
    const WeaponUpgrade* stage = weapon ? weapon->GetCurrentUpgrade() : nullptr;
    StoredMagazine* stored = StoredAt(weaponIndex);
    // A running reload isn't started anew, which would put off its end, and a full magazine needs
    // none: 30 of 30 does nothing, 12 of 30 begins one.
    if (!stage || !stored || stored->reloadEndTime > 0 || stored->ammo >= stage->MaxAmmo()) return;
    stored->reloadEndTime = Time::Now() + stage->ReloadCooldown();
    stored->isManualReload = true;
}

void WeaponsController::SyncRuntimeGunState(const BaseGunBehavior* runtimeGun) {
    StoredMagazine* stored = runtimeGun ? StoredAt(GetWeaponIndex(runtimeGun->WeaponDataRef())) : nullptr;
    if (!stored) return;
    bool isReloading = runtimeGun->IsReloading();
    *stored = {runtimeGun->CurrentAmmo(), isReloading ? runtimeGun->ReloadEndTime() : 0,
               isReloading && runtimeGun->IsManualReload()};
}

int WeaponsController::GetEarliestReadyReloadedWeaponIndex(int currentWeaponIndex) {
    int earliest = -1;
    for (int slot = 0; slot < WeaponHudSlotsSave::DefaultHudSlotCount; ++slot) {
        int weaponIndex = GetSelectableWeaponIndexForHudSlot(slot);
        const StoredMagazine* stored = StoredAt(weaponIndex);
        if (!stored || weaponIndex == currentWeaponIndex || !MayComeByItself(weaponIndex)) continue;
        // At 20 seconds, with reloads that ended at 12 and 15 and one that ends at 22, the one of
        // 12 wins. When two ended together the lower slot stays.
        if (stored->reloadEndTime <= 0 || stored->reloadEndTime > Time::Now()) continue;
        if (earliest < 0 || stored->reloadEndTime < StoredAt(earliest)->reloadEndTime) earliest = weaponIndex;
    }
    return earliest;
}

// Only looks at reloads that have ended: whoever completes one hides it from the bar.
bool WeaponsController::CanShootNow(int weaponIndex, const BaseGunBehavior* runtimeGun) {
    const WeaponData* weapon = WeaponAt(weaponIndex);
    const WeaponUpgrade* stage = weapon ? weapon->GetCurrentUpgrade() : nullptr;
    // Without a magazine there is nothing to run out of, so it is enough that the weapon exists.
    if (!stage || stage->MaxAmmo() <= 0) return weapon != nullptr;
    // For the gun in hand its own values count, since the store may lag behind until the next
    // sync.
    if (runtimeGun && runtimeGun->WeaponDataRef() == weapon)
        return !runtimeGun->IsReloading() && runtimeGun->CurrentAmmo() > 0;
    const StoredMagazine* stored = StoredAt(weaponIndex);
    // An ended reload counts as loaded although the stored rounds are still the old ones.
    return stored && (stored->reloadEndTime > 0 ? Time::Now() >= stored->reloadEndTime : stored->ammo > 0);
}

bool WeaponsController::HasAnyReadyRegularGameplayWeapon(const BaseGunBehavior* runtimeGun) {
    for (int slot = 0; slot < WeaponHudSlotsSave::DefaultHudSlotCount; ++slot) {
        int weaponIndex = GetSelectableWeaponIndexForHudSlot(slot);
        if (!IsSpecialHotkeyWeapon(WeaponAt(weaponIndex)) && CanShootNow(weaponIndex, runtimeGun)) return true;
    }
    return false;
}

}

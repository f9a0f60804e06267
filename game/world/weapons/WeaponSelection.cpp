/*
 * Puts guns into the hero's hand and decides which one it should be. SelectWeapon is the player's
 * choice: it records the selected index and then calls TakeInHand. The swaps that happen by
 * themselves call TakeInHand alone, so the selected index still names the weapon to return to.
 * TakeInHand stores the magazine of the old gun before PutInHand loads that of the new one. The
 * questions at the end fall back step by step from the gun in hand to the bar and then to the
 * selection.
 */
#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "game/services/AudioController.h"
#include "game/world/character/BaseCharacterGraphics.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/weapons/BaseGunBehavior.h"
#include "game/world/weapons/WeaponsController.h"

namespace Tolvane {

using namespace Engine;

// ---- in hand ----

void WeaponsController::SelectWeapon(int weaponIndex) {
    WeaponData* weapon = WeaponAt(weaponIndex);
    if (!weapon) return;
    if (!HasUsableInventoryInstance(weapon))
        return Log::Warning("[WeaponsController] 背包无对应实例，无法切换武器索引 {} ({})", weaponIndex, weapon->ID());

    // Set before the gun changes, so whoever listens to NewWeaponSelected already finds the new
    // index.
    SetSelectedWeaponIndex(weaponIndex);
    TakeInHand(weaponIndex);
}

void WeaponsController::TakeInHand(int weaponIndex) {
    // The index must be that of an existing weapon, as it is dereferenced below. The callers check
    // this beforehand.
    CharacterBehaviour* hero = CharacterBehaviour::GetBehaviour();
    if (hero) {
        // Before SetGun, since the rounds and the reload of the old gun are known only to that gun
        // until they are stored.
        SyncRuntimeGunState(hero->Weapon());
        PutInHand(*hero, *WeaponAt(weaponIndex), weaponIndex);
    } else {
        Log::Warning("[WeaponsController.SelectWeapon] 未找到角色，无法 SetGun");
    }
    // Sound and event come even without a hero.
    AudioController::PlaySound(AudioController::AudioClips().weaponSwitch);
    NewWeaponSelected.Raise();
}

void WeaponsController::PutInHand(CharacterBehaviour& hero, WeaponData& weapon, int weaponIndex) {
    // A reload that ended while the weapon was away fills the magazine now, so the gun starts with
    // the full count.
    CompleteStoredReloadIfExpired(weaponIndex);
    hero.SetGun(&weapon, weapon.GetCurrentUpgrade());
    BaseGunBehavior* gun = hero.Weapon();
    if (StoredMagazine* stored = gun ? StoredAt(weaponIndex) : nullptr) {
        // A copy, so that both values stay as they were stored while the gun is being set up.
        StoredMagazine left = *stored;
        gun->SetCurrentAmmo(left.ammo);
        // One that began by itself never goes on while there are bullets.
        if (left.reloadEndTime > Time::Now() && (left.isManualReload || left.ammo < 1))
            gun->ForceReloadState(left.reloadEndTime, left.isManualReload);
        // Writes back what the gun really took over. With 5 rounds and an automatic reload still
        // running, the gun gets the 5 rounds and no reload, and the store must forget that reload
        // too.
        SyncRuntimeGunState(gun);
    }
    if (hero.Graphics()) hero.Graphics()->Grunt();
}

// A weapon that isn't in the roster gives -1, which becomes 0, the first weapon.
// SelectWeaponUsingHudPriority refuses it instead.
void WeaponsController::SelectWeapon(const WeaponData* weapon) { SelectWeapon(std::max(GetWeaponIndex(weapon), 0)); }

bool WeaponsController::SelectWeaponFromHudSlot(int slot) {
    int weaponIndex = GetWeaponIndexForHudSlot(slot);
    if (weaponIndex < 0) return false;
    SelectWeapon(weaponIndex);
    return true;
}

bool WeaponsController::SelectWeaponUsingHudPriority(int weaponIndex) {
    if (!WeaponAt(weaponIndex)) return false;
    SelectWeapon(weaponIndex);
    return true;
}

bool WeaponsController::SelectWeaponUsingHudPriority(const WeaponData* weapon) {
    return SelectWeaponUsingHudPriority(GetWeaponIndex(weapon));
}

void WeaponsController::SwitchToNextWeapon() {
    if (int next = GetNextSelectableWeaponIndexFromHudOrder(SelectedWeaponIndex()); next >= 0) SelectWeapon(next);
}

int WeaponsController::GetNextSelectableWeaponIndexFromHudOrder(int currentWeaponIndex) {
    constexpr int Count = WeaponHudSlotsSave::DefaultHudSlotCount;
    int start = FindHudSlotContainingWeaponIndex(currentWeaponIndex);
    if (start < 0) return GetWeaponArrayIndexFromSmallestSelectableHudSlot();
    // With five slots and a start at 3 the order is 4, 0, 1, 2, 3. The last step comes back to the
    // start, so a lone weapon finds itself.
    for (int step = 1; step <= Count; ++step)
        if (int next = GetSelectableWeaponIndexForHudSlot((start + step) % Count); next >= 0) return next;
    return -1;
}

// ---- guns that come by themselves ----

bool WeaponsController::TryReturnToSelectedWeapon() {
    // Call this only while there is a hero with a gun, as neither is checked.
    const BaseGunBehavior* gun = CharacterBehaviour::GetBehaviour()->Weapon();
    int held = GetWeaponIndex(gun->WeaponDataRef()), selected = SelectedWeaponIndex();
    // A gun that sits in no slot of the bar didn't come by one of the swaps below, so it is left
    // in hand.
    bool hasComeByItself = held != selected && FindHudSlotContainingWeaponIndex(held) >= 0;
    if (!hasComeByItself || !HasUsableInventoryInstance(WeaponAt(selected)) || !CanShootNow(selected, gun))
        return false;
    TakeInHand(selected);
    return true;
}

bool WeaponsController::TrySwitchToEarliestReadyReloadedWeapon(int currentWeaponIndex) {
    int ready = GetEarliestReadyReloadedWeaponIndex(currentWeaponIndex);
    if (ready >= 0) TakeInHand(ready);
    return ready >= 0;
}

bool WeaponsController::TrySwitchFromEmptyWeapon(int currentWeaponIndex) {
    constexpr int Count = WeaponHudSlotsSave::DefaultHudSlotCount;
    // A weapon outside the bar gives -1, and then the first step looks at slot 0 and all slots get
    // their turn.
    int start = FindHudSlotContainingWeaponIndex(currentWeaponIndex), next = -1;
    for (int step = 1; step <= Count; ++step) {
        int other = GetSelectableWeaponIndexForHudSlot((start + step) % Count);
        if (other == currentWeaponIndex || !MayComeByItself(other)) continue;
        bool isReady = CanShootNow(other, nullptr);
        // The first loaded weapon wins. Until one turns up the first empty candidate is
        // remembered: empty, empty, loaded takes the third, and three empty ones take the first,
        // which can at least reload in hand.
        if (isReady || next < 0) next = other;
        if (isReady) break;
    }
    if (next >= 0) TakeInHand(next);
    return next >= 0;
}

// Whoever never stands still would fall silent with a gun that needs it and that he hasn't asked for.
bool WeaponsController::MayComeByItself(int weaponIndex) {
    const WeaponData* weapon = WeaponAt(weaponIndex);
    const WeaponUpgrade* stage = weapon ? weapon->GetCurrentUpgrade() : nullptr;
    const SceneObject* gunTemplate = stage ? stage->WeaponTemplate() : nullptr;
    // Asked of the template, because the gun of a weapon that isn't in hand needn't exist yet.
    const auto* gun = gunTemplate ? gunTemplate->GetComponent<BaseGunBehavior>() : nullptr;
    return gun && (gun->FiresInMotion() || weaponIndex == SelectedWeaponIndex());
}

// ---- questions ----

int WeaponsController::GetCurrentGameplayWeaponIndex() {
    CharacterBehaviour* hero = CharacterBehaviour::GetBehaviour();
    // The gun in hand decides if the roster knows it. A gun without a roster entry falls through
    // to the bar, so the answer may differ from what the hero holds.
    if (hero && hero->Weapon())
        if (int held = GetWeaponIndex(hero->Weapon()->WeaponDataRef()); held >= 0) return held;
    if (int next = GetSelectableWeaponIndexForHudSlot(GetSelectedOrSmallestSelectableHudSlotIndex()); next >= 0)
        return next;
    return WeaponAt(SelectedWeaponIndex()) ? SelectedWeaponIndex() : -1;
}

WeaponData* WeaponsController::GetCurrentWeapon() {
    if (WeaponData* current = WeaponAt(GetCurrentGameplayWeaponIndex())) return current;
    return database ? database->GetWeaponByIndex(SelectedWeaponIndex()) : nullptr;
}

WeaponData* WeaponsController::ResolveSpawnWeapon() {
    EnsureHudSlotsReadyForGameplay();
    // All three candidates are worked out before the first is tried, so a selection made in the
    // loop can't change the later ones.
    for (int candidate : {GetSelectableWeaponIndexForHudSlot(GetSelectedOrSmallestSelectableHudSlotIndex()),
                          GetWeaponArrayIndexFromSmallestVisibleHudSlot(), SelectedWeaponIndex()})
        if (WeaponData* weapon = TrySelectGameplayWeaponIndex(candidate)) return weapon;
    // The last resort looks past the bar through the whole roster, and null comes back only if
    // nothing there is usable.
    return TrySelectGameplayWeaponIndex(GetWeaponIndex(FindFirstWeaponWithUsableInstance()));
}

WeaponData* WeaponsController::TrySelectGameplayWeaponIndex(int weaponIndex) {
    WeaponData* weapon = WeaponAt(weaponIndex);
    if (!HasUsableInventoryInstance(weapon)) return nullptr;
    // A successful try also moves the selection, so this is no mere question.
    SetSelectedWeaponIndex(weaponIndex);
    return weapon;
}

WeaponData* WeaponsController::FindFirstWeaponWithUsableInstance() {
    WeaponData* special = nullptr;
    for (const Ref<WeaponData>& weapon : Weapons()) {
        if (!HasUsableInventoryInstance(weapon.Get())) continue;
        if (!IsSpecialHotkeyWeapon(weapon.Get())) return weapon.Get();
        // Remembered but not returned yet, since an ordinary weapon further on still goes before
        // it.
        if (!special) special = weapon.Get();
    }
    return special;
}

}

/*
 * Sends the number of a key down one of two ways. The two special numbers look up their weapon by
 * id and hand it straight to the hero, all others go through the bar of WeaponsController, which
 * also keeps the magazines. The mode questions judge by the gun in hand alone, so no mode is
 * stored that could disagree with it. They also keep a special weapon from being taken twice.
 */
#include "game/world/weapons/WeaponHotkeySelectionService.h"

#include "engine/core/IgnoreCase.h"
#include "engine/scene/Resources.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/weapons/WeaponsController.h"
#include "game/world/weapons/guns/PlayerGrenadeGunBehavior.h"

namespace Tolvane {

using namespace Engine;

namespace {

// A weapon that comes by its key without being owned.
struct SpecialWeapon {
    std::string_view weaponId;
    const char* gunTemplate;  // when nobody has authored the weapon
};
constexpr SpecialWeapon Grenade{WeaponRoster::GrenadeWeaponId, "Weapons/Player Grenade Weapon"};
constexpr SpecialWeapon Range{WeaponRoster::RangeWeaponId, "Weapons/Player Range Weapon"};

bool HasId(const WeaponData* weapon, std::string_view id) { return weapon && EqualsIgnoringCase(weapon->ID(), id); }

BaseGunBehavior* HeldGun() {
    CharacterBehaviour* hero = CharacterBehaviour::GetBehaviour();
    return hero ? hero->Weapon() : nullptr;
}

bool SelectSpecial(const SpecialWeapon& special, bool isActive) {
    CharacterBehaviour* hero = CharacterBehaviour::GetBehaviour();
    // A second press on the key of an active special weapon changes nothing.
    if (!hero || isActive) return false;
    // Only the gun changes on this path. The selected index isn't set here, so the player's
    // regular choice stays known.
    WeaponData* weapon = WeaponHotkeySelectionService::FindWeaponDataById(special.weaponId);
    const WeaponUpgrade* upgrade = weapon ? weapon->GetCurrentUpgrade() : nullptr;
    if (upgrade && upgrade->WeaponTemplate()) {
        hero->SetGun(weapon, upgrade);
    } else if (SceneObject* gun = Resources::LoadTemplate(special.gunTemplate)) {
        // This gun comes without weapon data, so the mode questions below have to tell it by its
        // class.
        hero->SetCustomGun(gun);
    } else {
        Log::Warning("[WeaponHotkey] no gun \"{}\"", special.gunTemplate);
        return false;
    }
    return true;
}

bool SelectRegular(int slot) {
    int weapon = WeaponsController::GetSelectableWeaponIndexForHudSlot(slot);
    if (weapon < 0) return false;
    // The index alone doesn't prove that the weapon is in hand: with a gun unknown to the roster
    // GetCurrentGameplayWeaponIndex falls back to the selected slot. Without the second test a key
    // couldn't lead back from a special gun to that weapon.
    bool isHeld = weapon == WeaponsController::GetCurrentGameplayWeaponIndex() &&
                  !WeaponHotkeySelectionService::IsSpecialHotkeyModeActive();
    if (!isHeld) return WeaponsController::SelectWeaponFromHudSlot(slot);
    // Being the selected one now, TryReturnToSelectedWeapon won't swap it away. The hand stays as
    // it was, hence false.
    WeaponsController::SetSelectedWeaponIndex(weapon);  // it may have come by itself
    return false;
}

}

bool WeaponHotkeySelectionService::TrySelectByIndex(int index) {
    if (CharacterBehaviour::IsDead()) return false;
    if (index == RangeSlotIndex) return SelectSpecial(Range, IsRangeModeActive());
    if (index == GrenadeSlotIndex) return SelectSpecial(Grenade, IsGrenadeModeActive());
    return SelectRegular(index);
}

// Ordinary weapons have guns of the same classes, so the weapon decides where there is one.
bool WeaponHotkeySelectionService::IsGrenadeModeActive() {
    BaseGunBehavior* gun = HeldGun();
    if (!gun) return false;
    return gun->WeaponDataRef() ? WeaponRoster::IsGrenadeWeapon(gun->WeaponDataRef())
                                : dynamic_cast<PlayerGrenadeGunBehavior*>(gun) != nullptr;
}

bool WeaponHotkeySelectionService::IsRangeModeActive() {
    BaseGunBehavior* gun = HeldGun();
    if (!gun) return false;
    // A gun without weapon data is taken for the range one whenever it isn't a grenade gun.
    return gun->WeaponDataRef() ? WeaponRoster::IsRangeWeapon(gun->WeaponDataRef()) : !IsGrenadeModeActive();
}

WeaponData* WeaponHotkeySelectionService::FindWeaponDataById(std::string_view weaponId) {
    if (weaponId.empty()) return nullptr;
    // The roster goes first, since its entries are the ones the controller knows by index. The
    // loaded assets only help out for an id that it lacks.
    for (const Ref<WeaponData>& weapon : WeaponsController::Weapons())
        if (HasId(weapon.Get(), weaponId)) return weapon.Get();
    for (WeaponData* weapon : Resources::LoadAll<WeaponData>("WeaponData"))
        if (HasId(weapon, weaponId)) return weapon;
    Log::Warning("[WeaponHotkey] 未找到 WeaponData, weaponId={}", weaponId);
    return nullptr;
}

}

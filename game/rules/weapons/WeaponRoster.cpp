/*
 * Answers lookups on one shared weapon list, which stays empty until UseDatabase has found a
 * database. Until then WeaponAt and GetWeapon give null and GetWeaponIndex gives -1. A weapon's
 * number is its position in that list, and WeaponAt and GetWeaponIndex translate between the two.
 */
#include "game/rules/weapons/WeaponRoster.h"

#include <algorithm>

#include "engine/core/IgnoreCase.h"
#include "engine/scene/Resources.h"

namespace Tolvane {

using namespace Engine;

bool WeaponRoster::UseDatabase(WeaponDatabase* newDatabase) {
    database = newDatabase ? newDatabase : Resources::Load<WeaponDatabase>("Weapon Database");
    return !Weapons().empty();
}

const std::vector<Ref<WeaponData>>& WeaponRoster::Weapons() {
    // Static, because the function returns a reference that must outlive the call.
    static const std::vector<Ref<WeaponData>> none;
    return database ? database->Weapons() : none;
}

WeaponData* WeaponRoster::WeaponAt(int weaponIndex) {
    return weaponIndex >= 0 && weaponIndex < static_cast<int>(Weapons().size())
               ? Weapons()[static_cast<std::size_t>(weaponIndex)].Get()
               : nullptr;
}

WeaponData* WeaponRoster::GetWeapon(std::string_view weaponId) {
    return database ? database->GetWeapon(weaponId) : nullptr;
}

int WeaponRoster::GetWeaponIndex(const WeaponData* weapon) {
    // A null weapon matches no entry, not even an empty one, so the answer is -1.
    auto found =
        std::ranges::find_if(Weapons(), [=](const Ref<WeaponData>& entry) { return weapon && entry == weapon; });
    return found == Weapons().end() ? -1 : static_cast<int>(found - Weapons().begin());
}

const RarityData* WeaponRoster::GetRarityData(Rarity rarity) {
    return database ? database->GetRarityData(rarity) : nullptr;
}

bool WeaponRoster::IsGrenadeWeapon(const WeaponData* weapon) {
    return weapon && EqualsIgnoringCase(weapon->ID(), GrenadeWeaponId);
}

bool WeaponRoster::IsRangeWeapon(const WeaponData* weapon) {
    return weapon && EqualsIgnoringCase(weapon->ID(), RangeWeaponId);
}

bool WeaponRoster::IsConfiguredInitialWeaponItem(const ItemData* item) {
    // An InstanceId of 0 counts as no piece at all; without that test, an item whose id is 0 would
    // match an initial weapon that has none.
    return item && initialWeapon && initialWeapon->InstanceId() != 0 &&
           initialWeapon->InstanceId() == item->InstanceId;
}

}

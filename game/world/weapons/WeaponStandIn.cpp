#include "game/rules/weapons/FightValueHelper.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/weapons/BaseGunBehavior.h"
#include "game/world/weapons/WeaponsController.h"

namespace Tolvane {

using namespace Engine;

namespace {

// Who never stands still would fall silent with a gun that needs it, and such a gun never runs dry there.
struct Rank {
    bool firesInMotion = true;
    float power = 0;
    auto operator<=>(const Rank&) const = default;
};

Rank RankOf(const WeaponData& weapon) {
    const WeaponUpgrade* stage = weapon.GetCurrentUpgrade();
    const SceneObject* gunTemplate = stage ? stage->WeaponTemplate() : nullptr;
    const auto* gun = gunTemplate ? gunTemplate->GetComponent<BaseGunBehavior>() : nullptr;
    return {!gun || gun->FiresInMotion(), FightValueHelper::CalcWeaponFightValue(weapon)};
}

}

bool WeaponsController::TrySwitchToStandIn() {
    const CharacterBehaviour* hero = CharacterBehaviour::GetBehaviour();
    const BaseGunBehavior* gun = hero ? hero->Weapon() : nullptr;
    if (!isChoiceSpent || !gun || CharacterBehaviour::IsDead()) return false;
    int held = GetWeaponIndex(gun->WeaponDataRef());
    int strongest = CanShootNow(held, gun) ? held : -1;
    for (int slot = 0; slot < WeaponHudSlotsSave::DefaultHudSlotCount; ++slot) {
        int other = GetSelectableWeaponIndexForHudSlot(slot);
        if (!CanShootNow(other, gun)) continue;
        if (strongest < 0 || RankOf(*WeaponAt(other)) > RankOf(*WeaponAt(strongest))) strongest = other;
    }
    if (strongest < 0 || strongest == held) return false;
    TakeInHand(strongest);
    return true;
}

void WeaponsController::KeepGunInHand() {
    isChoiceSpent = false;
    int held = GetCurrentGameplayWeaponIndex();
    if (FindHudSlotContainingWeaponIndex(held) >= 0) SetSelectedWeaponIndex(held);
}

}

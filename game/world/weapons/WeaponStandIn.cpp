#include "engine/core/Time.h"
#include "game/rules/weapons/FightValueHelper.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/level/ActiveRoom.h"
#include "game/world/weapons/BaseGunBehavior.h"
#include "game/world/weapons/WeaponsController.h"
#include "game/world/weapons/bullets/ShotTargets.h"

namespace Tolvane {

using namespace Engine;

namespace {

struct EnemyInSight {
    float distance = 0;  // 0: there is none
    bool comesNearer = true;
};

// What speaks for a gun, the weightiest first. Who never stands still would fall silent with one that needs it, and
// such a gun never runs dry there. Only the player's own choice comes back for somebody who stays out of the reach of
// all others.
struct Rank {
    enum class Use { Last, OutOfReach, AtRest, Always } use = Use::Always;
    bool reachesEnemy = true;
    float power = 0;
    auto operator<=>(const Rank&) const = default;
};

bool FiresInMotion(const WeaponData& weapon) {
    const WeaponUpgrade* stage = weapon.GetCurrentUpgrade();
    const SceneObject* gunTemplate = stage ? stage->WeaponTemplate() : nullptr;
    const auto* gun = gunTemplate ? gunTemplate->GetComponent<BaseGunBehavior>() : nullptr;
    return !gun || gun->FiresInMotion();
}

bool Reaches(const WeaponData& weapon, float distance) {
    const WeaponUpgrade* stage = weapon.GetCurrentUpgrade();
    return !stage || stage->RangeRadius() >= distance;
}

bool IsHisChoice(const WeaponData& weapon) {
    return WeaponsController::WeaponAt(WeaponsController::SelectedWeaponIndex()) == &weapon;
}

Rank RankOf(const WeaponData& weapon, const EnemyInSight& enemy = {}) {
    bool reaches = Reaches(weapon, enemy.distance);
    Rank::Use use = reaches ? Rank::Use::Always : Rank::Use::OutOfReach;
    if (!FiresInMotion(weapon))
        use = IsHisChoice(weapon) && reaches && !enemy.comesNearer ? Rank::Use::AtRest : Rank::Use::Last;
    return {use, reaches, FightValueHelper::CalcWeaponFightValue(weapon)};
}

// The nearest one. The hero's detector sees no farther than the gun in his hand, and a screen shows more or less of the
// room.
EnemyInSight FindEnemy(const CharacterBehaviour& hero) {
    constexpr float Sight = 10;
    const Vector3 eyes = Vector3::Up * BaseEnemyBehavior::HeightOfFire;
    EnemyInSight nearest{.distance = Sight};
    for (const BaseEnemyBehavior* enemy : ActiveRoom::GetAliveEnemies()) {
        float distance = Distance(hero.Position(), enemy->Position());
        if (distance < nearest.distance && ShotTargets::IsWayFree(hero.Position() + eyes, enemy->Position() + eyes))
            nearest = {distance, enemy->Stats().attackDistance < distance};
    }
    return nearest.distance < Sight ? nearest : EnemyInSight{};
}

}

bool WeaponsController::TrySwitchToStandIn() {
    const CharacterBehaviour* hero = CharacterBehaviour::GetBehaviour();
    const BaseGunBehavior* gun = hero ? hero->Weapon() : nullptr;
    if (!isChoiceSpent || !gun || CharacterBehaviour::IsDead()) return false;
    int held = GetWeaponIndex(gun->WeaponDataRef());
    bool isEmpty = !CanShootNow(held, gun);
    EnemyInSight enemy = FindEnemy(*hero);
    if (Reaches(*WeaponAt(held), enemy.distance)) lastReachTime = Time::Now();
    if (!isEmpty && Time::Now() < nextChangeTime) return false;

    // With somebody at the edge of their reach guns would change to and fro.
    auto mayTakeOver = [&](const WeaponData& other) {
        constexpr float ToSpare = 0.5f, Patience = 1;
        if (isEmpty) return true;
        bool reachesEasily = Reaches(other, enemy.distance + ToSpare), firesInMotion = FiresInMotion(other);
        if (firesInMotion == FiresInMotion(*WeaponAt(held)))
            return reachesEasily || RankOf(other) <= RankOf(*WeaponAt(held));
        if (!firesInMotion) return Time::Now() - lastReachTime > Patience;
        bool isNobodyInSight = enemy.distance == 0;  // he may be back in a moment
        return isNobodyInSight ? !IsHisChoice(*WeaponAt(held)) : reachesEasily || enemy.comesNearer;
    };
    int best = isEmpty ? -1 : held;
    for (int slot = 0; slot < WeaponHudSlotsSave::DefaultHudSlotCount; ++slot) {
        int other = GetSelectableWeaponIndexForHudSlot(slot);
        if (!CanShootNow(other, gun) || !mayTakeOver(*WeaponAt(other))) continue;
        if (best < 0 || RankOf(*WeaponAt(other), enemy) > RankOf(*WeaponAt(best), enemy)) best = other;
    }
    if (best < 0 || best == held) return false;
    constexpr float SecondsBetweenChanges = 1;
    nextChangeTime = Time::Now() + SecondsBetweenChanges;
    TakeInHand(best);
    return true;
}

void WeaponsController::KeepGunInHand() {
    isChoiceSpent = false;
    int held = GetCurrentGameplayWeaponIndex();
    if (FindHudSlotContainingWeaponIndex(held) >= 0) SetSelectedWeaponIndex(held);
}

}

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

// What speaks for a gun, the weightiest first. Who never stands still would fall silent with one that needs it, and
// such a gun never runs dry there: it comes after all others that reach the enemy. One that doesn't reach him is silent
// anyway.
struct Rank {
    enum class Use { OutOfReach, AtRest, Always } use = Use::Always;
    bool firesInMotion = true;
    float power = 0;
    auto operator<=>(const Rank&) const = default;
};

Rank RankOf(const WeaponData& weapon, float enemyDistance) {
    const WeaponUpgrade* stage = weapon.GetCurrentUpgrade();
    const SceneObject* gunTemplate = stage ? stage->WeaponTemplate() : nullptr;
    const auto* gun = gunTemplate ? gunTemplate->GetComponent<BaseGunBehavior>() : nullptr;
    bool firesInMotion = !gun || gun->FiresInMotion(), reachesEnemy = !stage || stage->RangeRadius() >= enemyDistance;
    Rank::Use use = firesInMotion ? Rank::Use::Always : Rank::Use::AtRest;
    return {reachesEnemy ? use : Rank::Use::OutOfReach, firesInMotion, FightValueHelper::CalcWeaponFightValue(weapon)};
}

// Of the nearest one in sight; 0 when there is none. The hero's detector sees no farther than the gun in his hand, and
// a screen shows more or less of the room.
float FindEnemyDistance(const CharacterBehaviour& hero) {
    constexpr float Sight = 10;
    const Vector3 eyes = Vector3::Up * BaseEnemyBehavior::HeightOfFire;
    float nearest = Sight;
    for (const BaseEnemyBehavior* enemy : ActiveRoom::GetAliveEnemies()) {
        float distance = Distance(hero.Position(), enemy->Position());
        if (distance < nearest && ShotTargets::IsWayFree(hero.Position() + eyes, enemy->Position() + eyes))
            nearest = distance;
    }
    return nearest < Sight ? nearest : 0;
}

}

bool WeaponsController::TrySwitchToStandIn() {
    const CharacterBehaviour* hero = CharacterBehaviour::GetBehaviour();
    const BaseGunBehavior* gun = hero ? hero->Weapon() : nullptr;
    if (!isChoiceSpent || !gun || CharacterBehaviour::IsDead()) return false;
    int held = GetWeaponIndex(gun->WeaponDataRef());
    bool isEmpty = !CanShootNow(held, gun);
    if (!isEmpty && Time::Now() < nextChangeTime) return false;

    float distance = FindEnemyDistance(*hero);
    // With somebody at the edge of their reach guns would change to and fro.
    auto mayTakeOver = [=](const WeaponData& other) {
        constexpr float ToSpare = 0.5f;
        bool isStronger = !isEmpty && RankOf(other, 0) > RankOf(*WeaponAt(held), 0);
        return !isStronger || RankOf(other, distance + ToSpare).use != Rank::Use::OutOfReach;
    };
    int best = isEmpty ? -1 : held;
    for (int slot = 0; slot < WeaponHudSlotsSave::DefaultHudSlotCount; ++slot) {
        int other = GetSelectableWeaponIndexForHudSlot(slot);
        if (!CanShootNow(other, gun) || !mayTakeOver(*WeaponAt(other))) continue;
        if (best < 0 || RankOf(*WeaponAt(other), distance) > RankOf(*WeaponAt(best), distance)) best = other;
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

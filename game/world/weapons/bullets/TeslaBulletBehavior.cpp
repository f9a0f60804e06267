/*
 * Steers a bolt from enemy to enemy until it has made its number of hits or finds nobody new. Fly
 * turns it towards the current target before each base step, and each hit records the enemy,
 * counts, and picks the next target nearest to the one just struck. The recorded enemies are
 * skipped both in that choice and in collisions.
 */
#include "game/world/weapons/bullets/TeslaBulletBehavior.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/ComponentType.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/level/ActiveRoom.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(TeslaBulletBehavior)

namespace {

constexpr float LaterHits = 0.3f;  // share of the damage

}

void TeslaBulletBehavior::Init(const DamageSample& newSample, float newSpeed, BaseEnemyBehavior* target,
                               float autoDisableTime, bool newAutoDisableOnHit) {
    // Cleared before the base Init, which may already hit somebody; cleared afterwards, that hit
    // would be forgotten and the same enemy struck again.
    hitTargets.clear();
    hitsPerformed = 0;
    targetsHitGoal = Unknown;
    PlayerBulletBehavior::Init(newSample, newSpeed, target, autoDisableTime, newAutoDisableOnHit);
}

void TeslaBulletBehavior::SetTargetsHitGoal(int goal) {
    targetsHitGoal = goal;
    // Catches up with hits made during Init, when the goal was still Unknown and could not end the
    // bolt.
    if (hitsPerformed >= goal) Disable();
}

void TeslaBulletBehavior::Fly() {
    if (!currentTarget || currentTarget->IsDead()) GoOnFrom(Object().Position());
    // GoOnFrom either found a target or switched the bolt off, so past this line currentTarget is
    // set.
    if (!Object().IsActive()) return;
    Vector3 way = currentTarget->Object().Position() + Vector3::Up * 0.5f - Object().Position();
    // Too close to give a direction to turn to.
    if (way.Length() <= 0.01f) return GoOnFrom(Object().Position());
    Object().SetForward(way);
    PlayerBulletBehavior::Fly();
}

void TeslaBulletBehavior::OnEnemyHitted(BaseEnemyBehavior* enemy) {
    PlayEffect("Tesla Hit");
    Vector3 origin = enemy ? enemy->Object().Position() : Object().Position();
    if (enemy && !HasHit(enemy)) hitTargets.push_back(enemy);
    // Only the first hit weakens the bolt: 50 becomes 15 and stays 15 for the rest of the chain.
    if (++hitsPerformed == 1) Weaken();
    if (hitsPerformed >= targetsHitGoal) Disable();
    else GoOnFrom(origin);
}

void TeslaBulletBehavior::Weaken() {
    sample.damage *= LaterHits;
    sample.damageRoundedWhole = std::llround(sample.damage);
}

void TeslaBulletBehavior::GoOnFrom(Vector3 chainOrigin) {
    currentTarget = ResolveNextTarget(chainOrigin);
    if (!currentTarget) Disable();
}

BaseEnemyBehavior* TeslaBulletBehavior::ResolveNextTarget(Vector3 chainOrigin) const {
    BaseEnemyBehavior* nearest = nullptr;
    float nearestDistance = 0;
    for (BaseEnemyBehavior* enemy : ActiveRoom::GetAliveEnemies()) {
        if (!enemy || enemy->IsDead() || HasHit(enemy)) continue;
        float distance = Distance(chainOrigin, enemy->Object().Position());
        if (nearest && distance >= nearestDistance) continue;
        nearest = enemy;
        nearestDistance = distance;
    }
    return nearest;
}

bool TeslaBulletBehavior::HasHit(const BaseEnemyBehavior* enemy) const {
    return std::ranges::any_of(hitTargets, [=](const Ref<BaseEnemyBehavior>& hit) { return hit == enemy; });
}

void TeslaBulletBehavior::OnObstacleHitted() {
    PlayerBulletBehavior::OnObstacleHitted();
    PlayEffect("Tesla Wall Hit");
}

}

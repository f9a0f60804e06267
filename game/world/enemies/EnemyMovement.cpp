/*
 * Answers what an enemy can see and reach, and steers his agent, his walking animation and his
 * turning. ApproachTarget joins the two halves: it heads for the hero and lets him stop at a
 * distance only when he has a clear line and is in the picture. Without a hero, TargetPosition
 * gives his own place, so directions to the target become zero.
 */
#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/core/Motion.h"
#include "engine/core/Time.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/physics/Physics.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/weapons/BaseGunBehavior.h"

namespace Tolvane {

using namespace Engine;

// ---- what he sees ----

Vector3 BaseEnemyBehavior::TargetPosition() const {
    const SceneObject* hero = CharacterBehaviour::Transform();
    return hero ? hero->Position() : Position();
}

bool BaseEnemyBehavior::IsTargetWithin(float range) const {
    // The hero is asked for separately, since without one the distance would be 0 and count as
    // within range.
    return CharacterBehaviour::Transform() && (TargetPosition() - Position()).SquaredLength() <= range * range;
}

bool BaseEnemyBehavior::IsTargetInSight() {
    constexpr float CheckInterval = 0.1f, GunReach = 0.3f, ArmsLength = 1.4f;
    // Between checks the last answer is given again, so it may be up to 0.1 s old.
    if (Time::Now() < nextSightCheckTime) return wasInSight;
    nextSightCheckTime = Time::Now() + CheckInterval;
    Vector3 eyes = Position().WithY(HeightOfFire), hero = TargetPosition().WithY(HeightOfFire);
    // Rays to him would begin inside him, and both would stand at a corner and wait for the other.
    if (IsTargetWithin(ArmsLength))
        return wasInSight = !Physics::Raycast(eyes, hero - eyes, Distance(eyes, hero), Layers::Mask({"Obstacle"}));
    // Level and at right angles to the line of fire, as both ends are at HeightOfFire.
    Vector3 way = (hero - eyes).Normalized(), aside = Cross(Vector3::Up, way) * GunReach;
    // His gun is beside his eyes. Its shots must not end at a corner either, nor begin in cover that stops the hero's.
    auto isCovered = [eyes](Vector3 side) {
        return Physics::Raycast(eyes, side, GunReach, Layers::Mask({"Obstacle"})).has_value();
    };
    auto reachesHero = [this, way](Vector3 start) {
        // The first thing hit must be the hero himself. The ray is as long as his attack distance,
        // so a hero farther away counts as out of sight.
        auto hit = Physics::Raycast(start, way, Stats().attackDistance, Layers::Mask({"Player", "Obstacle"}));
        return hit && &hit->Object() == CharacterBehaviour::Transform();
    };
    // The middle ray goes first, so a hidden hero costs one ray instead of five.
    return wasInSight = reachesHero(eyes) && !isCovered(aside) && !isCovered(-aside) && reachesHero(eyes + aside) &&
                        reachesHero(eyes - aside);
}

float BaseEnemyBehavior::AttackDistance() const {
    constexpr float PushOfSomeHits = 0.6f;  // out of the gun's reach
    const CharacterBehaviour* hero = CharacterBehaviour::GetBehaviour();
    const BaseGunBehavior* gun = hero && ComesIntoReach() ? hero->Weapon() : nullptr;
    float own = Stats().attackDistance;
    // With an own distance of 6 and a gun radius of 5 he attacks from 4.4. With an own distance of
    // 3 it stays 3.
    return gun ? std::min(own, gun->RangeRadius() - PushOfSomeHits) : own;
}

// On every phone, and not below the weapons.
bool BaseEnemyBehavior::IsInPicture() const {
    constexpr float Aside = 4.4f, Behind = 5.5f;
    Vector3 way = Position() - TargetPosition();
    // Measured from the hero: 4.4 to either side and 5.5 behind, with no limit ahead.
    return std::abs(way.x) <= Aside && way.z >= -Behind;
}

// So far that distance no longer hides the hero. The stats, which others share, stay as they are.
void BaseEnemyBehavior::StartChasing() { visionRange = 9999; }

// ---- where he goes ----

void BaseEnemyBehavior::MoveToPoint(Vector3 point) {
    if (!agent || !agent->IsOnMesh()) return;
    // Undoes the distance that ApproachTarget may have left, or he would halt short of the point.
    agent->SetStoppingDistance(0);
    agent->SetDestination(point);
}

void BaseEnemyBehavior::ApproachTarget() {
    MoveToPoint(TargetPosition());
    constexpr float WellInside = 0.9f;
    float distance = std::min(Stats().preferedDistanceToPlayer, AttackDistance() * WellInside);
    // Has to follow MoveToPoint, which sets it to 0. If AttackDistance is 4.4 and he prefers 5, he
    // stops at 3.96. Out of sight or out of the picture he keeps coming.
    if (agent) agent->SetStoppingDistance(IsTargetInSight() && IsInPicture() ? distance : 0);
}

void BaseEnemyBehavior::StopMoving() {
    if (agent) agent->ClearDestination();
    AnimateMovement(0);
}

void BaseEnemyBehavior::SetSpeed(float metresPerSecond) {
    if (agent) agent->SetSpeed(metresPerSecond);
}

float BaseEnemyBehavior::Speed() const { return agent ? agent->Velocity().Length() : 0; }

void BaseEnemyBehavior::AnimateMovement(float multiplier) {
    static constexpr NameHash MovementSpeed = "Movement Speed";
    constexpr float Standing = 0.1f;
    if (!animator || !agent) return;
    float speed = Speed();
    // The share of his allowed speed: 1.5 out of 3 gives 0.5 at multiplier 1. The lower bound
    // keeps a speed setting of 0 from dividing.
    animator->SetFloat(MovementSpeed, speed > Standing ? speed / std::max(agent->Speed(), Standing) * multiplier : 0);
}

void BaseEnemyBehavior::TurnSlowlyToTarget(float turnsPerSecond) {
    TurnToTarget(Motion::PartOfWay(turnsPerSecond, Time::Delta()));
}

void BaseEnemyBehavior::TurnToTarget(float part) {
    Vector3 way = (TargetPosition() - Position()).WithY(0);
    // Nearer than 0.01 there is no usable direction to look in, so he keeps his rotation.
    if (way.SquaredLength() < 0.0001f) return;
    Object().SetRotation(Lerp(Object().Rotation(), Quaternion::LookRotation(way), part));
}

}

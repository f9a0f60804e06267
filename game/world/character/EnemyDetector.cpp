/*
 * Keeps a list of living enemies near the hero and picks one of them as target. Enemies arrive
 * through trigger contacts, through TryAddClosestEnemy or through a scan of physics, and leave on
 * contact end or death. These paths lead to UpdateClosestEnemy, which cleans the list, lets
 * ChooseEnemy decide and tells the listener about a change. OnFrame repeats the choice at
 * intervals, since distances change without any contact.
 */
#include "game/world/character/EnemyDetector.h"

#include <algorithm>
#include <array>
#include <limits>

#include "engine/core/Time.h"
#include "engine/physics/Physics.h"
#include "engine/scene/ComponentType.h"
#include "game/services/CoreExtensions.h"
#include "game/world/enemies/BaseEnemyBehavior.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(EnemyDetector)

namespace {

constexpr float StickyTargetFactor = 0.7f;  // of the squared distance: how much nearer another enemy must be
// Room for the colliders of one scan; those beyond it are not looked at.
constexpr std::size_t MostColliders = 64;

}

void EnemyDetector::Init(IEnemyDetector* newListener) {
    listener = newListener;
    detectorCollider = GetComponent<SphereCollider>();
    Reload();
    // The dead leave the list at once, without waiting for their contact to end.
    BaseEnemyBehavior::OnDiedEvent.AddOnce(this, &EnemyDetector::RemoveEnemy);
}

void EnemyDetector::SetRadius(float radius) {
    if (detectorCollider) detectorCollider->SetRadius(radius);
}

float EnemyDetector::DetectorRadius() const { return detectorCollider ? detectorCollider->Radius() : 0; }

float EnemyDetector::WorldRadius() const {
    Vector3 scale = Object().AccumulatedScale();
    // A sphere takes the largest of the three scales: a radius of 5 under scales 1, 2 and 1
    // reaches 10.
    return DetectorRadius() * std::max({std::abs(scale.x), std::abs(scale.y), std::abs(scale.z)});
}

// ---- who is there ----

void EnemyDetector::OnTriggerEntered(Collider& other) {
    if (!CoreExtensions::IsEnemy(other.Object())) return;
    // An enemy with several colliders enters once for each; Add accepts him the first time only,
    // which saves needless choices.
    if (Add(other.GetComponentInParents<BaseEnemyBehavior>())) UpdateClosestEnemy();
}

void EnemyDetector::OnTriggerLeft(Collider& other) {
    if (CoreExtensions::IsEnemy(other.Object())) RemoveEnemy(other.GetComponentInParents<BaseEnemyBehavior>());
}

void EnemyDetector::TryAddClosestEnemy(BaseEnemyBehavior* enemy) {
    if (!enemy) return;
    bool isFar = SquaredDistanceTo(*enemy) > WorldRadius() * WorldRadius();
    // A boss from afar joins the list, but ChooseEnemy passes over him until he is within the
    // radius.
    if (isFar && enemy->Tier() != EnemyTier::Boss) return;
    Add(enemy);
    UpdateClosestEnemy();
}

bool EnemyDetector::Add(BaseEnemyBehavior* enemy) {
    if (!enemy || enemy->IsDead() || std::ranges::count(detectedEnemies, enemy) > 0) return false;
    detectedEnemies.push_back(enemy);
    return true;
}

void EnemyDetector::RemoveEnemy(BaseEnemyBehavior* enemy) {
    if (std::erase(detectedEnemies, enemy) > 0) UpdateClosestEnemy();
}

void EnemyDetector::ForceRescan() {
    if (!detectorCollider) return;
    detectedEnemies.clear();
    float radius = WorldRadius();
    // Here closestEnemy is still set, so the listener hears that the target is gone.
    if (radius <= 0) return UpdateClosestEnemy();
    // Forgotten so that the old target has no advantage in the new choice, and so that the
    // listener is told even if it is chosen again.
    closestEnemy = nullptr;
    // Shared by all detectors to spare an allocation; only the first count entries belong to this
    // scan.
    static std::array<Collider*, MostColliders> found;
    int count = Physics::OverlapSphere(Object().Position(), radius, found, Layers::Mask({"Enemy"}));
    for (int i = 0; i < count; ++i) Add(found[static_cast<std::size_t>(i)]->GetComponentInParents<BaseEnemyBehavior>());
    UpdateClosestEnemy();
}

void EnemyDetector::ClearZombiesList() {
    detectedEnemies.clear();
    UpdateClosestEnemy();
}

void EnemyDetector::Reload() {
    detectedEnemies.clear();
    closestEnemy = nullptr;
}

// ---- who is the target ----

void EnemyDetector::OnFrame() {
    if (detectedEnemies.empty() || Time::Now() <= nextClosestCheckTime) return;
    nextClosestCheckTime = Time::Now() + (isPlayerMoving ? movingCheckDelay : checkDelay);
    UpdateClosestEnemy();
}

void EnemyDetector::UpdateClosestEnemy() {
    // Must come first, because ChooseEnemy follows each reference without asking whether it is
    // still there.
    std::erase_if(detectedEnemies, [](const Ref<BaseEnemyBehavior>& enemy) { return !enemy || enemy->IsDead(); });
    Ref<BaseEnemyBehavior> chosen = ChooseEnemy();
    // The listener is told before closestEnemy changes, so during that call ClosestEnemy still
    // answers the former one.
    if (chosen != closestEnemy) Tell(chosen.Get());  // also when the last one is gone without a word
    closestEnemy = chosen;
}

BaseEnemyBehavior* EnemyDetector::ChooseEnemy() const {
    struct Candidate {
        BaseEnemyBehavior* enemy = nullptr;
        float squaredDistance = std::numeric_limits<float>::max();
    };
    Candidate inReach, behindCover, current;
    const float squaredRadius = WorldRadius() * WorldRadius();
    // The latest first: of two at the same distance it is chosen.
    for (auto enemy = detectedEnemies.rbegin(); enemy != detectedEnemies.rend(); ++enemy) {
        Candidate candidate{enemy->Get(), SquaredDistanceTo(**enemy)};
        if (candidate.squaredDistance > squaredRadius) continue;
        bool canBeHit = !listener || listener->CanHit(**enemy);
        // A target that has gone behind cover loses its advantage and can be replaced by any enemy
        // in reach.
        if (canBeHit && *enemy == closestEnemy) current = candidate;
        Candidate& nearest = canBeHit ? inReach : behindCover;
        if (candidate.squaredDistance < nearest.squaredDistance) nearest = candidate;
    }
    // Somebody behind cover is taken only when nobody can be hit.
    const Candidate& nearest = inReach.enemy ? inReach : behindCover;
    // With the target 10 away, its square is 100 and another one must come to 70 or less, about
    // 8.4 away, to replace it.
    bool isClearlyNearer = nearest.squaredDistance <= StickyTargetFactor * current.squaredDistance;
    return current.enemy && !isClearlyNearer ? current.enemy : nearest.enemy;
}

float EnemyDetector::SquaredDistanceTo(const BaseEnemyBehavior& enemy) const {
    return (enemy.Object().Position() - Object().Position()).SquaredLength();
}

void EnemyDetector::Tell(BaseEnemyBehavior* enemy) {
    if (listener) listener->OnCloseEnemyChanged(enemy);
}

}

/*
 * Follows the enemy that the detector has chosen: turns the hero towards him and lays a ring below
 * him. OnCloseEnemyChanged takes in each choice, and UpdateTarget then moves aimPoint after the
 * target; without a target it asks for a new scan from time to time. The ring is one object,
 * cloned at first need and passed from enemy to enemy.
 */
#include "engine/core/Motion.h"
#include "engine/core/Time.h"
#include "engine/render/ShapeRenderer.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/character/EnemyDetector.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/weapons/BaseGunBehavior.h"

namespace Tolvane {

using namespace Engine;

namespace {

constexpr float FallbackRescanInterval = 0.2f;
constexpr float TargetRingScale = 1.4f;

}

BaseEnemyBehavior* CharacterBehaviour::GetClosestEnemy() {
    return characterBehaviour && characterBehaviour->enemyDetector ? characterBehaviour->enemyDetector->ClosestEnemy()
                                                                   : nullptr;
}

SceneObject* CharacterBehaviour::Target() const {
    return closestEnemyBehaviour ? &closestEnemyBehaviour->Object() : nullptr;
}

void CharacterBehaviour::OnCloseEnemyChanged(BaseEnemyBehavior* enemy) {
    // An inactive character takes no notice and raises no event.
    if (!IsActive()) return;
    if (enemy) {
        // He turns from where he looks now.
        if (!HasCloseEnemy()) aimPoint = Position() + Object().Forward() * 5;
        closestEnemyBehaviour = enemy;
        ShowTargetRing(*enemy);
        // Comes after the ring is shown, since the first call creates the ring that is coloured
        // here.
        SetTargetActive();
    } else {
        closestEnemyBehaviour = nullptr;
        HideTargetRing();
    }
    CloseEnemyChanged.Raise(enemy);
}

bool CharacterBehaviour::CanHit(const BaseEnemyBehavior& enemy) const {
    // Without a gun nothing rules an enemy out.
    return !gunBehaviour || gunBehaviour->CanHit(enemy);
}

void CharacterBehaviour::UpdateTarget() {
    if (!HasCloseEnemy()) {
        bool isDetecting = enemyDetector && enemyDetector->Object().IsActive();
        // The fallback for enemies whose contact was missed: at most one scan in 0.2 seconds, and
        // none while the detector is switched off.
        if (!isDetecting || Time::Now() < nextFallbackEnemyRescanTime) return;
        nextFallbackEnemyRescanTime = Time::Now() + FallbackRescanInterval;
        return enemyDetector->ForceRescan();
    }
    const MovementSettings* settings = ActiveMovementSettings();
    float height = Position().y;
    // Without settings he turns all the way at once.
    float part = settings ? Motion::PartOfWay(settings->RotationSpeed, Time::Delta()) : 1;
    // Both the aim and the look stay at his own height, so that he doesn't tilt towards an enemy
    // above or below him.
    aimPoint = Lerp(aimPoint, Target()->Position().WithY(height), part);
    Object().LookAt(aimPoint.WithY(height));
    // The ring is a child of the enemy and would otherwise turn with him.
    if (targetRing) targetRing->SetRotation(Quaternion::Identity);
}

void CharacterBehaviour::TryAddClosestEnemy(BaseEnemyBehavior* enemy) {
    if (enemyDetector) enemyDetector->TryAddClosestEnemy(enemy);
}

// ---- the detector ----

void CharacterBehaviour::SetDetectorActive(bool active) {
    if (!enemyDetector) return;
    enemyDetector->Object().SetActive(active);
    if (active) StartRoutine(DelayedForceRescan());
}

// By then physics knows about everybody who has been placed in this frame.
Routine CharacterBehaviour::DelayedForceRescan() {
    co_await NextPhysicsStep();
    co_await NextPhysicsStep();
    // Asked again, because the detector may have been switched off or destroyed during the wait.
    if (enemyDetector && enemyDetector->Object().IsActive()) enemyDetector->ForceRescan();
}

// Everybody within range enters it anew.
void CharacterBehaviour::ResetDetector() {
    if (!enemyDetector) return;
    StartRoutine(BlinkDetector());
}

// Shrinks the range to 0 for two frames, so that contacts end and begin again. When another blink
// starts meanwhile, it reads 0 as its radius, but the first one still puts the real range back.
Routine CharacterBehaviour::BlinkDetector() {
    float radius = enemyDetector->DetectorRadius();
    enemyDetector->SetRadius(0);
    co_await NextFrame();
    co_await NextFrame();
    bool hasNewGun = enemyDetector && enemyDetector->DetectorRadius() > 0;  // which brought its own range
    // A range above 0 was set during the wait and must not be overwritten with the older one.
    if (enemyDetector && !hasNewGun) enemyDetector->SetRadius(radius);
}

// ---- the ring below the target ----

void CharacterBehaviour::ShowTargetRing(const BaseEnemyBehavior& enemy) {
    if (!targetRing && targetRingTemplate) targetRing = &Clone(*targetRingTemplate);
    if (!targetRing) return;
    targetRing->SetActive(true);
    // Moving the ring to another parent may change its place, so position, rotation and scale are
    // all set again below.
    targetRing->SetParentKeepingLocal(&enemy.Object());
    targetRing->SetLocalPosition(Vector3::Zero);
    targetRing->SetRotation(Quaternion::Identity);
    targetRing->SetLocalScale(TargetRingScale * enemy.Stats().targetRingSize);
}

// It must not go down with the enemy it lies below.
void CharacterBehaviour::HideTargetRing() {
    if (!targetRing) return;
    targetRing->SetActive(false);
    targetRing->SetParent(nullptr);
}

void CharacterBehaviour::SetTargetActive() {
    bool isElite = closestEnemyBehaviour && closestEnemyBehaviour->Tier() == EnemyTier::Elite;
    SetTargetRingColor(isElite ? targetRingSpecialColor : targetRingActiveColor);
}

void CharacterBehaviour::SetTargetUnreachable() { SetTargetRingColor(targetRingDisabledColor); }

void CharacterBehaviour::SetTargetRingColor(const Color& color) {
    if (!targetRing) return;
    // Inactive shapes are coloured too, so that they are right when they are switched on.
    for (ShapeRenderer* shape : targetRing->GetComponentsInChildren<ShapeRenderer>(Include::Inactive))
        shape->SetColor(color);
}

}

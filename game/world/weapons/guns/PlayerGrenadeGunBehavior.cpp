/*
 * Throws grenades in two steps: ThrowGrenade notes the throw and starts a routine, and
 * ReleasePendingGrenade takes the grenade from the pool and sends it off a moment later. A throw
 * begins either in GunUpdate, after a time of aiming, or in TryThrowAtCurrentTarget, and both pay
 * the ammo before the first step. isAiming, grenadeThrowPending and throwAnimationEndTime keep one
 * throw from starting inside another's aim or release. Aim and animation run on Time::Now, the
 * cooldown on Time::SinceSceneLoaded, so their times must not be mixed.
 */
#include "game/world/weapons/guns/PlayerGrenadeGunBehavior.h"

#include "engine/core/Time.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/scene/ComponentType.h"
#include "game/services/AudioController.h"
#include "game/world/character/BaseCharacterGraphics.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/level/GameSettings.h"
#include "game/world/weapons/WeaponsController.h"
#include "game/world/weapons/bullets/GrenadeBehavior.h"
#include "game/world/weapons/bullets/PlayerGrenadeProjectileBehavior.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(PlayerGrenadeGunBehavior)

namespace {

constexpr float ThrowAnimation = 0.15f;
constexpr float FloorHeight = 0.2f;

bool FiresAsTheThumbLetsGo() {
    GameSettings* settings = GameSettings::GetSettings();
    return settings && settings->FireOnlyWhenJoystickReleased();
}

}

SceneObject* PlayerGrenadeGunBehavior::GetWeaponHolderTransform(const BaseCharacterGraphics& graphics) const {
    return graphics.ResolveGrenadeParentTransform();
}

void PlayerGrenadeGunBehavior::Init(CharacterBehaviour* character, WeaponData* newWeapon) {
    ShootingGunBehavior::Init(character, newWeapon);
    // A routine still waiting from before would otherwise release a grenade after the pending
    // throw has been cleared here.
    release.Stop();
    grenadeThrowPending = isAiming = false;
    throwAnimationEndTime = 0;
    ShowGrenade(true);
}

void PlayerGrenadeGunBehavior::Reload() {
    ShowGrenade(true);
    ShootingGunBehavior::Reload();
}

// ---- throwing ----

bool PlayerGrenadeGunBehavior::IsRaised() const {
    return isAiming || grenadeThrowPending || Time::Now() < throwAnimationEndTime;
}

// Moving, losing the enemy or reloading drops the aim, and the time to aim starts anew afterwards.
// A new aim also waits until the last throw is released and its animation over.
void PlayerGrenadeGunBehavior::GunUpdate() {
    bool mayAim = Hero() && Hero()->IsCloseEnemyFound() && !IsHeldBack() && Hero()->IsAttackingAllowed();
    if (!mayAim || IsReloading()) isAiming = false;
    else if (!isAiming && !grenadeThrowPending && Time::Now() >= throwAnimationEndTime) {
        // With 0.25 s to aim, an aim begun at 10.0 is ready at 10.25. When he fires as the thumb
        // lets go, the start is set back to 9.75, and the aim is ready at once.
        isAiming = true;
        // There he has aimed while his thumb was on the stick.
        aimStartTime = Time::Now() - (FiresAsTheThumbLetsGo() ? throwTransitionDuration : 0);
    }
    // Comes last, because the base class asks IsReadyToShoot, which reads the isAiming just
    // settled.
    ShootingGunBehavior::GunUpdate();
}

// Needs a hero: GunUpdate and ShowWhetherHeldBack test for one before they ask. It takes the place
// of the base class's question about attacking, which is why GunUpdate asks that one itself.
bool PlayerGrenadeGunBehavior::IsHeldBack() const { return Hero()->IsMoving(); }

bool PlayerGrenadeGunBehavior::IsReadyToShoot() {
    return isAiming && Time::Now() - aimStartTime >= throwTransitionDuration && ShootingGunBehavior::IsReadyToShoot();
}

void PlayerGrenadeGunBehavior::Fire(const Aim& aim, int) { ThrowGrenade(aim.target.Object().Position()); }

// Leaves targetPosition untouched when it returns false. Without an enemy the fallback lies level
// ahead of the hero, at his range but at least 4 m off: a range of 2 gives 4, a range of 6 gives
// 6.
bool PlayerGrenadeGunBehavior::CanThrowAtCurrentTarget(Vector3& targetPosition, bool allowForwardFallback) const {
    constexpr float ShortestThrow = 4;
    if (!Hero()) return false;
    const BaseEnemyBehavior* enemy = Hero()->ClosestEnemyBehaviour();
    if (enemy) targetPosition = enemy->Object().Position();
    else if (allowForwardFallback)
        targetPosition = Hero()->Position() +
                         Hero()->Object().Forward().WithY(0).Normalized() * std::max(RangeRadius(), ShortestThrow);
    return enemy || allowForwardFallback;
}

bool PlayerGrenadeGunBehavior::TryThrowAtCurrentTarget(bool ignoreCooldown, bool allowForwardFallback) {
    // A pending throw refuses a second one even when the cooldown is ignored, as there is room for
    // only one target and one routine.
    if (!Hero() || grenadeThrowPending) return false;
    if (!ignoreCooldown && Time::SinceSceneLoaded() <= nextShootTime) return false;
    Vector3 target;
    if (!CanThrowAtCurrentTarget(target, allowForwardFallback)) {
        Hero()->SetTargetUnreachable();
        return false;
    }
    // Paid after the other checks, so a throw refused for its cooldown or for want of a target
    // costs nothing.
    if (!ConsumeAmmo(1)) return false;
    Hero()->SetTargetActive();
    // This way goes past Shoot, which sets the cooldown for throws from GunUpdate, so it has to be
    // set here.
    nextShootTime = Time::SinceSceneLoaded() + attackDelay;
    ThrowGrenade(target);
    Hero()->OnGunShooted();
    return true;
}

void PlayerGrenadeGunBehavior::ThrowGrenade(Vector3 targetPosition) {
    isAiming = false;
    grenadeThrowPending = true;
    // Used only if there is no enemy at the release. Otherwise the grenade goes to where the
    // closest enemy is by then.
    pendingThrowTargetPosition = targetPosition;
    throwAnimationEndTime = Time::Now() + ThrowAnimation;
    release = StartRoutine(ReleaseLater(FiresAsTheThumbLetsGo() ? releaseInputThrowDelay : releaseDelay));
}

Routine PlayerGrenadeGunBehavior::ReleaseLater(float delay) {
    // Even without a delay the release waits for the next frame, so it never runs inside the call
    // that began the throw.
    if (delay > 0) co_await Seconds(delay);
    else co_await NextFrame();
    ReleasePendingGrenade();
    // The pocket holds one at a time. This may take the gun out of his hand.
    if (WeaponsController::IsGrenadeWeapon(WeaponDataRef())) WeaponsController::SwitchToNextWeapon();
}

void PlayerGrenadeGunBehavior::ReleasePendingGrenade() {
    // Cleared before anything else: if the change of weapon that may follow unloads this gun,
    // OnGunUnloaded finds nothing left to throw.
    grenadeThrowPending = false;
    ShowGrenade(false);
    Vector3 start = shootPoint ? shootPoint->Position() : Object().Position();
    SceneObject* bullet = Hero() ? TakeBulletObject(start, Quaternion::Identity) : nullptr;
    if (!bullet) return;
    const BaseEnemyBehavior* enemy = Hero()->ClosestEnemyBehaviour();
    Vector3 target = enemy ? enemy->Object().Position() : pendingThrowTargetPosition;
    auto* grenade = bullet->GetComponent<PlayerGrenadeProjectileBehavior>();
    Vector3 landing = GetCompensatedTargetPosition(start, target, grenade);
    float damage = SamplePlayerOutgoingDamage().damage;
    // The player's own projectile gets both the landing point and the true target, the other kind
    // only the landing point.
    if (grenade) grenade->Throw({Hero(), WeaponDataRef(), start, landing, target, damage});
    else if (auto* ofEnemies = bullet->GetComponent<GrenadeBehavior>()) ofEnemies->Throw(start, landing, damage);
    ShakeCamera(0.03f, 0.18f, 0.5f);
    AudioController::PlaySound(AudioController::AudioClips().shoot2, 0.7f);
}

// Thrown in the last moment, it still flies.
void PlayerGrenadeGunBehavior::OnGunUnloaded() {
    // Stopped first, or the routine would wake later, release another grenade and perhaps change
    // the weapon.
    release.Stop();
    if (grenadeThrowPending) ReleasePendingGrenade();
}

// ---- aiming ----

Vector3 PlayerGrenadeGunBehavior::GetCompensatedTargetPosition(Vector3 start, Vector3 target,
                                                               const PlayerGrenadeProjectileBehavior* grenade) const {
    constexpr float RollOfOthers = 0.15f;  // metres for each that they fly
    // Both ends lie at the same height, so the distance is one along the floor and the landing
    // point is always at 0.2.
    start.y = target.y = FloorHeight;
    float distance = Distance(start, target);
    // Too short a way gives no usable direction.
    if (distance < 0.01f) return target;
    Vector3 direction = (target - start).Normalized();
    float nearest = std::max(minimumThrowDistance, 0.05f);
    // Lets the correction grow gently. With the defaults it is nothing up to 0.5 m, 0.4 of the
    // whole at 1.1 m and the whole from 2 m on.
    float share = Clamp01((distance - nearest) / std::max(landingBackOffset, 0.01f));

    float back = grenade ? grenade->PredictRollDistance(distance) : distance * RollOfOthers;
    back += GetEnemyApproachOffset(direction);
    // For a hero on the move the grenade lands shorter still: with a range of 8 and a target at 4
    // m, half of 0.9, so 0.45 m.
    if (Hero()->IsMoving()) back += movingExtraBackOffset * Clamp01(distance / std::max(RangeRadius(), 1.0f));
    // Pulls the landing point back towards the hero, but no nearer than the shortest throw. A
    // standing hero, an enemy at 5 m who stands too and a grenade without prediction give 5 * 0.15
    // = 0.75, so it lands at 4.25 m.
    return target - direction * Clamp(share * back, 0, std::max(distance - nearest, 0.0f));
}

// How far he will have come towards the hero.
float PlayerGrenadeGunBehavior::GetEnemyApproachOffset(Vector3 toEnemy) const {
    const BaseEnemyBehavior* enemy = Hero()->ClosestEnemyBehaviour();
    const auto* agent = enemy ? enemy->GetComponent<NavigationAgent>() : nullptr;
    if (!agent || !agent->IsEnabled()) return 0;
    // The direction points away from the throw, so an enemy who comes nearer has a negative
    // product, turned positive here. At 2 m/s he gives 2 * 0.6 * 0.7 = 0.84 m; one who walks off
    // or sideways gives nothing.
    float speed = -Dot(toEnemy, agent->Velocity().WithY(0));
    return speed > 0.1f ? speed * estimatedFlightTime * enemyApproachCompensation : 0;
}

// ---- the grenade in the hand ----

void PlayerGrenadeGunBehavior::ShowGrenade(bool isShown) {
    if (grenadeVisualObject) grenadeVisualObject->SetActive(isShown);
}

// Puts the next grenade in the hand just before the animation ends. With a release after 0.1 s it
// is gone from about 0.1 to 0.13 s; while a throw is pending it is left as it is.
void PlayerGrenadeGunBehavior::OnAfterFrame() {
    if (!grenadeThrowPending && Time::Now() >= throwAnimationEndTime - 0.02f) ShowGrenade(true);
}

}

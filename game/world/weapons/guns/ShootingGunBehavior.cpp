/*
 * Runs the cycle that the guns share: GunUpdate shows whether the player holds back, asks
 * IsReadyToShoot, takes aim, tests the line of fire, pays the ammo and calls Shoot, which sets the
 * cooldown and leaves the bullets to the kind's own Fire. Aiming starts from the muzzle in its
 * usual place and moves it back or inwards until the way is free. The Aim made there goes
 * unchanged through the tests to Fire, so the bullets start where the line was tested. Cooldowns
 * are points in time since the scene was loaded.
 */
#include "game/world/weapons/guns/ShootingGunBehavior.h"

#include "engine/core/Time.h"
#include "engine/physics/Physics.h"
#include "game/rules/weapons/WeaponRoster.h"
#include "game/services/Pool.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/character/camera/CameraController.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/weapons/bullets/ShotTargets.h"

namespace Tolvane {

using namespace Engine;

void ShootingGunBehavior::OnCreated() {
    const SceneObject& muzzle = shootPoint ? *shootPoint : Object();
    if (!shootParticleSystem) shootParticleSystem = muzzle.GetComponentInChildren<ParticleSystem>(Include::Inactive);
}

void ShootingGunBehavior::Init(CharacterBehaviour* character, WeaponData* newWeapon) {
    PoseAdjustableGunBehavior::Init(character, newWeapon);
    nextShootTime = Time::SinceSceneLoaded() + firstShotDelay;
}

void ShootingGunBehavior::RecalculateDamage() {
    const WeaponUpgrade* stage = GetCurrentUpgrade();
    // Without a stage the last values stay in force.
    if (!stage) return;
    damage = stage->Damage();
    // Shots in a second become seconds between shots: a rate of 4 gives 0.25. The floor keeps a
    // rate of zero from dividing by zero and gives 100 s instead.
    attackDelay = 1 / std::max(GetEffectiveFireRate(stage), 0.01f);
    bulletSpeed = stage->BulletSpeed();
    bulletSpreadAngle = stage->Spread();
}

void ShootingGunBehavior::PushShootCooldownForRoomTransition(float seconds) {
    // Replaces the running cooldown, even a longer one, and leaves at least 0.05 s.
    nextShootTime = Time::SinceSceneLoaded() + std::max(seconds, 0.05f);
}

void ShootingGunBehavior::ReturnBullets() {
    for (const Ref<WeaponData>& weapon : WeaponRoster::Weapons()) {
        if (!weapon) continue;
        for (const WeaponUpgrade& stage : weapon->Upgrades())
            if (stage.BulletTemplate()) PoolManager::PoolOf(*stage.BulletTemplate()).ReturnToPoolEverything();
    }
}

// ---- aiming ----

ShootingGunBehavior::Aim ShootingGunBehavior::TakeAim() const {
    // Needs a hero with a target, so it comes after IsReadyToShoot. The way is not normalised: its
    // length is the distance to the goal, which Fire and IsTurnedTo of some kinds use.
    BaseEnemyBehavior& target = *Hero()->ClosestEnemyBehaviour();
    Vector3 goal = target.Object().Position() + Vector3::Up * AimHeight();
    Vector3 muzzle = FindMuzzle(MuzzlePosition(), goal), way = goal - muzzle;
    return {target, muzzle, way, way.WithY(0).Length()};
}

// Guns are held out to the side. When something stands there but nothing before the hero, the gun comes before him, as
// far as it must.
Vector3 ShootingGunBehavior::FindMuzzle(Vector3 muzzle, Vector3 goal) const {
    muzzle = MuzzleBefore(muzzle, goal);
    Vector3 body = Hero()->Position().WithY(muzzle.y), ahead = (goal - body).WithY(0).Normalized();
    // The point straight before the hero that reaches as far forward as the muzzle does.
    Vector3 middle = body + ahead * Dot(muzzle - body, ahead);
    // Goes inwards by quarters and takes the first free place, so the gun moves no more than it
    // must: with the muzzle 0.4 m aside, the third try is at 0.2. If none is free the outer place
    // is returned, and HasLineOfFire turns the shot down.
    for (float part : {0.0f, 0.25f, 0.5f, 0.75f, 1.0f})
        if (Vector3 place = Lerp(muzzle, middle, part); IsWayFree(place, goal)) return place;
    return muzzle;
}

// A long barrel reaches past somebody at arm's length. The shot still comes from the hero's side.
Vector3 ShootingGunBehavior::MuzzleBefore(Vector3 muzzle, Vector3 goal) const {
    constexpr float BodyRadius = 0.3f;
    Vector3 body = Hero()->Position().WithY(muzzle.y), toTarget = (goal - body).WithY(0), gun = muzzle - body;
    float reach = Dot(gun, toTarget.Normalized()), most = std::max(toTarget.Length() - BodyRadius, 0.0f);
    // With the target 0.8 m away and a reach of 1, most is 0.5 and the muzzle comes back halfway
    // to the body. Within 0.3 m of the target it ends at the body itself. As most is never
    // negative, the reach divided by here is above zero.
    return reach > most ? body + gun * (most / reach) : muzzle;
}

// He will turn, and the muzzle with him.
bool ShootingGunBehavior::CanHit(const BaseEnemyBehavior& enemy) const {
    if (!Hero()) return true;
    Vector3 hero = Hero()->Position(), place = enemy.Object().Position();
    // The turn from where he faces now to where the enemy stands. Applied to the muzzle's offset
    // from the hero, it gives the place the muzzle will have once he has turned.
    Quaternion turn = Quaternion::LookRotation((place - hero).WithY(0)) *
                      Quaternion::LookRotation(Hero()->Object().Forward().WithY(0)).Inverse();
    Vector3 goal = place + Vector3::Up * AimHeight();
    return IsWayFree(FindMuzzle(hero + turn * (MuzzlePosition() - hero), goal), goal);
}

float ShootingGunBehavior::AngleTo(const Aim& aim) const {
    return Angle(Object().Forward().WithY(0), aim.way.WithY(0));
}

bool ShootingGunBehavior::IsTurnedTo(const Aim& aim) const {
    // Nearer than 4 m along the floor any direction will do; farther off the gun has to point
    // within the widest angle, seen from above.
    return aim.floorDistance < Close || AngleTo(aim) < WidestAngle();
}

bool ShootingGunBehavior::HasLineOfFire(const Aim& aim) const {
    return IsTurnedTo(aim) && IsWayFree(aim.muzzle, aim.muzzle + aim.way);
}

// A long gun reaches past a crate, and past somebody at arm's length.
bool ShootingGunBehavior::IsWayFree(Vector3 muzzle, Vector3 goal) const {
    Vector3 body = Hero()->Position().WithY(muzzle.y), gun = muzzle - body;
    // Looks first from the body to the muzzle, for a muzzle pushed through a wall would find the
    // way beyond it free. If something is there, only an enemy lets the shot pass; if not, the way
    // from the muzzle decides.
    auto hit = Physics::Raycast(body, gun, gun.Length(), ShotTargets::Layers());
    return hit ? ShotTargets::IsEnemy(hit->Object()) : ShotTargets::IsWayFree(muzzle, goal);
}

bool ShootingGunBehavior::IsReadyToShoot() {
    return Hero() && Hero()->IsCloseEnemyFound() && Time::SinceSceneLoaded() > nextShootTime &&
           Hero()->IsAttackingAllowed();
}

// ---- shooting ----

void ShootingGunBehavior::GunUpdate() {
    BaseGunBehavior::GunUpdate();
    // Comes before the line of fire is tested, so that a blocked line can still mark the target as
    // unreachable afterwards.
    ShowWhetherHeldBack();
    if (!IsReadyToShoot()) return;
    Aim aim = TakeAim();
    if (!HasLineOfFire(aim)) return Hero()->SetTargetUnreachable();
    int count = DrawBulletCount();
    // Ammo is taken only when everything else allows the shot.
    if (ConsumeAmmo(count)) Shoot(aim, count);
}

bool ShootingGunBehavior::IsHeldBack() const { return !Hero()->IsAttackingAllowed(); }

void ShootingGunBehavior::ShowWhetherHeldBack() const {
    if (!Hero() || !Hero()->IsCloseEnemyFound()) return;
    if (IsHeldBack()) Hero()->SetTargetUnreachable();
    else Hero()->SetTargetActive();
}

int ShootingGunBehavior::DrawBulletCount() const {
    const WeaponUpgrade* stage = GetCurrentUpgrade();
    return stage ? stage->BulletsPerShot().Random() : 1;
}

// The cooldown runs from when the shot was due, but makes good one physics step at most. With a
// step of 0.02 and a delay of 0.05, a shot due at 1.00 and fired at 1.01 puts the next at 1.05;
// after a long pause, one fired at 5.00 puts it at 5.03.
void ShootingGunBehavior::Shoot(const Aim& aim, int count) {
    Hero()->SetTargetActive();
    // Guns shoot in steps of the physics. What one shot comes too late, the next one makes good, or fast guns would
    // lose a sixth of their shots.
    nextShootTime = std::max(nextShootTime, Time::SinceSceneLoaded() - Time::Step) + attackDelay;
    Kick();
    // How far FindMuzzle has moved the gun along the hero's right. MuzzlePosition takes the
    // present shift off again, so shifts don't add up from shot to shot.
    HoldAside(Dot(aim.muzzle - MuzzlePosition(), Hero()->Object().Right()));
    // Kept in the hero's own space, so the flash goes with him when he walks or turns.
    flashPlace = Hero()->Object().WorldToLocal(aim.muzzle);
    if (shootParticleSystem) shootParticleSystem->Play();
    Fire(aim, count);
    if (Hero()) Hero()->OnGunShooted();
}

// The kick throws the gun aside. Its flash stays where the bullet has left.
void ShootingGunBehavior::OnAfterFrame() {
    if (Hero() && shootParticleSystem && shootParticleSystem->IsPlaying())
        shootParticleSystem->Object().SetPosition(Hero()->Object().LocalToWorld(flashPlace));
}

// Gives nullptr when there is no stage, no template or nothing from the pool. Callers have to test
// for it.
SceneObject* ShootingGunBehavior::TakeBulletObject(Vector3 position, Quaternion rotation) const {
    const WeaponUpgrade* stage = GetCurrentUpgrade();
    if (!stage || !stage->BulletTemplate()) return nullptr;
    SceneObject* bullet = PoolManager::PoolOf(*stage->BulletTemplate()).GetPooledObject();
    if (bullet) bullet->SetPositionAndRotation(position, rotation);
    return bullet;
}

// Damage is drawn anew for each bullet, so those of one shot may differ.
void ShootingGunBehavior::SendBullet(const Aim& aim, Vector3 position, Quaternion rotation, float speed) const {
    if (auto* bullet = TakeBullet(position, rotation))
        bullet->Init(SamplePlayerOutgoingDamage(), speed, &aim.target, bulletDisableTime, true);
}

Quaternion ShootingGunBehavior::Turned(Quaternion rotation, float yaw) {
    return rotation * Quaternion::AngleAxis(yaw, Vector3::Up);
}

void ShootingGunBehavior::ShakeCamera(float fadeTime, float duration, float gain) {
    if (VirtualCamera* camera = CameraController::GetCamera(CameraType::Gameplay))
        camera->Shake(fadeTime, fadeTime, duration, gain);
}

}

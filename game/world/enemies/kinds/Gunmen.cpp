/*
 * Gives four kinds of gunmen their way of firing, on top of what ShootingEnemy shares. Three of
 * them wait for animation callbacks, which say when bullets leave and when EndAttack is due. The
 * rifle instead times its burst in a routine and ends the attack there.
 */
#include "engine/animation/Animator.h"
#include "engine/core/Random.h"
#include "engine/scene/ComponentType.h"
#include "game/world/enemies/kinds/CowboyEnemyBehavior.h"
#include "game/world/enemies/kinds/CowboyStateMachine.h"
#include "game/world/enemies/kinds/RangeEnemyBehaviour.h"
#include "game/world/enemies/kinds/RangeStateMachine.h"
#include "game/world/enemies/kinds/RifleEnemyBehavior.h"
#include "game/world/enemies/kinds/RifleStateMachine.h"
#include "game/world/enemies/kinds/ShotgunerEnemyBehavior.h"
#include "game/world/enemies/kinds/ShotgunnerStateMachine.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(RangeEnemyBehaviour)
ENGINE_COMPONENT(RangeStateMachine)
ENGINE_COMPONENT(RifleEnemyBehavior)
ENGINE_COMPONENT(RifleStateMachine)
ENGINE_COMPONENT(CowboyEnemyBehavior)
ENGINE_COMPONENT(CowboyStateMachine)
ENGINE_COMPONENT(ShotgunerEnemyBehavior)
ENGINE_COMPONENT(ShotgunnerStateMachine)

// ---- pistol ----

void RangeEnemyBehaviour::OnAnimatorCallback(EnemyCallbackType moment) {
    if (moment == EnemyCallbackType::Hit) {
        Shoot(*shootPointTransform, Object().Forward());
        ShowShot(*shootPointTransform, AudioController::AudioClips().enemyShot);
    }
    // One moment ends the attack: with canReload it is ReloadFinished and HitFinish is passed
    // over, without it HitFinish.
    if (moment == (canReload ? EnemyCallbackType::ReloadFinished : EnemyCallbackType::HitFinish)) EndAttack();
}

// ---- rifle ----

void RifleEnemyBehavior::Attack() { StartRoutine(Burst()); }

Routine RifleEnemyBehavior::Burst() {
    constexpr NameHash IsShooting = "Is Shooting";
    animator->SetFlag(IsShooting, true);
    // Three bullets at 0.16 s leave at about 0, 0.16 and 0.32 s, and the attack ends near 0.48 s,
    // as the last one is waited for too. Death cuts the burst short, but the flag is still cleared
    // and the attack ended.
    for (int i = 0; i < bulletsCount && !isDead; ++i) {
        Shoot(*shootPoint, Object().Forward());
        ShowShot(*shootPoint, AudioController::AudioClips().enemyShot);
        co_await Seconds(interval);
    }
    animator->SetFlag(IsShooting, false);
    EndAttack();
}

// ---- two pistols ----

void CowboyEnemyBehavior::OnAnimatorCallback(EnemyCallbackType moment) {
    if (moment == EnemyCallbackType::LeftHit) Fire(*leftShootPoint);
    if (moment == EnemyCallbackType::RightHit) Fire(*rightShootPoint);
    if (moment == EnemyCallbackType::HitFinish) EndAttack();
}

void CowboyEnemyBehavior::Fire(const SceneObject& muzzle) {
    ShootAtHero(muzzle);
    ShowShot(muzzle, AudioController::AudioClips().enemyShot);
}

// ---- shotgun ----

void ShotgunerEnemyBehavior::OnAnimatorCallback(EnemyCallbackType moment) {
    if (moment == EnemyCallbackType::Hit) FireVolley();
    if (moment == EnemyCallbackType::ReloadFinished && reloadParticle) reloadParticle->Play();
    if (moment == EnemyCallbackType::HitFinish) EndAttack();
}

void ShotgunerEnemyBehavior::FireVolley() {
    constexpr float BeyondReach = 10;
    // Measured from where Shoot will start the bullets, so the first one heads for the target.
    Vector3 straight = TargetPosition() - StartOfShot(*shootPoint);
    int count = bulletsCount.Random();
    for (int i = 0; i < count; ++i) {
        // The others turn by a quarter to a half of spreadAngle: with 50 that is 12.5 to 25
        // degrees, to either side by the toss below.
        float turn = i == 0 ? 0 : spreadAngle * Random::Range(0.25f, 0.5f);
        if (i > 0 && Random::Value() < 0.5f) turn = -turn;
        // These bullets get a range of their own, 10 past the attack distance, instead of the
        // default 200.
        Shoot(*shootPoint, Quaternion::AngleAxis(turn, Vector3::Up) * straight, Stats().attackDistance + BeyondReach);
    }
    ShowShot(*shootPoint, AudioController::AudioClips().shotShotgun);
}

}

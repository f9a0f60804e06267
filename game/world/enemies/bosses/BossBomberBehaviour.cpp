/*
 * Carries out the boss's entrance, kicks, bomb volleys and death. The state machine starts an
 * action through Enter, Idle, ChasePlayer, PerformKick or PerformHit and then polls HasEntered or
 * IsReadyForMore to learn when it is over. The actions themselves only set flags, timers and
 * animations; the blow, the throws and the landing happen when the clips call OnAnimatorCallback.
 * busyUntil, shotsAmount and isChasing tie the two sides together, and isDead is true before the
 * landing as well as after his death.
 */
#include "game/world/enemies/bosses/BossBomberBehaviour.h"

#include "engine/animation/Animator.h"
#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "engine/physics/Collider.h"
#include "engine/scene/ComponentType.h"
#include "game/rules/campaign/DynamicDifficultyService.h"
#include "game/services/AudioController.h"
#include "game/services/ParticlesController.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/character/camera/CameraController.h"
#include "game/world/enemies/bosses/BossBombBehaviour.h"
#include "game/world/signs/HealthbarBehaviour.h"
#include "game/world/weapons/bullets/EnemyProjectilePoolService.h"
#include "game/world/weapons/bullets/GrenadeWarning.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(BossBomberBehaviour)

namespace {

constexpr NameHash Shooting = "Shooting";
constexpr float KickSeconds = 1;  // until the foot lands

}

// ---- his entrance ----

// Somewhere above. Nobody can hurt him, but the room isn't clear without him.
void BossBomberBehaviour::Init() {
    BaseEnemyBehavior::Init();
    // Hidden counts as dead, which keeps OnPhysicsStep from moving him. IsBeaten asks for
    // hasLanded too, so he isn't taken for beaten yet.
    isDead = true;
    hitCollider->SetEnabled(false);
    healthbar->DisableBar();
    animator->Object().SetActive(false);
}

// The active state of the animated body is the only record of this: Init switches it off, Enter
// switches it on.
bool BossBomberBehaviour::HasAppeared() const { return animator->Object().IsActive(); }

void BossBomberBehaviour::Enter() {
    animator->Object().SetActive(true);
    animator->Play("Enter");
}

// Undoes what Init has switched off, at the moment the clip touches the ground. The state Entering
// lasts longer, until the later callback sets hasEntered.
void BossBomberBehaviour::Land() {
    isDead = false;
    hasLanded = true;
    hitCollider->SetEnabled(true);
    healthbar->EnableBar();
    ParticlesController::PlayParticle("Boss Enter Fall").SetPosition(Position());
    ShakeCamera(0.3f);
    AudioController::PlaySound(AudioController::AudioClips().jumpLanding);
    CallLater("Scream", 0.4f, [] { AudioController::PlaySound(AudioController::AudioClips().bossScream, 0.6f); });
    if (CharacterBehaviour* hero = CharacterBehaviour::GetBehaviour()) hero->TryAddClosestEnemy(this);
}

// ---- what he does ----

float BossBomberBehaviour::DistanceToHero() const { return (TargetPosition() - Position()).WithY(0).Length(); }

float BossBomberBehaviour::KickDistance() const {
    constexpr float PushOfSomeHits = 0.15f;  // out of his foot's reach
    // Shorter than the reach of the blow itself, which Kick tests with the whole kickDistance. So
    // a hero who is pushed back a little during the wind-up is still hit.
    return kickDistance - GrenadeWarning::Feet - PushOfSomeHits;
}

void BossBomberBehaviour::Stand() {
    isChasing = false;
    StopMoving();
}

void BossBomberBehaviour::Idle() { Stand(); }

void BossBomberBehaviour::ChasePlayer() { isChasing = true; }

void BossBomberBehaviour::PerformKick() {
    Stand();
    TurnToTarget();
    // Stand has ended the chase, so nothing cuts this wait short: he does nothing else for the
    // whole cooldown.
    busyUntil = Time::Now() + kickCooldown;
    animator->SetFlag(Shooting, false);
    animator->SetTrigger("Kick");
    GetComponent<GrenadeWarning>()->CountDown(kickDistance, KickSeconds);
}

void BossBomberBehaviour::PerformHit() {
    Stand();
    TurnToTarget();
    // Counted from the start of the volley, not from its last bomb; the throws use up part of
    // these 4.6 seconds.
    busyUntil = Time::Now() + volleyCooldown;
    shotsAmount = shotsPerAttempt;
    bombPoint = TargetPosition();
    animator->SetFlag(Shooting, true);
}

// Ends each action but the entrance. A volley must be thrown to its end first, and once the hero
// is dead he stays in whatever he is doing.
bool BossBomberBehaviour::IsReadyForMore() const {
    if (shotsAmount > 0 || CharacterBehaviour::IsDead()) return false;
    // While he runs, a hero within kicking distance ends the wait early. That holds after a volley
    // too, since ThrowBomb sets him running before busyUntil is reached.
    return Time::Now() >= busyUntil || (isChasing && DistanceToHero() < KickDistance());
}

void BossBomberBehaviour::OnPhysicsStep() {
    constexpr float TurnsPerSecond = 8;
    BaseEnemyBehavior::OnPhysicsStep();
    if (isDead) return;
    if (isChasing) ApproachTarget();
    else TurnSlowlyToTarget(TurnsPerSecond);
    AnimateMovement();
}

// ---- the moments of his clips ----

void BossBomberBehaviour::OnAnimatorCallback(EnemyCallbackType moment) {
    switch (moment) {
        // Land must come before BossEnterFallFinished, or the state machine would let him act
        // while isDead still holds him.
        case EnemyCallbackType::BossEnterFall: return Land();
        case EnemyCallbackType::BossEnterFallFinished: hasEntered = true; return;
        case EnemyCallbackType::BossLeftStep: return ShowStep(*leftFoot);
        case EnemyCallbackType::BossRightStep: return ShowStep(*rightFoot);
        case EnemyCallbackType::BossKick: return Kick();
        // In his clips Hit is the moment a bomb leaves the hand; the kick has a callback of its
        // own.
        case EnemyCallbackType::Hit: return ThrowBomb();
        case EnemyCallbackType::BossDeathFall:
            ParticlesController::PlayParticle("Boss Death Fall").SetPosition(Position());
            return ShakeCamera(0.3f);
        default: return;
    }
}

void BossBomberBehaviour::ShowStep(const SceneObject& foot) {
    ParticlesController::PlayParticle("Boss Step").SetPosition(foot.Position());
}

// Whom he has beaten again and again he spares a little. Others do so by their level, which his blows don't go by.
float BossBomberBehaviour::Mercy() { return std::min(DynamicDifficultyService::CurrentMultiplier(), 1.0f); }

// Costs half of a life, whatever one wears.
void BossBomberBehaviour::Kick() {
    // The clip may still send its moment after he has died.
    if (isDead) return;
    GetComponent<GrenadeWarning>()->Cancel();
    ParticlesController::PlayParticle("Boss Kick").SetPosition(Position());
    AudioController::PlaySound(AudioController::AudioClips().punch1);
    // Tested when the foot lands, not when the kick began, so the hero can step out of the circle
    // in time.
    if (!GrenadeWarning::ReachesHero(Position(), kickDistance)) return;
    CharacterBehaviour* hero = CharacterBehaviour::GetBehaviour();
    // With 100 health at most and a multiplier of 0.8 this takes 50 * 0.8 = 40. A multiplier of
    // 1.2 is capped at 1 and takes 50.
    hero->TakeDamage(hero->MaxHealth() / 2 * Mercy());
}

// The first one flies to where the hero was when the volley began, the others to somewhere near him.
void BossBomberBehaviour::ThrowBomb() {
    // OnDeath sets the count to zero, so a late callback throws nothing more.
    if (shotsAmount <= 0) return;
    Vector3 hand = weaponTransform->Position();
    // Without a bomb from the pool the shot still counts below, so the volley comes to its end all
    // the same.
    if (auto* bomb =
            EnemyProjectilePoolService::Spawn<BossBombBehaviour>(bulletTemplate.Get(), hand, Quaternion::Identity))
        bomb->Throw(hand, bombPoint, static_cast<float>(bombDamage.Random()) * Mercy());
    AudioController::PlaySound(AudioController::AudioClips().shoot2, 0.3f);
    auto scatter = [this] { return Random::Range(-bombScatter, bombScatter); };
    // Chosen now for the next throw, so that bomb goes by where the hero was one throw earlier.
    // With a scatter of 6 it lands up to 6 away along each axis, in a square and not a circle.
    bombPoint = TargetPosition() + Vector3{scatter(), 0, scatter()};
    // Of three shots, the first two return here. The third brings the count to 0, stops the clip
    // and sends him running.
    if (--shotsAmount > 0) return;
    animator->SetFlag(Shooting, false);
    ChasePlayer();
}

void BossBomberBehaviour::OnDeath() {
    constexpr float SecondsToFall = 1.9f;
    BecomeHarmless();
    // The circle of a kick in progress would otherwise go on counting down to a blow that Kick no
    // longer deals.
    GetComponent<GrenadeWarning>()->Cancel();
    isChasing = false;
    shotsAmount = 0;
    animator->CrossFade("Death", 0.12f);  // his arm may be far from his side
    VanishAfter(SecondsToFall);
    ShakeCamera(0.3f);
    AudioController::PlaySound(AudioController::AudioClips().bossScream, 0.6f);
    DropResources();
    TellDeath();
}

void BossBomberBehaviour::ShakeCamera(float duration) {
    if (VirtualCamera* camera = CameraController::GetCamera(CameraType::Gameplay))
        camera->Shake(0.04f, 0.04f, duration, 1.4f);
}

}

/*
 * Carries an enemy through his attacks, the hits he takes and his death. TakeDamage lowers his
 * health, calls OnDeath if none is left, and then runs the effects of the hit. OnDeath makes him
 * harmless, hands his body to the ragdoll, sets timers for the cloud and the vanishing, throws the
 * drops and tells the level last. Texts, flashes and flinches each keep a time of their own, so
 * rapid fire doesn't repeat them for every hit.
 */
#include "engine/animation/Animator.h"
#include "engine/core/Time.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/physics/Collider.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/services/AudioController.h"
#include "game/services/ParticlesController.h"
#include "game/world/AbstractStateMachine.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/character/camera/CameraController.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/enemies/WeaponRigBehavior.h"
#include "game/world/level/ActiveRoom.h"
#include "game/world/level/LevelController.h"
#include "game/world/level/loot/Drop.h"
#include "game/world/signs/FloatingTextController.h"
#include "game/world/signs/HealthbarBehaviour.h"
#include "game/world/weapons/CombatDamageFormula.h"

namespace Tolvane {

using namespace Engine;

namespace {

void Celebrate(Vector3 place) {
    ParticlesController::PlayParticle("Boss Beaten").SetPosition(place);
    AudioController::PlaySound(AudioController::AudioClips().explode);
    if (VirtualCamera* camera = CameraController::GetCamera(CameraType::Gameplay))
        camera->ShakeExplosion(0.4f, 16, 4, 3, 0.5f);
}

}

// ---- his attacks ----

void BaseEnemyBehavior::BeginAttack() {
    isAttacking = true;
    Attack();
}

void BaseEnemyBehavior::EndAttack() {
    // From rest to attack he goes through several frames. Long ones must not cost him every tenth attack.
    constexpr float FramesToNextAttack = 2;
    // A frame twice as long as usual takes two usual frames off the pause. A frame shorter than
    // usual makes the pause a little longer.
    float lost = FramesToNextAttack * (Time::Delta() - Time::UsualFrame);
    animator->SetFlag("Aim", false);
    // isAttacking stays set through the pause and is cleared only here, so the pause still counts
    // as part of the attack.
    CallLater("Rest", attackPause.Random() - lost, [this] { isAttacking = false; });
}

int BaseEnemyBehavior::GetCurrentDamage() const {
    return CombatDamageFormula::SampleEnemyOutgoingDamage(this, CharacterBehaviour::GetBehaviour());
}

// ---- hits ----

// The last hit of a room may end the level and destroy him while it is still being shown.
void BaseEnemyBehavior::TakeDamage(float damage, Vector3 projectilePosition, Vector3 projectileDirection,
                                   bool displayAsMiss, bool criticalHit,
                                   std::optional<std::int64_t> damageRoundedWhole) {
    // Pellets that land after the deadly one stop here, so one death isn't told twice.
    if (isDead) return;
    if (displayAsMiss) return ShowHit(0, false);
    // The whole amount wins over damage when it is given.
    double amount = damageRoundedWhole ? static_cast<double>(*damageRoundedWhole) : damage;
    // Written as a negation so that NaN is turned away along with zero and negative amounts.
    if (!(amount > 0)) return;
    currentHealth = static_cast<float>(std::clamp<double>(currentHealth - amount, 0, maxHealth));
    if (healthbar) healthbar->OnHealthChanged();
    // A step back from the hit against the projectile's direction. It must be set before OnDeath,
    // because FallDown passes it to the ragdoll as the point the force comes from.
    lastProjectilePosition = projectilePosition - projectileDirection;
    if (currentHealth <= 0) OnDeath();
    KnockBack();
    Flash();
    Flinch();
    AudioController::PlayRandom(AudioController::AudioClips().enemyMeleeHit);
    ShowHit(amount, criticalHit);
    lastDamagedTime = Time::UnscaledNow();
    hasTakenDamage = true;
    OnTakenDamage.Raise();
}

// Pellets of one blast are one number. A miss, which has no damage, gives way to it.
void BaseEnemyBehavior::ShowHit(double damage, bool isCritical) {
    constexpr float Blast = 0.08f, Interval = 0.18f;
    // Say a pellet of 10 opens a text. Another 10 after 0.05 s raises it to 20, one after 0.1 s
    // shows nothing, and one after 0.2 s opens a new text. Later pellets don't move lastTextTime,
    // so steady fire can't keep a single number growing. The damage itself is dealt in any case;
    // only the text is held back.
    float age = Time::UnscaledNow() - lastTextTime;
    bool isNew = age >= Interval;
    if (!isNew && (age >= Blast || damage == 0)) return;
    if (isNew) {
        shownHit = {};
        lastTextTime = Time::UnscaledNow();
    }
    shownHit.damage += damage;
    // One critical pellet marks the whole sum as critical.
    shownHit.isCritical |= isCritical;
    // Judged by the sum, so a hit that follows a miss within the blast turns "Miss" into a number.
    bool isMiss = shownHit.damage == 0;
    std::string text =
        isMiss ? LanguageTable::Get("text_miss", "Miss") : FloatingTextController::TextOfDamage(shownHit.damage);
    Color color = isMiss ? Color{0.75f, 0.75f, 0.8f, 1} : Color::White;
    if (isNew) shownHit.text = SpawnHitText(text, color, isCritical);
    else if (shownHit.text) shownHit.text->Activate(text, 1, color, shownHit.isCritical);
}

FloatingTextBaseBehavior* BaseEnemyBehavior::SpawnHitText(const std::string& text, const Color& color,
                                                          bool isCritical) const {
    Vector3 offset{Random::Range(-0.3f, 0.3f), Stats().hitTextOffsetY, Random::Range(-0.1f, 0.1f)};
    Vector3 place = Position() + Object().Forward() * Stats().hitTextOffsetForward + offset;
    return FloatingTextController::SpawnFloatingText("Hit", text, place, Quaternion::Identity, 1, color, isCritical);
}

// Quick hits push less and less.
void BaseEnemyBehavior::KnockBack() {
    // Three quick hits push him 0.15, 0.12 and 0.096 away from the hero.
    constexpr float Push = 0.15f, Resistance = 0.8f;
    Object().SetPosition(Position() + (Position() - TargetPosition()).Normalized() * (Push * hitOffsetMult));
    hitOffsetMult *= Resistance;
}

void BaseEnemyBehavior::OnPhysicsStep() {
    constexpr float RecoveryDelay = 0.5f;
    // Recovery waits for half a second without damage, then adds the length of each step: from 0.8
    // back to full takes about 0.2 s more. Misses don't delay it, as they leave lastDamagedTime
    // alone.
    if (hitOffsetMult < 1 && Time::UnscaledNow() - lastDamagedTime > RecoveryDelay) hitOffsetMult += Time::Step;
}

// Short and seldom, or steady fire would turn him into a white shape. A boss's face tells what he is about to do.
void BaseEnemyBehavior::Flash() {
    constexpr float Interval = 0.3f, Duration = 0.07f;
    const float light = tier == EnemyTier::Boss ? 0.2f : 0.6f;
    // The unscaled clock spaces the flashes, so slowed game time doesn't make them rarer.
    if (!skin || Time::UnscaledNow() - lastFlashTime < Interval) return;
    lastFlashTime = Time::UnscaledNow();
    MaterialProperties properties = skin->Properties();
    properties.SetColor("_EmissionColor", {light, light, light, 1});
    skin->SetProperties(std::move(properties));
    CallLater("Flash", Duration, [this] { skin->ClearProperties(); });
}

void BaseEnemyBehavior::Flinch() {
    constexpr float Duration = 0.08f;
    // A deadly hit reaches this with isDead already set, so a falling enemy doesn't flinch.
    if (isDead || !animator || Time::Now() < nextHitAnimationTime) return;
    nextHitAnimationTime = Time::Now() + Duration;
    // Chosen before the trigger is set, so that the animator has the index when it reacts.
    animator->SetInteger("Hit Index", Random::Between(0, 1));
    animator->SetTrigger("Hit");
}

// ---- death ----

void BaseEnemyBehavior::OnDeath() {
    // The order matters. isDead comes first, so nothing below can start a second death, and
    // TellDeath comes last, because the level may end in answer to it. The cloud appears after
    // 0.55 s and the body goes 0.2 s later, once it is covered.
    constexpr float SecondsToFall = 0.55f;
    BecomeHarmless();
    FallDown();
    VanishAfter(SecondsToFall);
    DropResources();
    AudioController::PlayRandom(AudioController::AudioClips().EnemyScreems());
    TellDeath();
}

void BaseEnemyBehavior::BecomeHarmless() {
    isDead = true;
    if (stateMachine) stateMachine->StopMachine();
    if (agent) agent->SetEnabled(false);
    if (healthbar) healthbar->DisableBar();
    if (hitCollider) hitCollider->SetEnabled(false);
}

void BaseEnemyBehavior::FallDown() {
    // Switched off before the ragdoll starts, so that clips and physics don't both pose the body.
    if (animator) animator->SetEnabled(false);
    for (WeaponRigBehavior* weapon : GetComponentsInChildren<WeaponRigBehavior>()) weapon->SetEnabled(false);
    ragdoll.ActivateWithForce(lastProjectilePosition, deathExplosionForce, deathExplosionRadius);
}

void BaseEnemyBehavior::EnableRagdoll(float force, Vector3 point) {
    ragdoll.ActivateWithForce(point, force, deathExplosionRadius);
}

void BaseEnemyBehavior::SetMaskPercent(float percent) {
    if (!skin) return;
    MaterialProperties properties = skin->Properties();
    properties.SetFloat("_MaskPercent", percent);
    skin->SetProperties(std::move(properties));
}

void BaseEnemyBehavior::VanishAfter(float seconds) {
    constexpr float SecondsUntilCovered = 0.2f;
    // Both delayed calls use the animator without asking again, and so does ShowCloud.
    if (!animator) return;
    CallLater("Cloud", seconds, [this] { ShowCloud(); });
    // Hides the animator's object once the cloud has had time to cover it.
    CallLater("Vanish", seconds + SecondsUntilCovered, [this] { animator->Object().SetActive(false); });
}

// As large as he is, and between him and the eye.
void BaseEnemyBehavior::ShowCloud() const {
    constexpr float UsualExtent = 1;
    // Starts as a point at his feet or wherever his position is, for an enemy without a skin. The
    // other meshes below him, such as things he carries, then widen it.
    Bounds body{Position(), {}};
    if (skin) body = skin->WorldBounds();
    for (const MeshRenderer* part : animator->GetComponentsInChildren<MeshRenderer>())
        body.Include(part->WorldBounds());
    const Camera* eye = CameraController::MainCamera();
    // The camera's forward direction turned round. Without a camera the cloud is moved upwards
    // instead.
    Vector3 towardsEye = eye ? eye->Object().Forward() * -1 : Vector3::Up;
    // The wider of the two horizontal extents sets both distance and size. An extent of 1.6 moves
    // the cloud by 1.6 and scales it by 1.6; one of 0.4 moves it by 0.4 but keeps scale 1.
    float extent = std::max(body.extents.x, body.extents.z);
    ParticlesController::PlayParticle("Death Cloud")
        .SetPosition(body.center + towardsEye * extent)
        .SetScale(Vector3::One * std::max(extent / UsualExtent, 1.0f));
    if (tier == EnemyTier::Boss) Celebrate(body.center);
}

void BaseEnemyBehavior::DropResources() {
    if (!LevelController::IsGameplayActive()) return;
    for (const DropData& drop : dropData) Drop::SpawnDropItem(drop, Position(), false, &Drop::ThrowItem);
    const LevelData* level = ActiveRoom::LevelData();
    // The chance is compared with Random::Value() as it is, so it is a fraction: 0.3 lets a heal
    // fall about three times in ten. His own drops above don't depend on it.
    if (!level || Random::Value() > level->HealSpawnPercent()) return;
    DropData heal;
    heal.DropType = DropableItemType::Heal;
    heal.Amount = Stats().HpForPlayer().Random();
    Drop::SpawnDropItem(heal, Position(), false, &Drop::ThrowItem);
}

void BaseEnemyBehavior::TellDeath() {
    // The level hears of the death before the listeners of OnDiedEvent do.
    LevelController::OnEnemyKilled(this);
    OnDiedEvent.Raise(this);
}

}

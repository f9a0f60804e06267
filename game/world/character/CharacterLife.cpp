/*
 * Takes the hero through his life: set up, placed in a room, switched on, hurt, healed, killed and
 * made ready again. SetStats and Init fill his health; Activate and Disable switch the component,
 * which TakeDamage checks before a hit may count. A deadly hit goes through Die, which switches
 * him off and raises OnDied, and Reload restores body, gun and flags, after which Activate is
 * needed to switch him on. Maximum health is derived from the stats and a stored copy of the
 * gear's attributes, so that copy is refreshed before health is filled.
 */
#include <cmath>

#include "engine/core/Motion.h"
#include "engine/core/Random.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/physics/Collider.h"
#include "engine/render/ParticleSystem.h"
#include "engine/scene/ComponentType.h"
#include "game/rules/characters/CharactersController.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/progression/ExperienceController.h"
#include "game/rules/tables/AttributeIndexId.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/services/AudioController.h"
#include "game/services/DeviceSettings.h"
#include "game/world/character/AimRingBehavior.h"
#include "game/world/character/BaseCharacterGraphics.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/character/EnemyDetector.h"
#include "game/world/character/camera/CameraController.h"
#include "game/world/level/ActiveRoom.h"
#include "game/world/level/GameSettings.h"
#include "game/world/level/LevelController.h"
#include "game/world/level/NavMeshController.h"
#include "game/world/level/TimeScaleDeathEffect.h"
#include "game/world/level/loot/AbstractChestBehavior.h"
#include "game/world/level/loot/BaseDropBehavior.h"
#include "game/world/signs/FloatingTextController.h"
#include "game/world/signs/HealthbarBehaviour.h"
#include "game/world/weapons/BaseGunBehavior.h"
#include "game/world/weapons/WeaponsController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(CharacterBehaviour)

namespace {

constexpr float HitFlashDuration = 0.33f;
const Color HitTextColor = Color::Hex("#D43C3B");

Vector3 HealthBarOffset() {
    CharacterData* character = CharactersController::SelectedCharacter();
    // With no character selected the bar sits at the hero's own origin.
    return character ? character->GetCurrentStage().healthBarOffset : Vector3();
}

// The ring that shows where he stands.
void ShowFootRing(SceneObject& hero, bool isShown) {
    if (SceneObject* ring = hero.FindChild("Foot Ring")) ring->SetActive(isShown);
}

}

SceneObject* CharacterBehaviour::Transform() { return characterBehaviour ? &characterBehaviour->Object() : nullptr; }

// ---- from room to room ----

void CharacterBehaviour::OnCreated() {
    // The agent stays off until ActivateAgent, which also runs when the nav mesh reports itself
    // through OnNavMeshUpdated.
    DisableAgent();
    SetEnabled(false);
}

void CharacterBehaviour::SetStats(const CharacterStats& newStats) {
    stats = newStats;
    // Goes before MaxHealth, which adds the gear's hp to the new stats.
    RefreshEquippedWearMergedAttributes();
    currentHealth = MaxHealth();
    if (healthbarBehaviour) healthbarBehaviour->OnHealthChanged();
}

void CharacterBehaviour::Init() {
    characterBehaviour = this;
    isDead = false;
    // He stays off until Activate, even if this object was in use before.
    SetEnabled(false);
    aimPoint = Position();
    if (enemyDetector) enemyDetector->Init(this);
    RefreshEquippedWearMergedAttributes();
    currentHealth = MaxHealth();
    if (healthbarBehaviour) healthbarBehaviour->Init(*this, HealthBarOffset(), HealthbarBehaviour::Hero, false);
    if (aimRingBehavior) {
        aimRingBehavior->Init(&Object());
        aimRingBehavior->Hide();
    }
    GameSettings* settings = GameSettings::GetSettings();
    fireGate.SetOnlyWhenReleased(settings && settings->FireOnlyWhenJoystickReleased());
    fireGate.Reset(IsPlayerMoving());
    CharactersController::OnCharacterSelectedEvent.Add(this, &CharacterBehaviour::Become);
    ExperienceController::Collected.Add(this, &CharacterBehaviour::ShowStars);
}

void CharacterBehaviour::Become(CharacterData* character) {
    // SetStats fills his health, so a change of character also heals him completely.
    SetStats(character->GetCurrentUpgrade().stats);
    SetGraphics(character->GetCurrentStage().modelTemplate.Get());
}

void CharacterBehaviour::ShowStars(int experience) {
    FloatingTextController::SpawnFloatingText("Stars", LanguageTable::Format("ui-reward-plus", experience),
                                              Position() + Vector3(3, 6, 0), Quaternion(), 1, Color::White);
}

void CharacterBehaviour::SetPosition(Vector3 position) {
    // Ten units along +Z, straight ahead for the identity rotation below: placed at (2, 0, 5) he
    // aims at (2, 0, 15) and does not turn towards an old aim.
    aimPoint = position + Vector3{0, 0, 10};
    Object().SetPositionAndRotation(position, Quaternion::Identity);
    // The agent keeps a position of its own; Warp brings it along, and is asked for only while the
    // agent is on and stands on the mesh.
    if (agent && agent->IsActiveAndEnabled() && agent->IsOnMesh()) agent->Warp(position);
    VirtualCamera* camera = CameraController::GetCamera(CameraType::Gameplay);
    // Without this the camera would travel from the old place to the new one.
    if (camera && camera->Target() == &Object()) camera->SnapToTarget();
}

void CharacterBehaviour::Activate(bool check) {
    if (check && IsActive()) return;
    SetEnabled(true);
    nextFallbackEnemyRescanTime = 0;
    SetDetectorActive(true);
    if (aimRingBehavior) aimRingBehavior->Show();
    if (graphics) graphics->Activate();
    // The mesh of the room may not be ready yet; the agent is started from OnNavMeshUpdated.
    NavMeshController::InvokeOrSubscribe(this);
}

void CharacterBehaviour::ActivateMovement() {
    isMovementActive = true;
    if (aimRingBehavior) aimRingBehavior->Show();
}

void CharacterBehaviour::ActivateAgent() {
    if (!agent) return;
    agent->SetEnabled(true);
    // An agent can be told to go or stop only while it stands on a mesh.
    if (agent->IsOnMesh()) agent->SetStopped(false);
}

void CharacterBehaviour::OnNavMeshUpdated() { ActivateAgent(); }

void CharacterBehaviour::DisableAgent() {
    if (agent) agent->SetEnabled(false);
}

void CharacterBehaviour::DisableNavmeshAgent() {
    if (characterBehaviour) characterBehaviour->DisableAgent();
}

// He leaves under the fade that begins now.
void CharacterBehaviour::MoveForwardAndDisable(float) {
    // Called here as well because Disable returns early when he is already inactive, which would
    // leave the agent running.
    DisableAgent();
    Disable();
}

void CharacterBehaviour::Disable() {
    if (!IsActive()) return;
    SetEnabled(false);
    DisableAgent();
    if (aimRingBehavior) aimRingBehavior->Hide();
    HideTargetRing();
    if (graphics) graphics->Disable();
    closestEnemyBehaviour = nullptr;
    isMoving = false;
}

void CharacterBehaviour::Reload(bool resetHealth) {
    EndInvulnerability();
    if (resetHealth) {
        RefreshEquippedWearMergedAttributes();
        // Without resetHealth he keeps what he has left, so a wounded hero enters the next room
        // wounded.
        currentHealth = MaxHealth();
    }
    isDead = false;
    if (healthbarBehaviour) {
        healthbarBehaviour->EnableBar();
        healthbarBehaviour->RedrawHealth();
    }
    closestEnemyBehaviour = nullptr;
    HideTargetRing();
    if (enemyDetector) {
        enemyDetector->Reload();
        // The search rests until Activate switches the detector on again.
        enemyDetector->Object().SetActive(false);
    }
    if (graphics) {
        graphics->DisableRagdoll();
        graphics->Reload();
    }
    ReloadGun();
    RefreshEquippedWearMergedAttributes();
    ShowFootRing(Object(), true);
    // This wakes the object, not the component: after Die the component remains off until
    // Activate.
    Object().SetActive(true);
}

void CharacterBehaviour::ReloadGun() {
    if (!gunBehaviour) return;
    const WeaponUpgrade* upgrade = gunBehaviour->GetCurrentUpgrade();
    // Mounts the gun afresh from its upgrade. A gun without an upgrade or template stays as it is,
    // and the calls below go to whichever gun is in hand afterwards.
    if (upgrade && upgrade->WeaponTemplate()) SetGun(gunBehaviour->WeaponDataRef(), upgrade);
    gunBehaviour->ResetAmmo();
    gunBehaviour->Reload();
}

void CharacterBehaviour::OnLevelLoaded() {
    if (gunBehaviour) gunBehaviour->OnLevelLoaded();
}

void CharacterBehaviour::Unload() {
    if (graphics) graphics->Unload();
    DestroyCompanions();
}

// What belongs to him and lives elsewhere in the scene.
void CharacterBehaviour::DestroyCompanions() {
    // Runs from both Unload and OnDestroyed, so it can come twice for one hero and checks what is
    // still there.
    if (targetRing) Destroy(targetRing.Get());
    if (aimRingBehavior) aimRingBehavior->OnPlayerDestroyed();
}

void CharacterBehaviour::OnDestroyed() { DestroyCompanions(); }

// ---- every frame ----

void CharacterBehaviour::OnPhysicsStep() {
    if (graphics) graphics->CustomFixedUpdate();
    if (gunBehaviour) gunBehaviour->GunUpdate();
}

void CharacterBehaviour::OnFrame() {
    if (gunBehaviour) gunBehaviour->UpdateHandRig();
    // Goes before UpdateTarget, so that a detector switched on by a press is already on when the
    // target is looked for.
    UpdateFireGate();
    UpdateTarget();
    if (!aimRingBehavior) return;
    aimRingBehavior->UpdatePosition();
    UpdateReloadColor();
}

void CharacterBehaviour::UpdateReloadColor() {
    bool isReloading = gunBehaviour && gunBehaviour->IsReloading() && gunBehaviour->IsManualReload();
    // The ring shows the reload colour for a manual reload of the gun in hand, or when no regular
    // weapon is ready.
    bool isWanted = isReloading || !WeaponsController::HasAnyReadyRegularGameplayWeapon(gunBehaviour.Get());
    // Acts on changes alone; otherwise the transition would start anew in each frame of a reload.
    if (isWanted == aimRingReloadColorActive) return;
    aimRingReloadColorActive = isWanted;
    if (isWanted) aimRingBehavior->PlayReloadColorTransition();
    else aimRingBehavior->StopReloadColorTransition();
}

// ---- health ----

float CharacterBehaviour::MaxHealth() const {
    // No weapon is passed, so a weapon's own hp terms do not count. Health 100 with 20 from worn
    // gear gives 120.
    return static_cast<float>(stats.health + GetMergedCombatAttribute(AttributeIndexId::hp));
}

// Health is a float, so near enough is full: 119.995 of 120 passes.
bool CharacterBehaviour::FullHealth() const { return std::abs(currentHealth - MaxHealth()) < 0.01f; }

bool CharacterBehaviour::TakeDamage(float damage) {
    // Whoever has won is safe from what still flies, and whoever has left the room behind the black screen.
    if (!IsActive() || currentHealth <= 0 || isInvulnerable || ActiveRoom::IsFightWon()) return false;
    // Stops at zero: 30 health and 50 damage leave 0, though ShowHit still shows 50. The upper
    // bound also trims health that exceeds a maximum lowered by a change of gear.
    currentHealth = Clamp(currentHealth - damage, 0, MaxHealth());
    if (healthbarBehaviour) healthbarBehaviour->OnHealthChanged();
    WasHit.Raise();
    // A deadly hit is still shown and reported as a hit, and WasHit comes before OnDied.
    if (currentHealth <= 0) Die();
    else if (fireGate.IsWaitingForTouch()) ShootBack();
    ShowHit(damage);
    return true;
}

void CharacterBehaviour::Die() {
    Log::Info("[Character] 玩家生命值归零，进入死亡流程。");
    if (healthbarBehaviour) healthbarBehaviour->DisableBar();
    OnCloseEnemyChanged(nullptr);
    // From here IsActive is false and TakeDamage refuses further hits, so he does not die twice.
    SetEnabled(false);
    if (enemyDetector) enemyDetector->Object().SetActive(false);
    if (aimRingBehavior) aimRingBehavior->Hide();
    ShowFootRing(Object(), false);
    TimeScaleDeathEffect::Play();
    if (graphics) graphics->OnDeath();
    // Set before OnDied, so that its listeners already find IsDead true.
    isDead = true;
    Log::Info("[Character] 玩家已死亡，0.5 秒后显示复活/重玩界面。");
    LevelController::ScheduleDeathUI();
    if (graphics) graphics->EnableRagdoll();
    OnDied.Raise();
}

void CharacterBehaviour::ShowHit(float damage) {
    if (graphics && graphics->MeshRenderer()) {
        // Ends the flash of the previous hit, or two routines would write different brightness to
        // the same skin.
        hitFlash.Stop();
        hitFlash = StartRoutine(FlashHit());
    }
    if (graphics) graphics->PlayHitAnimation();
    AudioController::PlaySound(AudioController::AudioClips().playerHit);
    TouchHapticSettings::PlayLightImpact();
    Vector3 place = Position() + Vector3{Random::Range(-0.3f, 0.3f), 3.75f, Random::Range(-0.1f, 0.1f)};
    FloatingTextController::SpawnFloatingText("PlayerHit", FloatingTextController::TextOfDamage(damage), place,
                                              Quaternion::Identity, 1, HitTextColor);
}

Routine CharacterBehaviour::FlashHit() {
    // The routine outlives this call and the body may be replaced meanwhile, so it holds the skin
    // itself and checks it at each step. ShowHit has made sure that there is one at the start.
    Ref<SkinnedMeshRenderer> skin = graphics->MeshRenderer();
    auto fade = [skin](float part) {
        if (!skin) return;
        // Falls from 1, full white, to 0 as the part goes from 0 to 1.
        float light = 1 - Motion::EaseOut(part);
        MaterialProperties properties = skin->Properties();
        properties.SetColor("_EmissionColor", {light, light, light, 1});
        skin->SetProperties(std::move(properties));
    };
    co_await Motion::PlayUnscaled(HitFlashDuration, fade);  // the last hit slows the world down
    // Gives the material its own emission back instead of leaving it overridden with black.
    if (skin) skin->ClearProperties();
}

void CharacterBehaviour::Heal(int healAmount) {
    if (isDead || currentHealth <= 0) return;
    // Anything above the maximum is lost: 110 plus 25 with a maximum of 120 gives 120.
    currentHealth = Clamp(currentHealth + static_cast<float>(healAmount), 0, MaxHealth());
    if (healthbarBehaviour) healthbarBehaviour->OnHealthChanged();
    if (healingParticle) healingParticle->Play();
}

void CharacterBehaviour::MakeInvulnerable(float duration) {
    // A new call replaces the time left instead of adding to it: 5 seconds, followed one second
    // later by a call for 2, end after 3 in all.
    invulnerability.Stop();
    isInvulnerable = true;
    if (godModeParticle) godModeParticle->Play();
    invulnerability = StartRoutine(BeInvulnerable(duration));
}

Routine CharacterBehaviour::BeInvulnerable(float duration) {
    co_await Seconds(duration);
    EndInvulnerability();
}

void CharacterBehaviour::EndInvulnerability() {
    invulnerability.Stop();
    // Also ends what SetInvulnerable switched on, since both share this flag.
    isInvulnerable = false;
    if (godModeParticle) godModeParticle->StopEmitting();
}

// ---- attributes ----

void CharacterBehaviour::RefreshEquippedWearMergedAttributes() {
    // A copy, not a live view: changed gear counts only after the next refresh. Current health is
    // left as it is.
    mergedCombatAttributes = InventoryFlowRuntime::Model().GetMergedEquippedWearSlotAttributes();
}

int CharacterBehaviour::GetMergedCombatAttribute(int attributeIndexId, const WeaponData* weaponForItemAttrs) const {
    auto valueIn = [=](const std::map<int, int>& attributes) {
        auto found = attributes.find(attributeIndexId);
        // An attribute that the gear does not have counts as 0.
        return found == attributes.end() ? 0 : found->second;
    };
    int value = valueIn(mergedCombatAttributes);
    // Without a weapon, or with instance id 0, the worn gear alone counts. Otherwise the two are
    // added: 15 worn and 10 on the weapon give 25.
    if (!weaponForItemAttrs || weaponForItemAttrs->InstanceId() == 0) return value;
    return value + valueIn(InventoryFlowRuntime::Model().GetMergedAttributeTermValuesByInstanceId(
                       weaponForItemAttrs->InstanceId()));
}

// ---- what he walks into ----

void CharacterBehaviour::OnTriggerEntered(Collider& other) {
    if (other.Object().Tag() == "Item") TryPick(other.Object());
    if (other.Object().Tag() != "Chest") return;
    if (auto* chest = other.GetComponent<AbstractChestBehavior>()) chest->ChestApproached();
}

// Again and again: a heal that he stands on is picked up when he needs it.
void CharacterBehaviour::OnTriggerStayed(Collider& other) {
    if (other.Object().Tag() == "Item") TryPick(other.Object());
}

void CharacterBehaviour::OnTriggerLeft(Collider& other) {
    if (other.Object().Tag() != "Chest") return;
    if (auto* chest = other.GetComponent<AbstractChestBehavior>()) chest->ChestLeft();
}

void CharacterBehaviour::TryPick(SceneObject& item) {
    // The collider may sit on a child of the drop, so the search goes up through the parents.
    auto* drop = item.GetComponentInParents<BaseDropBehavior>();
    // Entering and staying both lead here, so a drop already picked has to be passed over. One
    // that is not pickable now stays where it is and is tried again while he stands on it.
    if (drop && !drop->IsPicked() && drop->IsPickable(this)) drop->Pick(true);
}

}

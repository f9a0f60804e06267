/*
 * Keeps the basic state of the hero: his stats, whether he is active, may move or is dead, and
 * which component characterBehaviour refers to. Init sets that reference, and Transform goes
 * through it, so Init has to come first. Damage, healing and the trigger events leave this state
 * unchanged.
 */
#include "engine/render/ParticleSystem.h"
#include "engine/scene/ComponentType.h"
#include "game/character/AimRingBehavior.h"
#include "game/character/CharacterBehaviour.h"
#include "game/character/EnemyDetector.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(CharacterBehaviour)

SceneObject* CharacterBehaviour::Transform() { return characterBehaviour ? &characterBehaviour->Object() : nullptr; }
void CharacterBehaviour::DisableNavmeshAgent() {}
// The current health is not adjusted, so it can lie above a new, lower maximum.
void CharacterBehaviour::SetStats(const CharacterStats& newStats) { stats = newStats; }
void CharacterBehaviour::Init() { characterBehaviour = this; }
void CharacterBehaviour::SetPosition(Vector3 position) { Object().SetPosition(position); }
// He becomes active whichever flag is given. Movement has a flag of its own, which
// ActivateMovement sets.
void CharacterBehaviour::Activate(bool) { isActive = true; }
void CharacterBehaviour::ActivateMovement() { isMovementActive = true; }
void CharacterBehaviour::ActivateAgent() {}
void CharacterBehaviour::DisableAgent() {}
// Disables him at once, where he stands.
void CharacterBehaviour::MoveForwardAndDisable(float) { Disable(); }
void CharacterBehaviour::Disable() { isActive = false; }
// Takes back only the death; health and the active flag stay as they were.
void CharacterBehaviour::Reload(bool) { isDead = false; }
void CharacterBehaviour::OnLevelLoaded() {}
void CharacterBehaviour::OnNavMeshUpdated() {}
void CharacterBehaviour::Unload() {}
bool CharacterBehaviour::TakeDamage(float) { return false; }
void CharacterBehaviour::Heal(int) {}
void CharacterBehaviour::MakeInvulnerable(float) {}
float CharacterBehaviour::MaxHealth() const { return static_cast<float>(stats.health); }
// Health above the maximum counts as full too: 100 of 80 is full, 79.5 of 80 is not.
bool CharacterBehaviour::FullHealth() const { return currentHealth >= MaxHealth(); }
int CharacterBehaviour::GetMergedCombatAttribute(int, const WeaponData*) const { return 0; }
bool CharacterBehaviour::IsAttackingAllowed() const { return false; }
void CharacterBehaviour::RequireOneJoystickInputBeforeAttacking() {}
void CharacterBehaviour::AllowImmediateAttacking() {}
void CharacterBehaviour::ExtendAttackingSuppression(float) {}
bool CharacterBehaviour::IsPlayerMoving() { return false; }
void CharacterBehaviour::OnCreated() {}
void CharacterBehaviour::OnFrame() {}
void CharacterBehaviour::OnPhysicsStep() {}
void CharacterBehaviour::OnTriggerEntered(Collider&) {}
void CharacterBehaviour::OnTriggerStayed(Collider&) {}
void CharacterBehaviour::OnTriggerLeft(Collider&) {}
void CharacterBehaviour::OnDestroyed() {}

}

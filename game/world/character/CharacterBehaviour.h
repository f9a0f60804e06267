#pragma once

#include <map>
#include <optional>

#include "engine/core/Event.h"
#include "engine/render/Material.h"
#include "engine/scene/Component.h"
#include "game/rules/characters/CharacterStats.h"
#include "game/world/IHealth.h"
#include "game/world/character/FireGate.h"
#include "game/world/character/ICharacterView.h"
#include "game/world/character/IEnemyDetector.h"
#include "game/world/character/MovementSettings.h"
#include "game/world/level/INavMeshAgent.h"

namespace Engine {
class Collider;
class NavigationAgent;
class ParticleSystem;
class ShapeRenderer;
}

namespace Tolvane {

using namespace Engine;

class AimRingBehavior;
class BaseCharacterGraphics;
class BaseGunBehavior;
class CharacterData;
class EnemyDetector;
class HealthbarBehaviour;
class WeaponData;
class WeaponUpgrade;

// The hero: his health and attributes, his target, his gun and his body. The level spawns him, places him in each room
// and revives him; guns ask him whether they may fire, enemies hurt him.
//
// One source file for each area: Character*.cpp. The component is switched on while he is active.
class CharacterBehaviour : public Component,
                           public IEnemyDetector,
                           public IHealth,
                           public INavMeshAgent,
                           public ICharacterView {
public:
    // The hero that plays; empty in between.
    static CharacterBehaviour* GetBehaviour() { return characterBehaviour.Get(); }
    static SceneObject* Transform();
    static BaseEnemyBehavior* GetClosestEnemy();
    static void DisableNavmeshAgent();
    static bool IsDead() { return isDead; }
    static inline Event<> WasHit, OnDied;
    static inline Event<BaseEnemyBehavior*> CloseEnemyChanged;  // the new target or none

    // ---- life: CharacterLife.cpp ----

    // A new hero: stats, Init, SetGraphics, SetGun. A room: SetPosition, Activate, ActivateMovement, ActivateAgent,
    // RequireOneJoystickInputBeforeAttacking.
    void SetStats(const CharacterStats& newStats);
    void Init();
    void SetPosition(Vector3 position);  // with everything that depends on it: aim, agent, camera
    void Activate(bool check = true);    // with check only when he is not active yet
    void ActivateMovement();
    void ActivateAgent();
    void DisableAgent();
    void MoveForwardAndDisable(float duration);  // at once, where he stands: the fade is faster than he
    void Disable();
    // Ready for another room, or alive again. Ends invulnerability and fills the magazine of the gun in hand.
    void Reload(bool resetHealth);
    void OnLevelLoaded();
    void OnNavMeshUpdated() override;
    void Unload();

    bool IsActive() const { return IsEnabled(); }
    bool IsMovementActive() const { return isMovementActive; }
    const CharacterStats& Stats() const { return stats; }

    // True when the hit counted. The damage is final: defence is taken off by CombatDamageFormula before.
    bool TakeDamage(float damage);
    void Heal(int healAmount);  // nothing helps the dead
    void MakeInvulnerable(float duration);
    bool IsInvulnerable() const { return isInvulnerable; }
    void SetInvulnerable(bool invulnerable) { isInvulnerable = invulnerable; }
    float CurrentHealth() const override { return currentHealth; }
    float MaxHealth() const override;
    bool FullHealth() const;

    // What worn gear adds, by attribute id; with a weapon what that weapon's own terms add as well.
    int GetMergedCombatAttribute(int attributeIndexId, const WeaponData* weaponForItemAttrs = nullptr) const;
    const std::map<int, int>& MergedCombatAttributeList() const { return mergedCombatAttributes; }
    void RefreshEquippedWearMergedAttributes();

    // Whether guns may fire. See FireGate.
    bool IsAttackingAllowed() const;
    void RequireOneJoystickInputBeforeAttacking();
    void AllowImmediateAttacking();
    void ExtendAttackingSuppression(float seconds);
    void SetAttackingAllowed(bool allowed) { fireGate.SetAllowed(allowed); }
    static bool IsPlayerMoving();

    // ---- movement: CharacterMovement.cpp ----

    void ApplyMovement(const CharacterModel& model) override;
    Vector3 Position() const override { return Object().Position(); }
    Quaternion Rotation() const override { return Object().Rotation(); }
    bool IsMoving() const { return isMoving; }
    Vector3 MovementVelocity() const { return movementVelocity; }
    // How he walks at this moment; empty without a body.
    const MovementSettings* ActiveMovementSettings() const;

    // ---- target: CharacterTarget.cpp ----

    void OnCloseEnemyChanged(BaseEnemyBehavior* enemy) override;
    bool CanHit(const BaseEnemyBehavior& enemy) const override;  // with the gun in his hands
    bool HasCloseEnemy() const override { return ClosestEnemyBehaviour() != nullptr; }
    bool IsCloseEnemyFound() const { return HasCloseEnemy(); }
    BaseEnemyBehavior* ClosestEnemyBehaviour() const { return closestEnemyBehaviour.Get(); }
    SceneObject* Target() const;  // the object of the same
    void TryAddClosestEnemy(BaseEnemyBehavior* enemy);
    void ResetDetector();
    void SetTargetActive();
    void SetTargetUnreachable();

    // ---- gun and body: CharacterMounting.cpp ----

    void SetGun(WeaponData* weapon, const WeaponUpgrade* weaponUpgrade, bool playBounceAnimation = false,
                bool playAnimation = false, bool playParticle = false);
    // A gun that belongs to no weapon.
    void SetCustomGun(SceneObject* weaponTemplate, bool playBounceAnimation = false, bool playAnimation = false,
                      bool playParticle = false);
    void SetGraphics(SceneObject* newGraphicsTemplate, bool playParticle = false, bool playAnimation = false);
    void OnGunShooted();  // every gun says so after a shot
    void Jump();
    void SpawnWeapon();
    // The same size in the world whatever it hangs on.
    static void ApplyUniformGunScale(SceneObject* gunTransform);

    BaseGunBehavior* Weapon() const { return gunBehaviour.Get(); }
    BaseCharacterGraphics* Graphics() const { return graphics.Get(); }
    EnemyDetector* Detector() const { return enemyDetector.Get(); }
    AimRingBehavior* AimRing() const { return aimRingBehavior.Get(); }

    void OnCreated() override;
    void OnFrame() override;
    void OnPhysicsStep() override;
    void OnTriggerEntered(Collider& other) override;
    void OnTriggerStayed(Collider& other) override;
    void OnTriggerLeft(Collider& other) override;
    void OnDestroyed() override;

private:
    void Become(CharacterData* character);  // another one has been chosen
    void ShowStars(int experience);
    // life
    void UpdateFireGate();
    void UpdateReloadColor();
    void TryPick(SceneObject& item);
    void Die();
    void ShowHit(float damage);
    void ShootBack();
    Routine FlashHit();
    Routine BeInvulnerable(float duration);
    void EndInvulnerability();
    void ReloadGun();
    void DestroyCompanions();
    // movement
    void TickPlayerFootsteps(float speedPercent);
    float Detour() const;
    // target
    void UpdateTarget();
    void SetDetectorActive(bool active);
    Routine DelayedForceRescan();
    Routine BlinkDetector();
    void ShowTargetRing(const BaseEnemyBehavior& enemy);
    void HideTargetRing();
    void SetTargetRingColor(const Color& color);
    // gun and body
    void MountGun(SceneObject& gunTemplate, WeaponData* weapon, bool playBounceAnimation, bool playParticle);
    void PlaceGun();

    static inline Ref<CharacterBehaviour> characterBehaviour;
    static inline bool isDead = false;

    Ref<NavigationAgent> agent;
    Ref<EnemyDetector> enemyDetector;
    Ref<HealthbarBehaviour> healthbarBehaviour;
    Ref<ParticleSystem> healingParticle, godModeParticle;
    Ref<SceneObject> targetRingTemplate;
    Color targetRingActiveColor, targetRingDisabledColor, targetRingSpecialColor;
    Ref<AimRingBehavior> aimRingBehavior;

    CharacterStats stats;
    std::map<int, int> mergedCombatAttributes;
    float currentHealth = 0;
    bool isInvulnerable = false;
    RoutineHandle invulnerability, hitFlash;
    bool isMovementActive = false;
    FireGate fireGate;

    bool isMoving = false;
    Vector3 movementVelocity;
    float footstepPhase = 0;

    Ref<BaseEnemyBehavior> closestEnemyBehaviour;
    Vector3 aimPoint;  // where he looks, on its way to the target
    Ref<SceneObject> targetRing;
    float nextFallbackEnemyRescanTime = 0;

    Ref<BaseGunBehavior> gunBehaviour;
    Ref<SceneObject> gunTemplate;
    Ref<BaseCharacterGraphics> graphics;
    Ref<SceneObject> graphicsTemplate;
    bool aimRingReloadColorActive = false;
    BOOST_DESCRIBE_CLASS(CharacterBehaviour, (Component), (), (),
                         (agent, enemyDetector, healthbarBehaviour, healingParticle, godModeParticle,
                          targetRingTemplate, targetRingActiveColor, targetRingDisabledColor, targetRingSpecialColor,
                          aimRingBehavior))
};

}

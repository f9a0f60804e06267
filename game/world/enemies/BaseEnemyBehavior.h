#pragma once

#include <map>
#include <optional>
#include <vector>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "game/rules/campaign/DropData.h"
#include "game/world/IHealth.h"
#include "game/world/RagdollBehavior.h"
#include "game/world/enemies/EliteCase.h"
#include "game/world/enemies/EnemiesDatabase.h"
#include "game/world/enemies/EnemyCallbackType.h"
#include "game/world/enemies/EnemyTier.h"
#include "game/world/level/INavMeshAgent.h"

namespace Engine {
class Animator;
class Collider;
class NavigationAgent;
class SkinnedMeshRenderer;
}

namespace Tolvane {

using namespace Engine;

class FloatingTextBaseBehavior;
class HealthbarBehaviour;
class IStateMachine;

// An enemy. Each kind has a class of its own that knows how he attacks; the state machine beside it decides when. The
// template needs no wiring: he finds his animator, agent, skin and health bar himself.
//
// The room clones him, calls SetEnemyData, and wakes him with Init when the fight begins. Until then he can be neither
// hurt nor aimed at. One source file for each section below.
class BaseEnemyBehavior : public Component, public IHealth, public INavMeshAgent {
public:
    // ---- who he is: BaseEnemyBehavior.cpp ----

    void SetEnemyData(const EnemyData& newData, bool isElite);
    void SetPatrollingPoints(std::vector<Vector3> points) { patrollingPoints = std::move(points); }
    virtual void Init();
    void OnNavMeshUpdated() override;

    Tolvane::EnemyType EnemyType() const { return enemyData.EnemyType(); }
    EnemyTier Tier() const { return tier; }
    const EnemyStats& Stats() const { return *enemyData.Stats(); }
    // His health and damage by attribute id. Without a row in the enemy table there is no damage.
    const std::map<int, int>& EnemyAttributeTermMap() const { return enemyAttributeTermMap; }
    int CachedEnemySmallType() const { return cachedEnemySmallType; }  // of the weapon he fights with
    const std::vector<Vector3>& PatrollingPoints() const { return patrollingPoints; }

    bool IsDead() const { return isDead; }
    virtual bool HasAppeared() const { return true; }
    // Whether the room is done with him. A boss who has yet to appear can't be hurt, and isn't beaten either.
    virtual bool IsBeaten() const { return isDead; }
    float CurrentHealth() const override { return currentHealth; }
    float MaxHealth() const override { return maxHealth; }
    bool IsVisible() const;  // a camera sees his body

    // ---- what he sees and where he goes: EnemyMovement.cpp ----

    Vector3 Position() const { return Object().Position(); }
    Vector3 TargetPosition() const;                    // of the hero
    float VisionRange() const { return visionRange; }  // grows when he is alerted
    bool IsTargetInVisionRange() const { return IsTargetWithin(visionRange); }
    bool IsTargetInAttackRange() const { return IsTargetWithin(AttackDistance()); }
    bool IsInPicture() const;  // when the player looks at the hero
    bool IsTargetInFleeRange() const { return IsTargetWithin(Stats().fleeDistance); }
    bool IsTargetInSight();  // near enough to attack, and nothing between them
    // Of his eyes and his shots, above the floor. What stops the hero's shots stops his as well.
    static constexpr float HeightOfFire = 0.8f;
    void StartChasing();  // from now on he notices the hero anywhere
    float AttackDistance() const;

    void MoveToPoint(Vector3 point);
    void ApproachTarget();  // as near as his kind likes, and on while something stands between them
    void StopMoving();
    void SetSpeed(float metresPerSecond);
    float Speed() const;  // at which he moves at this moment
    // Moves his legs. Those who walk do so at a part of the full animation.
    void AnimateMovement(float multiplier = 1);
    void TurnToTarget(float part = 1);  // that part of the way
    void TurnSlowlyToTarget(float turnsPerSecond);

    // ---- attacks, hits, death and what he leaves behind: EnemyDamage.cpp ----

    // Begins one. What it does happens at the moments that its animation tells.
    void BeginAttack();
    bool IsAttacking() const { return isAttacking; }  // or resting after one
    virtual void OnAnimatorCallback(EnemyCallbackType /*moment*/) {}
    int GetCurrentDamage() const;  // of one hit on the hero, drawn anew each time
    Engine::Animator* Animator() const { return animator.Get(); }

    // One hit. The whole number, when there is one, is what he loses and shows.
    virtual void TakeDamage(float damage, Vector3 projectilePosition, Vector3 projectileDirection,
                            bool displayAsMiss = false, bool criticalHit = false,
                            std::optional<std::int64_t> damageRoundedWhole = {});
    bool HasTakenDamage() const { return hasTakenDamage; }
    void ResetDrop() { dropData.clear(); }
    void AddDrop(const DropData& drop) { dropData.push_back(drop); }

    // For templates and animations: thrown from that point without being beaten, and how much of his skin is covered.
    void EnableRagdoll(float force, Vector3 point);
    void SetMaskPercent(float percent);

    Event<> OnTakenDamage;
    static inline Event<BaseEnemyBehavior*> OnDiedEvent;

    void OnCreated() override;
    void OnPhysicsStep() override;

protected:
    virtual void Attack() {}
    void EndAttack();  // he rests before the next one
    // Whether he fights only from where the hero's gun reaches him. Whoever has been hit does.
    virtual bool ComesIntoReach() const { return hasTakenDamage; }
    bool IsTargetWithin(float range) const;
    virtual void OnDeath();

    // The parts of a death, for those who die in their own way.
    void BecomeHarmless();
    void FallDown();                  // thrown by the last hit
    void VanishAfter(float seconds);  // in a white cloud
    void ShowCloud() const;
    void DropResources();
    void TellDeath();

    EnemyTier tier = EnemyTier::Regular;
    bool isDead = true;
    bool isAttacking = false;
    std::map<int, int> enemyAttributeTermMap;
    EnemyData enemyData;
    Ref<Engine::Animator> animator;
    Ref<NavigationAgent> agent;
    Ref<Collider> hitCollider;  // what bullets can hit, on the layer "Enemy"
    Ref<HealthbarBehaviour> healthbar;
    Ref<IStateMachine> stateMachine;

private:
    void RefreshStats();
    int Level() const;

    void ShowHit(double damage, bool isCritical);
    FloatingTextBaseBehavior* SpawnHitText(const std::string& text, const Color& color, bool isCritical) const;
    void KnockBack();
    void Flash();
    void Flinch();

    EliteCase eliteCase;
    DuoFloat attackPause;  // seconds
    float deathExplosionForce = 7000, deathExplosionRadius = 100;

    std::vector<Vector3> patrollingPoints;
    std::vector<DropData> dropData;
    int cachedEnemySmallType = 0;
    float currentHealth = 0, maxHealth = 0;
    float visionRange = 0;
    float nextSightCheckTime = 0;
    bool wasInSight = false;

    Ref<SkinnedMeshRenderer> skin;
    RagdollBehavior ragdoll;
    bool hasTakenDamage = false;
    float hitOffsetMult = 1;  // how far the next hit pushes him
    Vector3 lastProjectilePosition;
    // On the clock of the game, the others on the real one.
    float nextHitAnimationTime = 0;
    float lastTextTime = 0, lastDamagedTime = 0, lastFlashTime = 0;
    struct ShownHit {
        Ref<FloatingTextBaseBehavior> text;
        double damage = 0;
        bool isCritical = false;
    } shownHit;
    BOOST_DESCRIBE_CLASS(BaseEnemyBehavior, (Component), (), (tier),
                         (eliteCase, attackPause, deathExplosionForce, deathExplosionRadius))
};

}

/*
 * Prepares an enemy in stages. OnCreated finds his components and keeps the agent off,
 * SetEnemyData gives him his kind and tier, and Init works out his health, marks him alive and
 * starts the state machine. SetEnemyData has to come before Init, because RefreshStats reads both
 * the data and the tier. The agent goes on in OnNavMeshUpdated, and for a living enemy only.
 */
#include "game/world/enemies/BaseEnemyBehavior.h"

#include "engine/animation/Animator.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/physics/Collider.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/scene/Layers.h"
#include "game/rules/campaign/DynamicDifficultyService.h"
#include "game/rules/tables/AttributeIndexId.h"
#include "game/services/GameMVCContext.h"
#include "game/world/AbstractStateMachine.h"
#include "game/world/enemies/EnemyConfigTable.h"
#include "game/world/enemies/WeaponRigBehavior.h"
#include "game/world/level/LevelController.h"
#include "game/world/level/NavMeshController.h"
#include "game/world/signs/HealthbarBehaviour.h"

namespace Tolvane {

using namespace Engine;

void BaseEnemyBehavior::OnCreated() {
    animator = GetComponentInChildren<Engine::Animator>();
    agent = GetComponent<NavigationAgent>();
    skin = GetComponentInChildren<SkinnedMeshRenderer>();
    healthbar = GetComponentInChildren<HealthbarBehaviour>();
    stateMachine = GetComponent<IStateMachine>();
    for (Collider* collider : GetComponentsInChildren<Collider>())
        if (collider->Object().Layer() == Layers::Number("Enemy")) hitCollider = collider;
    ragdoll.Init(Object());
    for (WeaponRigBehavior* weapon : GetComponentsInChildren<WeaponRigBehavior>()) weapon->Init(*this);
    if (agent) agent->SetEnabled(false);
}

void BaseEnemyBehavior::SetEnemyData(const EnemyData& newData, bool isElite) {
    enemyData = newData;
    visionRange = Stats().visionRange;
    // A boss keeps the tier of his template unless isElite is set. Anyone else is put back to
    // regular, whatever he was before.
    if (isElite) {
        tier = EnemyTier::Elite;
        eliteCase.SetElite();
    } else if (tier != EnemyTier::Boss) {
        tier = EnemyTier::Regular;
        eliteCase.SetRegular();
    }
}

void BaseEnemyBehavior::Init() {
    // Comes first, since the current health is filled from the maxHealth worked out here.
    RefreshStats();
    currentHealth = maxHealth;
    if (healthbar) healthbar->Init(*this, healthbar->HealthbarOffset(), Level(), tier == EnemyTier::Elite);
    isDead = false;
    // isDead must be false by now: if the mesh is ready and the call comes at once,
    // OnNavMeshUpdated would turn a dead one away and his agent would stay off.
    NavMeshController::InvokeOrSubscribe(this);
    if (stateMachine) stateMachine->StartMachine();
}

void BaseEnemyBehavior::OnNavMeshUpdated() {
    if (!agent || isDead) return;
    agent->SetEnabled(true);
    agent->SetSpeed(Stats().moveSpeed);
    agent->SetAngularSpeed(Stats().angularSpeed);
}

bool BaseEnemyBehavior::IsVisible() const { return skin && skin->IsVisible(); }

// ---- his numbers ----

int BaseEnemyBehavior::Level() const {
    const LevelData* level = LevelController::CurrentLevelData();
    // Without level data the count starts from level 1, before the difficulty service has its say.
    return DynamicDifficultyService::GetFinalEnemyLevel(level ? level->EnemiesLevel() : 1);
}

void BaseEnemyBehavior::RefreshStats() {
    // With no session, or a health or damage of 0 or less in it, the stats stay as they are.
    const auto& session = GameMVCContext::EnemySession;
    if (session && session->CurrentCharacterHealth > 0 && session->CurrentWeaponDamageMid > 0)
        enemyData.Stats()->SetCurrentCreatureStats(Numbers::ToInteger(session->CurrentCharacterHealth),
                                                   Numbers::ToInteger(session->CurrentWeaponDamageMid),
                                                   BalanceController::CurrentDifficulty(), session->CurrentWeaponId);
    int level = Level();
    // Emptied so that a damage entry of an earlier row can't outlive a change to an enemy without
    // one.
    enemyAttributeTermMap.clear();
    const EnemyConfigTableRow* row = EnemyConfigTable::For(enemyData);
    cachedEnemySmallType = row ? row->SmallType : 0;
    // Without a row the health grows by healthAdd for each level above the first: 100 with 20
    // added gives 140 at level 3.
    if (row) {
        enemyAttributeTermMap[AttributeIndexId::hp] = row->HpAt(level);
        enemyAttributeTermMap[AttributeIndexId::Damage] = row->DamageAt(level);
    } else
        enemyAttributeTermMap[AttributeIndexId::hp] =
            Numbers::ToInteger(Stats().Hp() + Stats().healthAdd * static_cast<float>(std::max(level - 1, 0)));
    // The elite factor goes into maxHealth alone; the map keeps the plain number. 140 with a
    // factor of 1.5 gives 210.
    maxHealth = static_cast<float>(enemyAttributeTermMap[AttributeIndexId::hp]) *
                (tier == EnemyTier::Elite ? Stats().eliteHealthMult : 1);
}

}

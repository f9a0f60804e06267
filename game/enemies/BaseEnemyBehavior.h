#pragma once

#include <map>
#include <optional>
#include <vector>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "game/enemies/EnemyStats.h"
#include "game/enemies/EnemyTier.h"
#include "game/level/loot/DropData.h"

namespace Tolvane {

class EnemyData;

// An enemy, as far as the hero and the room know him.
class BaseEnemyBehavior : public Engine::Component {
public:
    bool IsDead() const { return isDead; }
    EnemyTier Tier() const { return tier; }
    float TargetRingSize() const { return 1; }
    bool HasTakenDamage() const { return false; }
    const EnemyStats& Stats() const { return stats; }
    const std::map<int, int>& EnemyAttributeTermMap() const { return enemyAttributeTermMap; }  // by attribute id
    int CachedEnemySmallType() const { return 0; }  // what he fights with: the small type of such a weapon

    // One hit. The whole number, when there is one, is what he loses and shows.
    virtual void TakeDamage(float /*damage*/, Engine::Vector3 /*projectilePosition*/, Engine::Vector3 /*projectileDirection*/,
                            bool /*displayAsMiss*/ = false, bool /*criticalHit*/ = false,
                            std::optional<std::int64_t> /*damageRoundedWhole*/ = {}) {}

    // The room places him, and wakes him when the fight begins.
    void SetEnemyData(EnemyData* /*newEnemyData*/, bool /*isElite*/) {}
    void SetPatrollingPoints(std::vector<Engine::Vector3> points) { patrollingPoints = std::move(points); }
    virtual void Init() {}
    virtual void Unload() {}
    void StartChasing() {}
    // What he leaves behind.
    void ResetDrop() { dropData.clear(); }
    void AddDrop(const DropData& drop) { dropData.push_back(drop); }

    Engine::Event<> OnTakenDamage;

    static inline Engine::Event<BaseEnemyBehavior*> OnDiedEvent;

protected:
    bool isDead = false;
    EnemyTier tier = EnemyTier::Regular;
    EnemyStats stats;
    std::map<int, int> enemyAttributeTermMap;
    std::vector<Engine::Vector3> patrollingPoints;
    std::vector<DropData> dropData;
    BOOST_DESCRIBE_CLASS(BaseEnemyBehavior, (Engine::Component), (), (tier), ())
};

}

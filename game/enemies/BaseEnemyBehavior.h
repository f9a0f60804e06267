#pragma once

#include <vector>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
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
    std::vector<Engine::Vector3> patrollingPoints;
    std::vector<DropData> dropData;
    BOOST_DESCRIBE_CLASS(BaseEnemyBehavior, (Engine::Component), (), (tier), ())
};

}

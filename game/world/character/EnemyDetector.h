#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/world/character/IEnemyDetector.h"

namespace Engine {
class Collider;
class SphereCollider;
}

namespace Tolvane {

using namespace Engine;

// Knows the enemies within range of the hero's gun and chooses his target: the nearest one he can hit. He keeps
// one that he can hit until another one is clearly nearer.
class EnemyDetector : public Component {
public:
    void Init(IEnemyDetector* listener);

    void SetRadius(float radius);
    float DetectorRadius() const;
    float WorldRadius() const;
    void SetPlayerMoving(bool moving) { isPlayerMoving = moving; }

    const std::vector<Ref<BaseEnemyBehavior>>& DetectedEnemies() const { return detectedEnemies; }
    BaseEnemyBehavior* ClosestEnemy() const { return closestEnemy.Get(); }

    // Offers an enemy whatever the contacts say. Bosses are known from afar, others only within range.
    void TryAddClosestEnemy(BaseEnemyBehavior* enemy);
    // Looks around anew, and tells its choice even when it stays the same.
    void ForceRescan();
    void UpdateClosestEnemy();
    void ClearZombiesList();
    // Forgets everything and tells nobody.
    void Reload();

    void OnFrame() override;
    void OnTriggerEntered(Collider& other) override;
    void OnTriggerLeft(Collider& other) override;

private:
    bool Add(BaseEnemyBehavior* enemy);  // false when there is nothing to add
    void RemoveEnemy(BaseEnemyBehavior* enemy);
    BaseEnemyBehavior* ChooseEnemy() const;
    float SquaredDistanceTo(const BaseEnemyBehavior& enemy) const;
    void Tell(BaseEnemyBehavior* enemy);

    float checkDelay = 0.25f, movingCheckDelay = 0.15f;  // seconds between two choices, standing and walking

    Ref<SphereCollider> detectorCollider;
    Ref<IEnemyDetector> listener;
    std::vector<Ref<BaseEnemyBehavior>> detectedEnemies;  // in the order they came
    Ref<BaseEnemyBehavior> closestEnemy;
    float nextClosestCheckTime = 0;
    bool isPlayerMoving = false;
    BOOST_DESCRIBE_CLASS(EnemyDetector, (Component), (), (), (checkDelay, movingCheckDelay))
};

}

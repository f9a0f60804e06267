#pragma once

#include <string_view>
#include <vector>

#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/render/TrailRenderer.h"
#include "engine/scene/Component.h"
#include "game/world/weapons/CombatDamageFormula.h"

namespace Tolvane {

using namespace Engine;

class BaseEnemyBehavior;

// A shot of the hero. Its gun takes it from a pool, places and aims it, and sends it off with Init. It flies straight
// ahead, hurts the first enemy it meets and switches itself off, which gives it back.
class PlayerBulletBehavior : public Component {
public:
    // It ends at a wall, at an enemy it misses, and after autoDisableTime without a hit; 0 means never. A hit ends it
    // with newAutoDisableOnHit, else when its kind says so. It may have hit something when the call returns.
    virtual void Init(const DamageSample& newSample, float newSpeed, BaseEnemyBehavior* target, float autoDisableTime,
                      bool newAutoDisableOnHit);

    void OnCreated() override;
    void OnPhysicsStep() override;
    void OnTriggerEntered(Collider& other) override;

protected:
    virtual void Fly();
    virtual void OnEnemyHitted(BaseEnemyBehavior* enemy) = 0;
    virtual void OnObstacleHitted();
    virtual bool PassesThrough(const BaseEnemyBehavior&) const { return false; }

    void Meet(Collider& other, Vector3 point);
    void PlayEffect(std::string_view name) const;
    void ClearTrails();
    void Disable();

    DamageSample sample;
    float speed = 0;
    Ref<BaseEnemyBehavior> currentTarget;

private:
    void HitEnemy(BaseEnemyBehavior& enemy, Vector3 point);
    void MeetWhatItStartsIn();
    std::optional<RayHit> FindHit(Vector3 position, Vector3 forward, float length) const;

    bool autoDisableOnHit = true;
    float timeLeft = 0;  // 0: no end
    Ref<RigidBody> body;
    Ref<Collider> collider;
    std::vector<Ref<TrailRenderer>> trails;
    BOOST_DESCRIBE_CLASS(PlayerBulletBehavior, (Component), (), (), ())
};

}

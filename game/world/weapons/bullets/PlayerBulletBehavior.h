#pragma once

#include <string_view>
#include <vector>

#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/render/TrailRenderer.h"
#include "engine/scene/Component.h"
#include "game/world/weapons/CombatDamageFormula.h"

namespace Tolvane {

class BaseEnemyBehavior;

// A shot of the hero. Its gun takes it from a pool, places and aims it, and sends it off with Init. It flies straight
// ahead, hurts the first enemy it meets and switches itself off, which gives it back.
class PlayerBulletBehavior : public Engine::Component {
public:
    // It ends after that time; 0 means never. It may have hit something when the call returns.
    virtual void Init(const DamageSample& newSample, float newSpeed, BaseEnemyBehavior* target, float autoDisableTime,
                      bool newAutoDisableOnHit);

    void OnCreated() override;
    void OnPhysicsStep() override;
    void OnTriggerEntered(Engine::Collider& other) override;

protected:
    virtual void Fly();
    virtual void OnEnemyHitted(BaseEnemyBehavior* enemy) = 0;
    virtual void OnObstacleHitted();
    virtual bool PassesThrough(const BaseEnemyBehavior&) const { return false; }

    void Meet(Engine::Collider& other, Engine::Vector3 point);
    void PlayEffect(std::string_view name) const;
    void ClearTrails();
    void Disable();

    DamageSample sample;
    float speed = 0;
    Engine::Ref<BaseEnemyBehavior> currentTarget;

private:
    void HitEnemy(BaseEnemyBehavior& enemy, Engine::Vector3 point);
    void MeetWhatItStartsIn();
    std::optional<Engine::RayHit> FindHit(Engine::Vector3 position, Engine::Vector3 forward, float length) const;

    bool autoDisableOnHit = true;
    float timeLeft = 0;  // 0: no end
    Engine::Ref<Engine::RigidBody> body;
    Engine::Ref<Engine::Collider> collider;
    std::vector<Engine::Ref<Engine::TrailRenderer>> trails;
    BOOST_DESCRIBE_CLASS(PlayerBulletBehavior, (Engine::Component), (), (), ())
};

}

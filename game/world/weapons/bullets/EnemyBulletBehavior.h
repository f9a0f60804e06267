#pragma once

#include <string_view>

#include "engine/scene/Component.h"

namespace Tolvane {

using namespace Engine;

// A shot at the hero. It flies straight ahead until it meets him or a wall, or has come far enough.
class EnemyBulletBehavior : public Component {
public:
    static constexpr float Endless = -1;

    // Whoever fires it has placed and aimed it.
    void Init(float newDamage, float newSpeed, float newSelfDestroyDistance);
    void SelfDestroy();

    void OnPhysicsStep() override;
    void OnTriggerEntered(Collider& other) override;

protected:
    // True when it was the hero and he felt it. It ends at him either way.
    bool HurtHero(const Collider& other);
    void PlayEffect(std::string_view name) const;

    float damage = 0, speed = 0;

private:
    float selfDestroyDistance = Endless;
    float distanceTraveled = 0;
    BOOST_DESCRIBE_CLASS(EnemyBulletBehavior, (Component), (), (), ())
};

}

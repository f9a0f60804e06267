#pragma once

#include <vector>

#include "engine/render/LineRenderer.h"
#include "game/world/enemies/kinds/ShootingEnemy.h"

namespace Tolvane {

// The herons with their long guns. A line of light shows where the shot will go; it may bounce off walls.
class SniperEnemyBehavior : public ShootingEnemy {
public:
    void OnAnimatorCallback(EnemyCallbackType moment) override;

    float YellowAimingDuration() const { return yellowAimingDuration; }
    float RedAimingDuration() const { return redAimingDuration; }
    bool IsRedStatic() const { return isRedStatic; }  // once it is red he doesn't follow the hero any more
    void AimLaser(bool isRed);
    void DisableLaser();

protected:
    virtual void Fire();

    Engine::Ref<Engine::SceneObject> weaponExit;
    std::vector<Engine::Vector3> laserPath;  // what it meets, in order

private:
    void FindLaserPath();

    Engine::Ref<Engine::LineRenderer> laserRenderer;
    Engine::Color alertColor = Engine::Color::Hex("#FF8A1FD0"), redColor = Engine::Color::Hex("#FF3355");
    float yellowAimingDuration = 0.9f, redAimingDuration = 0.7f;
    bool isRedStatic = true;
    int laserSegments = 1;
    BOOST_DESCRIBE_CLASS(SniperEnemyBehavior, (ShootingEnemy), (), (weaponExit),
                         (laserRenderer, alertColor, redColor, yellowAimingDuration, redAimingDuration, isRedStatic,
                          laserSegments))
};

}

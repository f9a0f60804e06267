#pragma once

#include <vector>

#include "engine/render/LineRenderer.h"
#include "game/world/enemies/kinds/ShootingEnemy.h"

namespace Tolvane {

using namespace Engine;

// The herons with their long guns. A line of light shows where the shot will go; it may bounce off walls.
class SniperEnemyBehavior : public ShootingEnemy {
public:
    void OnAnimatorCallback(EnemyCallbackType moment) override;

    float AimingDuration() const { return yellowAimingDuration + redAimingDuration; }
    bool IsRed(float secondsLeft) const { return secondsLeft <= redAimingDuration; }
    bool IsRedStatic() const { return isRedStatic; }  // once it is red he doesn't follow the hero any more
    void AimLaser(float secondsLeft);                 // until he shoots
    void DisableLaser();
    bool IsLaserShown() const;

protected:
    virtual void Fire();
    // He outranges most guns, and shows it before he shoots.
    bool ComesIntoReach() const override { return HasTakenDamage(); }

    Ref<SceneObject> weaponExit;
    std::vector<Vector3> laserPath;  // what it meets, in order

private:
    void FindLaserPath();
    void ShowLaserPath();

    Ref<LineRenderer> laserRenderer;
    Color alertColor = Color::Hex("#FF8A1FD0"), redColor = Color::Hex("#FF3355"), flashColor = Color::White;
    float yellowAimingDuration = 0.9f, redAimingDuration = 0.7f;
    bool isRedStatic = true;
    int laserSegments = 1;
    BOOST_DESCRIBE_CLASS(SniperEnemyBehavior, (ShootingEnemy), (), (weaponExit),
                         (laserRenderer, alertColor, redColor, flashColor, yellowAimingDuration, redAimingDuration,
                          isRedStatic, laserSegments))
};

}

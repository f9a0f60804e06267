/*
 * Declares the body that expresses walking as animator parameters; Reload, Disable and Activate
 * share one reset, which clears the direction.
 */
#pragma once

#include "game/world/character/BaseCharacterGraphics.h"

namespace Tolvane {

using namespace Engine;

// The playable characters' body: runs where the player steers, sideways and backwards while it faces a target.
class CharacterGraphics : public BaseCharacterGraphics {
public:
    void ApplyIdleState() override;
    void OnMovingStarted() override;
    void OnMovingStoped() override;
    void OnMoving(float speedPercent, Vector3 direction, bool targetFound) override;
    void CustomFixedUpdate() override {}
    void Unload() override {}
    void Reload() override { StopMovementAnimation(); }
    void Disable() override { StopMovementAnimation(); }
    void Activate() override { StopMovementAnimation(); }

private:
    void StopMovementAnimation();
    void SetMovement(float speed, float x, float y);
    void RunTowards(float speed, Vector2 direction);

    // Set by the first RunTowards and cleared by OnMovingStoped; it tells a fresh start from a
    // change of direction. StopMovementAnimation leaves it alone.
    bool isRunning = false;
    BOOST_DESCRIBE_CLASS(CharacterGraphics, (BaseCharacterGraphics), (), (), ())
};

}

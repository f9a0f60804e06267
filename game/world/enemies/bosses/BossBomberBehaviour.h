#pragma once

#include "game/services/Duo.h"
#include "game/world/enemies/BaseEnemyBehavior.h"

namespace Tolvane {

using namespace Engine;

// Captain Thump. He drops in when the hero comes near, kicks whoever is close, and throws bombs at whoever is
// not. His state machine calls what he does.
class BossBomberBehaviour : public BaseEnemyBehavior {
public:
    void Init() override;
    bool HasAppeared() const override;
    bool IsBeaten() const override { return isDead && hasLanded; }
    void OnAnimatorCallback(EnemyCallbackType moment) override;
    void OnPhysicsStep() override;

    float DistanceToHero() const;  // on the floor
    float KickDistance() const;    // from where he hits
    float AttackDistanceMin() const { return attackDistanceMin; }
    float AttackDistanceMax() const { return attackDistanceMax; }

    void Enter();
    bool HasEntered() const { return hasEntered; }
    void Idle();
    void ChasePlayer();
    void PerformKick();
    void PerformHit();  // a volley of bombs, then he runs after the hero
    bool IsReadyForMore() const;

protected:
    void OnDeath() override;

private:
    void Land();
    void Kick();
    void ThrowBomb();
    static float Mercy();  // share of the damage that he does
    void Stand();
    static void ShowStep(const SceneObject& foot);
    static void ShakeCamera(float duration);

    Ref<SceneObject> bulletTemplate;
    Ref<SceneObject> weaponTransform;  // the bomb in his hand
    Ref<SceneObject> leftFoot, rightFoot;
    int shotsPerAttempt = 3;
    float bombScatter = 6;  // of all but the first, from the hero, along x and z
    DuoInt bombDamage{22, 28};
    float kickDistance = 3.3f, attackDistanceMin = 3.2f, attackDistanceMax = 14;
    float kickCooldown = 2.6f, volleyCooldown = 4.6f;  // seconds until he does something else

    bool hasLanded = false, hasEntered = false, isChasing = false;
    float busyUntil = 0;
    int shotsAmount = 0;  // left in the volley
    Vector3 bombPoint;
    BOOST_DESCRIBE_CLASS(BossBomberBehaviour, (BaseEnemyBehavior), (), (),
                         (bulletTemplate, weaponTransform, leftFoot, rightFoot, shotsPerAttempt, bombScatter,
                          bombDamage, kickDistance, attackDistanceMin, attackDistanceMax, kickCooldown, volleyCooldown))
};

}

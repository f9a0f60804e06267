#pragma once

#include "engine/render/ParticleSystem.h"
#include "game/world/weapons/PoseAdjustableGunBehavior.h"
#include "game/world/weapons/bullets/PlayerBulletBehavior.h"

namespace Tolvane {

using namespace Engine;

class BaseEnemyBehavior;

// A gun that shoots at the hero's target by itself, whenever he lets it and nothing is in the way. The kinds say how
// well they have to aim and what a shot is.
class ShootingGunBehavior : public PoseAdjustableGunBehavior {
public:
    void Init(CharacterBehaviour* character, WeaponData* newWeapon) override;
    void RecalculateDamage() override;
    void PushShootCooldownForRoomTransition(float seconds) override;
    void GunUpdate() override;
    void Reload() override { ReturnBullets(); }
    void OnGunUnloaded() override {}  // shots in the air fly on
    // Those of all weapons: one that he has put away may have something in the air.
    static void ReturnBullets();

    bool CanHit(const BaseEnemyBehavior& enemy) const override;

    static constexpr int CallOrder = 10;  // after the kick has bent the hero's body
    void OnCreated() override;
    void OnAfterFrame() override;

protected:
    // From the muzzle to the target's body.
    struct Aim {
        BaseEnemyBehavior& target;
        Vector3 muzzle, way;
        float floorDistance;  // without height
    };
    Aim TakeAim() const;
    virtual float AimHeight() const { return 0.5f; }  // above the target's feet
    float AngleTo(const Aim& aim) const;              // seen from above

    virtual bool IsReadyToShoot();
    // By a player who hasn't let go yet in this stage, or who steers where it takes a still hand.
    virtual bool IsHeldBack() const;
    virtual bool IsTurnedTo(const Aim& aim) const;
    virtual bool HasLineOfFire(const Aim& aim) const;
    virtual float WidestAngle() const { return 40; }  // to the target, for those who are not close
    virtual int DrawBulletCount() const;
    void Shoot(const Aim& aim, int count);
    // Its bullets, its sound and what else belongs to it.
    virtual void Fire(const Aim& aim, int count) = 0;

    // A fresh bullet at that place, to be sent off at once. Empty when the stage has none of that kind.
    template <class T = PlayerBulletBehavior>
    T* TakeBullet(Vector3 position, Quaternion rotation) const {
        SceneObject* bullet = TakeBulletObject(position, rotation);
        return bullet ? bullet->GetComponent<T>() : nullptr;
    }
    SceneObject* TakeBulletObject(Vector3 position, Quaternion rotation) const;
    // The usual one: straight ahead, gone at its first hit.
    void SendBullet(const Aim& aim, Vector3 position, Quaternion rotation) const {
        SendBullet(aim, position, rotation, bulletSpeed.Random());
    }
    void SendBullet(const Aim& aim, Vector3 position, Quaternion rotation, float speed) const;
    static Quaternion Turned(Quaternion rotation, float yaw);
    static void ShakeCamera(float fadeTime = 0.04f, float duration = 0.3f, float gain = 0.8f);

    static constexpr float Close = 4;  // metres at which no aiming is needed

    Ref<ParticleSystem> shootParticleSystem;
    float bulletDisableTime = 1.4f;
    float firstShotDelay = 0.3f;

    // As the stage and the hero's gear have it.
    float attackDelay = 0.45f;
    DuoFloat bulletSpeed = {22, 26};
    float bulletSpreadAngle = 1.5f;
    float nextShootTime = 0;  // since the scene began

private:
    Vector3 flashPlace;  // from the hero

    void ShowWhetherHeldBack() const;
    Vector3 FindMuzzle(Vector3 muzzle, Vector3 goal) const;
    Vector3 MuzzleBefore(Vector3 muzzle, Vector3 goal) const;
    bool IsWayFree(Vector3 muzzle, Vector3 goal) const;
    // With the gun in its usual place.
    Vector3 MuzzlePosition() const { return (shootPoint ? shootPoint->Position() : Object().Position()) - Aside(); }
    BOOST_DESCRIBE_CLASS(ShootingGunBehavior, (PoseAdjustableGunBehavior), (),
                         (shootParticleSystem, bulletDisableTime, firstShotDelay), ())
};

}

#pragma once

#include "game/world/weapons/BaseGunBehavior.h"

namespace Tolvane {

using namespace Engine;

// A gun that is carried low, swung while its owner runs, and raised at a target. Its model moves between three places
// that the template marks, and the hands go along.
//
// What a template doesn't name is found: "Idle Model Holder", "Move Model Holder", "Aim Model Holder", and the same
// with "Left Hand Holder" and "Right Hand Holder". Hands without a place of their own stay where they aim.
class PoseAdjustableGunBehavior : public BaseGunBehavior {
public:
    void Init(CharacterBehaviour* character, WeaponData* newWeapon) override;
    void PlaceGun(BaseCharacterGraphics* characterGraphics) override;
    void UpdateHandRig() override;

protected:
    // Where this kind hangs on a body.
    virtual SceneObject* GetWeaponHolderTransform(const BaseCharacterGraphics& graphics) const = 0;
    // Whether the gun should be up: there is a target and something to shoot with.
    virtual bool IsRaised() const;
    // How it gets there. Most guns go up and down evenly.
    virtual void UpdateAimBlend(bool isRaised);

    bool CanShoot() const { return !IsReloading() && CurrentAmmo() > 0; }
    void Kick() { recoilOffset = recoilDistance; }
    // So many metres to the right of its usual place, until it is lowered.
    void HoldAside(float metres) { wantedAside = metres; }
    Vector3 Aside() const;
    static float Approach(float blend, bool isOn, float duration);

    float aimBlend = 0;  // 0: carried, 1: at the target

private:
    struct Place {
        Vector3 position;
        Quaternion rotation;
    };
    void FindHolders();
    Place PlaceOf(const Ref<SceneObject>& modelHolder, const Place& otherwise) const;
    SceneObject* FindByName(const char* pose, const char* holder) const;
    Place Blend(const Place& idle, const Place& move, const Place& aim) const;
    void PlaceModel();
    void PlaceHand(SceneObject& hand, const Ref<SceneObject>& idle, const Ref<SceneObject>& move, SceneObject& aim,
                   Vector3 extraRotation);

    Ref<SceneObject> modelTransform;
    Ref<SceneObject> idleLeftHandHolder, idleRightHandHolder, moveLeftHandHolder, moveRightHandHolder;
    Ref<SceneObject> idleModelHolder, moveModelHolder, aimModelHolder;
    float aimTransitionDuration = 0.18f, locomotionTransitionDuration = 0.14f;
    float recoilDistance = 0.045f;    // metres that a shot kicks the gun back
    float recoilRecoverSpeed = 0.6f;  // metres a second

    Place authoredPlace;  // of the model, for poses without a holder
    float locomotionBlend = 0;
    float recoilOffset = 0;
    float aside = 0, wantedAside = 0;
    bool hasHolders = false;
    BOOST_DESCRIBE_CLASS(PoseAdjustableGunBehavior, (BaseGunBehavior), (), (),
                         (modelTransform, idleLeftHandHolder, idleRightHandHolder, moveLeftHandHolder,
                          moveRightHandHolder, idleModelHolder, moveModelHolder, aimModelHolder, aimTransitionDuration,
                          locomotionTransitionDuration, recoilDistance, recoilRecoverSpeed))
};

}

/*
 * The common ground of all guns: it keeps the weapon data and the animation settings that the hero
 * asks for, and leaves the work of the gun to its subclasses. Init stores the weapon, and the
 * getters for weapon and upgrade rest on it. The animation fields are described to the engine and
 * only read here.
 */
#pragma once

#include <vector>

#include "engine/animation/AnimationClip.h"
#include "engine/scene/Component.h"
#include "game/weapons/WeaponData.h"

namespace Tolvane {

class BaseCharacterGraphics;
class CharacterBehaviour;

// A gun in the hero's hands, as far as he deals with it.
//
// He mounts it: OnGunUnloaded on the old one, InitCharacter, PlaceGun, UpdateHandRig, Init, RecalculateDamage. From then on
// it gets GunUpdate in every physics step and UpdateHandRig in every frame.
class BaseGunBehavior : public Engine::Component {
public:
    struct MovementClipOverridePair {
        Engine::Ref<Engine::AnimationClip> sourceClipInAnimator, replacementClip;
        BOOST_DESCRIBE_CLASS(MovementClipOverridePair, (), (sourceClipInAnimator, replacementClip), (), ())
    };

    // An override must call this one or set the weapon itself, or WeaponDataRef and
    // GetCurrentUpgrade go on returning null.
    virtual void Init(CharacterBehaviour* /*character*/, WeaponData* newWeapon) { weapon = newWeapon; }
    virtual float RangeRadius() const { return 20; }
    virtual void OnLevelLoaded() {}
    virtual void PushShootCooldownForRoomTransition(float /*seconds*/) {}
    virtual void GunUpdate() {}
    virtual void UpdateHandRig() {}
    // This and the next three have no default, so a gun must define all four before it can be
    // created.
    virtual void Reload() = 0;
    virtual void OnGunUnloaded() = 0;
    virtual void PlaceGun(BaseCharacterGraphics* characterGraphics) = 0;
    virtual void RecalculateDamage() = 0;
    virtual void PlayBounceAnimation() {}

    // From here on nothing is virtual: a subclass that declares the same name only hides it, and a
    // call through a base pointer still lands here.
    void InitCharacter(BaseCharacterGraphics* /*characterGraphics*/) {}
    void PlayUpgradeParticle() {}
    void ResetAmmo() {}
    bool IsReloading() const { return false; }
    bool IsManualReload() const { return false; }
    WeaponData* WeaponDataRef() const { return weapon.Get(); }
    // Null before Init has given a weapon, and also when the weapon itself has no upgrade to
    // offer.
    const WeaponUpgrade* GetCurrentUpgrade() const { return weapon ? weapon->GetCurrentUpgrade() : nullptr; }

    Engine::AnimationClip* GetShootAnimationClip() const { return characterShootAnimation.Get(); }
    Engine::AnimationClip* GetShotIdleAnimationClip() const { return characterShotIdleAnimation.Get(); }
    // Returns a reference into the gun, so it must not be kept longer than the gun lives.
    const std::vector<MovementClipOverridePair>& GetMovementClipOverridePairs() const { return movementClipOverridePairs; }
    float GetUpperBodyShootRecoilAngle() const { return upperBodyShootRecoilAngle; }
    // The flag is on by default, but without a clip the answer is still false.
    bool ShouldPlayCharacterShootAnimation() const { return playCharacterShootAnimation && characterShootAnimation; }

protected:
    Engine::Ref<WeaponData> weapon;
    Engine::Ref<Engine::AnimationClip> characterShootAnimation, characterShotIdleAnimation;
    bool playCharacterShootAnimation = true;
    float upperBodyShootRecoilAngle = 0;
    std::vector<MovementClipOverridePair> movementClipOverridePairs;
    // The third list holds protected members. The weapon is not among them, as it comes from Init;
    // a new setting must be added here to be described.
    BOOST_DESCRIBE_CLASS(BaseGunBehavior, (Engine::Component), (),
                         (characterShootAnimation, characterShotIdleAnimation, playCharacterShootAnimation,
                          upperBodyShootRecoilAngle, movementClipOverridePairs), ())
};

}

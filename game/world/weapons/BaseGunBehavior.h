#pragma once

#include <vector>

#include "engine/animation/AnimationClip.h"
#include "engine/scene/Component.h"
#include "game/rules/weapons/WeaponData.h"
#include "game/world/weapons/CombatDamageFormula.h"
#include "game/world/weapons/GunHolder.h"

namespace Tolvane {

using namespace Engine;

class BaseCharacterGraphics;
class BaseEnemyBehavior;
class CharacterBehaviour;

// The gun in the hero's hands: its magazine, how it is held, and which animations he plays with it. The kinds of guns
// know how to shoot.
//
// He mounts it: OnGunUnloaded on the old one, InitCharacter, PlaceGun, UpdateHandRig, Init, RecalculateDamage. From
// then on it gets GunUpdate in every physics step and UpdateHandRig in every frame. A page that shows a gun does the
// same without a hero, and never calls GunUpdate.
class BaseGunBehavior : public Component {
public:
    struct MovementClipOverridePair {
        Ref<AnimationClip> sourceClipInAnimator, replacementClip;
        BOOST_DESCRIBE_CLASS(MovementClipOverridePair, (), (sourceClipInAnimator, replacementClip), (), ())
    };

    void InitCharacter(BaseCharacterGraphics* characterGraphics);
    virtual void PlaceGun(BaseCharacterGraphics* characterGraphics) = 0;
    // Both may be missing: a gun on show, a gun that belongs to no weapon.
    virtual void Init(CharacterBehaviour* character, WeaponData* newWeapon);
    virtual void RecalculateDamage() = 0;  // takes over what stage and gear have changed
    virtual void OnLevelLoaded() { RecalculateDamage(); }
    virtual void PushShootCooldownForRoomTransition(float /*seconds*/) {}
    virtual void GunUpdate();
    virtual void UpdateHandRig();
    virtual void Reload() = 0;  // calls its bullets back
    virtual void OnGunUnloaded() = 0;

    // Whether a shot would get to him, once the hero has turned to him.
    virtual bool CanHit(const BaseEnemyBehavior&) const { return true; }
    virtual float RangeRadius() const;
    virtual bool FiresInMotion() const { return true; }
    virtual bool UsePistolShotAndReloadAudio() const { return false; }
    DuoInt Damage() const { return damage; }
    WeaponData* WeaponDataRef() const { return weapon.Get(); }
    const WeaponUpgrade* GetCurrentUpgrade() const { return weapon ? weapon->GetCurrentUpgrade() : nullptr; }

    // ---- magazine ----

    int CurrentAmmo() const { return currentAmmo; }
    bool IsReloading() const { return isReloading; }
    bool IsManualReload() const { return isManualReload; }
    float ReloadEndTime() const { return reloadEndTime; }  // on the clock of the game
    void ResetAmmo();
    void SetCurrentAmmo(int amount);
    void ForceManualReload();  // the player asks for it
    void ForceReloadState(float endTime, bool manualReload);

    // ---- for the body ----

    bool IsForBothHands() const { return static_cast<bool>(activeHolderData.LeftHandHolder); }
    AnimationClip* GetShootAnimationClip() const { return characterShootAnimation.Get(); }
    AnimationClip* GetShotIdleAnimationClip() const { return characterShotIdleAnimation.Get(); }
    const std::vector<MovementClipOverridePair>& GetMovementClipOverridePairs() const {
        return movementClipOverridePairs;
    }
    float GetUpperBodyShootRecoilAngle() const { return upperBodyShootRecoilAngle; }
    bool ShouldPlayCharacterShootAnimation() const { return playCharacterShootAnimation && characterShootAnimation; }

    void PlayBounceAnimation();
    void PlayUpgradeParticle();

protected:
    CharacterBehaviour* Hero() const { return characterBehaviour.Get(); }
    BaseCharacterGraphics* ResolveGraphicsForRig() const;
    // True when the shot may fire: takes its bullets, and begins to reload after the last one.
    bool ConsumeAmmo(int count);
    float GetEffectiveFireRate(const WeaponUpgrade* upgrade) const;  // shots a second, with the hero's bonus
    DamageSample SamplePlayerOutgoingDamage() const;
    void HangOn(SceneObject* holder);  // exactly at its place

    Ref<SceneObject> shootPoint;  // the muzzle
    DuoInt damage;
    Ref<SceneObject> leftHandRigController, rightHandRigController;  // the hands follow these
    Vector3 leftHandExtraRotation, rightHandExtraRotation;
    GunHolder::HolderData activeHolderData;

private:
    int MagazineSize() const;  // 0: unlimited
    void FillMagazine();
    void StartReload();
    void EndReload();
    Routine Bounce(Vector3 scale);

    Ref<AnimationClip> characterShootAnimation, characterShotIdleAnimation;
    bool playCharacterShootAnimation = true;
    float upperBodyShootRecoilAngle = 0;
    std::vector<MovementClipOverridePair> movementClipOverridePairs;
    GunHolder gunHolder;
    Vector3 upgradeParticleOffset;
    float upgradeParticleSize = 1;

    Ref<CharacterBehaviour> characterBehaviour;
    Ref<WeaponData> weapon;
    Ref<BaseCharacterGraphics> boundCharacterGraphics;
    int currentAmmo = 0;
    bool isReloading = false, isManualReload = false;
    float reloadEndTime = 0;
    RoutineHandle bounce;
    BOOST_DESCRIBE_CLASS(BaseGunBehavior, (Component), (), (shootPoint),
                         (characterShootAnimation, characterShotIdleAnimation, playCharacterShootAnimation,
                          upperBodyShootRecoilAngle, movementClipOverridePairs, gunHolder, upgradeParticleOffset,
                          upgradeParticleSize))
};

}

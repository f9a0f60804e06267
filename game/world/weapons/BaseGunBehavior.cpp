/*
 * Runs the magazine and reload clock of the gun in hand, and moves the hero's hands along with it.
 * The weapon's current stage gives range, magazine size and reload time, with fallbacks for range
 * and magazine when there is no stage. ConsumeAmmo takes bullets and starts a reload on the last
 * one; GunUpdate later compares the game clock with reloadEndTime and fills up. After Init the
 * reload flags change only in ForceReloadState and EndReload, and both pass the new state to
 * WeaponsController. InitCharacter has to come before UpdateHandRig, which reads the hand targets
 * and holders stored there.
 */
#include "game/world/weapons/BaseGunBehavior.h"

#include "engine/core/Motion.h"
#include "engine/core/Time.h"
#include "game/rules/characters/CharactersController.h"
#include "game/rules/tables/AttributeIndexId.h"
#include "game/services/AudioController.h"
#include "game/services/ParticlesController.h"
#include "game/world/character/BaseCharacterGraphics.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/weapons/WeaponsController.h"

namespace Tolvane {

using namespace Engine;

namespace {

constexpr int UnlimitedAmmo = WeaponsController::UnlimitedAmmo;

}

void BaseGunBehavior::Init(CharacterBehaviour* character, WeaponData* newWeapon) {
    characterBehaviour = character;
    weapon = newWeapon;
    // The weapon must be set by now, because the magazine size is read from its current stage.
    FillMagazine();
    isReloading = isManualReload = false;
}

float BaseGunBehavior::RangeRadius() const {
    const WeaponUpgrade* stage = GetCurrentUpgrade();
    return stage ? stage->RangeRadius() : 20;
}

// ---- magazine ----

int BaseGunBehavior::MagazineSize() const {
    const WeaponUpgrade* stage = GetCurrentUpgrade();
    // No stage and a negative maximum both count as 0, so such a gun never runs empty.
    return stage ? std::max(stage->MaxAmmo(), 0) : 0;
}

void BaseGunBehavior::FillMagazine() { currentAmmo = MagazineSize() > 0 ? MagazineSize() : UnlimitedAmmo; }

void BaseGunBehavior::ResetAmmo() {
    FillMagazine();
    reloadEndTime = 0;
    EndReload();
}

void BaseGunBehavior::SetCurrentAmmo(int amount) {
    // With a magazine of 30, an amount of 45 becomes 30 and -5 becomes 0. Reaching 0 this way
    // starts no reload; only ConsumeAmmo does that.
    if (MagazineSize() > 0) currentAmmo = std::clamp(amount, 0, MagazineSize());
    else currentAmmo = amount > 0 ? amount : UnlimitedAmmo;
}

bool BaseGunBehavior::ConsumeAmmo(int count) {
    if (MagazineSize() == 0) return true;
    // A shot that needs more than is left takes nothing: with 2 bullets, a count of 3 leaves 2. A
    // manual reload blocks shots too, although bullets may remain.
    if (isReloading || currentAmmo < count) return false;
    currentAmmo -= count;
    if (count > 0 && currentAmmo <= 0) StartReload();
    return true;
}

void BaseGunBehavior::StartReload() {
    // ConsumeAmmo gets here only with a magazine above 0, so there is a stage to ask for the
    // cooldown. The state is set before the events, so listeners already find the gun reloading.
    ForceReloadState(Time::Now() + GetCurrentUpgrade()->ReloadCooldown(), false);
    WeaponsController::MagazineEmptied.Raise();
    WeaponsController::AmmoChanged.Raise();
}

void BaseGunBehavior::ForceManualReload() {
    if (isReloading || currentAmmo >= MagazineSize()) return;
    // Bullets left over stay counted during the wait. The manual flag is what keeps GunUpdate from
    // ending this reload at once because of them.
    ForceReloadState(Time::Now() + GetCurrentUpgrade()->ReloadCooldown(), true);
    const MD_AudioClips& clips = AudioController::AudioClips();
    AudioController::PlaySound(UsePistolShotAndReloadAudio() ? clips.pistolReload : clips.otherGunReload);
    WeaponsController::AmmoChanged.Raise();
}

void BaseGunBehavior::ForceReloadState(float endTime, bool manualReload) {
    isReloading = true;
    isManualReload = manualReload;
    // This is a moment on the game clock, not a duration, and it must be stored before the state
    // is passed on below.
    reloadEndTime = endTime;
    WeaponsController::SyncRuntimeGunState(this);
}

void BaseGunBehavior::GunUpdate() {
    if (!isReloading) return;
    // Taken in hand again with bullets left: there is nothing to wait for.
    if (currentAmmo > 0 && !isManualReload) {
        reloadEndTime = 0;
        return EndReload();
    }
    if (Time::Now() < reloadEndTime || MagazineSize() == 0) return;
    // What was fired last is still on its way.
    FillMagazine();
    EndReload();
    WeaponsController::AmmoChanged.Raise();
}

void BaseGunBehavior::EndReload() {
    isReloading = isManualReload = false;
    WeaponsController::SyncRuntimeGunState(this);
}

// ---- shots ----

float BaseGunBehavior::GetEffectiveFireRate(const WeaponUpgrade* upgrade) const {
    float rate = upgrade ? upgrade->FireRate() : 2;
    if (!characterBehaviour || !weapon) return rate;
    int bonus = characterBehaviour->GetMergedCombatAttribute(AttributeIndexId::FireRate_Ratio, weapon.Get());
    // The bonus is in basis points: 2 shots a second with a bonus of 2500 become 2 * 1.25 = 2.5.
    return rate * (1 + static_cast<float>(bonus) / 10000);
}

DamageSample BaseGunBehavior::SamplePlayerOutgoingDamage() const {
    return CombatDamageFormula::SamplePlayerOutgoingDamage(characterBehaviour.Get(), weapon.Get(), GetCurrentUpgrade());
}

// ---- hands ----

void BaseGunBehavior::InitCharacter(BaseCharacterGraphics* characterGraphics) {
    boundCharacterGraphics = characterGraphics;
    // Without graphics the hand targets and holders from an earlier call stay as they were.
    if (!characterGraphics) return;
    leftHandRigController = characterGraphics->GetLeftHandRigTarget();
    rightHandRigController = characterGraphics->GetRightHandRigTarget();
    leftHandExtraRotation = characterGraphics->LeftHandExtraRotation();
    rightHandExtraRotation = characterGraphics->RightHandExtraRotation();
    activeHolderData = gunHolder.GetHolderData(CharactersController::SelectedCharacter());
}

BaseCharacterGraphics* BaseGunBehavior::ResolveGraphicsForRig() const {
    // The hero's own graphics win; the bound ones serve a gun that is shown without a hero.
    return characterBehaviour && characterBehaviour->Graphics() ? characterBehaviour->Graphics()
                                                                : boundCharacterGraphics.Get();
}

void BaseGunBehavior::HangOn(SceneObject* holder) {
    if (!holder) return;
    // The parent comes first, since the local values below are meant relative to the new holder.
    Object().SetParentKeepingLocal(holder);
    Object().SetLocalPosition(Vector3::Zero);
    Object().SetLocalRotation(Quaternion::Identity);
    Object().SetLocalScale(1);
}

void BaseGunBehavior::UpdateHandRig() {
    const auto& [left, right] = activeHolderData;
    // A gun without a left holder stops here, so a kind for one hand needs its own way to place
    // the right hand.
    if (!left || !right || !leftHandRigController || !rightHandRigController) return;
    leftHandRigController->SetPositionAndRotation(left->Position(),
                                                  Quaternion::Euler(left->EulerAngles() + leftHandExtraRotation));
    rightHandRigController->SetPositionAndRotation(right->Position(),
                                                   Quaternion::Euler(right->EulerAngles() + rightHandExtraRotation));
    if (BaseCharacterGraphics* graphics = ResolveGraphicsForRig()) {
        graphics->SetHandIKState(true, true);
        graphics->EnableMainRig();
    }
}

// ---- a new gun shows itself ----

void BaseGunBehavior::PlayBounceAnimation() {
    bounce.Stop();
    bounce = StartRoutine(Bounce(Object().LocalScale()));
}

// The scale is taken by value because the routine outlives the call that starts it. It grows from
// 0.6 of that scale back to the whole.
Routine BaseGunBehavior::Bounce(Vector3 scale) {
    co_await Motion::Play(
        0.4f, [this, scale](float part) { Object().SetLocalScale(scale * Lerp(0.6f, 1, Motion::EaseOutBack(part))); });
}

void BaseGunBehavior::PlayUpgradeParticle() {
    ParticlesController::PlayParticle("Gun Upgrade")
        .SetPosition(Object().Position() + upgradeParticleOffset)
        .SetScale(Vector3::One * upgradeParticleSize);
}

}

/*
 * Joins a character's body and gun, which can each be replaced while the other stays. SetGun and
 * SetCustomGun both end in MountGun, which clones a template only when it differs from the mounted
 * one and then passes the gun's range on to the aim ring and the detector. SetGraphics swaps the
 * body and hands the present gun over to it through PlaceGun. PlaceGun needs both halves, so
 * whichever of them comes last triggers the real placing.
 */
#include <algorithm>
#include <optional>

#include "game/world/character/AimRingBehavior.h"
#include "game/world/character/AnimatorParameters.h"
#include "game/world/character/BaseCharacterGraphics.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/character/EnemyDetector.h"
#include "game/world/signs/HealthbarBehaviour.h"
#include "game/world/weapons/BaseGunBehavior.h"
#include "game/world/weapons/WeaponsController.h"

namespace Tolvane {

using namespace Engine;

// ---- gun ----

void CharacterBehaviour::SetGun(WeaponData* weapon, const WeaponUpgrade* weaponUpgrade, bool playBounceAnimation,
                                bool playAnimation, bool playParticle) {
    if (weapon && weaponUpgrade && weaponUpgrade->WeaponTemplate())
        MountGun(*weaponUpgrade->WeaponTemplate(), weapon, playBounceAnimation || playAnimation, playParticle);
}

void CharacterBehaviour::SetCustomGun(SceneObject* weaponTemplate, bool playBounceAnimation, bool playAnimation,
                                      bool playParticle) {
    // A custom gun has no WeaponData, so Init gets null for it.
    if (weaponTemplate) MountGun(*weaponTemplate, nullptr, playBounceAnimation || playAnimation, playParticle);
}

void CharacterBehaviour::MountGun(SceneObject& newTemplate, WeaponData* weapon, bool playBounceAnimation,
                                  bool playParticle) {
    // The present gun is told even when it stays mounted, because Init runs on it again below.
    if (gunBehaviour) gunBehaviour->OnGunUnloaded();
    // With the same template, as after an upgrade that keeps its model, the object is kept and
    // only set up anew.
    if (gunTemplate != &newTemplate) {
        gunTemplate = &newTemplate;
        if (gunBehaviour) Destroy(&gunBehaviour->Object());
        SceneObject& gun = Clone(newTemplate);
        gun.SetActive(true);
        gunBehaviour = gun.GetComponent<BaseGunBehavior>();
        PlaceGun();
    }
    if (gunBehaviour) {
        if (graphics) graphics->ApplyWeaponUpperBodyAnimationOverrides(gunBehaviour.Get());
        gunBehaviour->Object().SetActive(true);
        gunBehaviour->Init(this, weapon);
        gunBehaviour->RecalculateDamage();
        ApplyUniformGunScale(&gunBehaviour->Object());
        if (playBounceAnimation) gunBehaviour->PlayBounceAnimation();
        if (playParticle) gunBehaviour->PlayUpgradeParticle();

        // The floor of 0.1 keeps the ring and the detector from shrinking to nothing when a gun
        // reports a range of 0.
        float range = std::max(gunBehaviour->RangeRadius(), 0.1f);
        if (aimRingBehavior) aimRingBehavior->SetRadius(range);
        if (enemyDetector) {
            enemyDetector->SetRadius(range);
            if (enemyDetector->Object().IsActive()) {
                enemyDetector->ForceRescan();
                // ForceRescan forgets its target before it chooses, so it stays silent when nobody
                // is in range. This call then clears the old target and its ring.
                OnCloseEnemyChanged(enemyDetector->ClosestEnemy());
            }
        }
    }
    RefreshEquippedWearMergedAttributes();
    // Done after the attributes are refreshed, as gear may change the maximum. It gives back no
    // lost health: with a maximum of 100, 120 becomes 100 and 80 stays 80.
    currentHealth = Clamp(currentHealth, 0, MaxHealth());
    if (healthbarBehaviour) healthbarBehaviour->OnHealthChanged();
}

void CharacterBehaviour::PlaceGun() {
    if (!gunBehaviour || !graphics) return;
    gunBehaviour->InitCharacter(graphics.Get());
    gunBehaviour->PlaceGun(graphics.Get());
    ApplyUniformGunScale(&gunBehaviour->Object());
    gunBehaviour->UpdateHandRig();
}

// Keeps guns equally large in the world whatever the scale of the body that holds them. The
// remembered world scale is divided by the parent's on each axis: 1 under a parent of scale 2
// gives a local scale of 0.5. The memory is static, so all characters share it.
void CharacterBehaviour::ApplyUniformGunScale(SceneObject* gun) {
    // The first gun in a hand decides for all that follow.
    static std::optional<Vector3> worldScale;
    if (!gun) return;
    if (worldScale && gun->Parent()) {
        // The lower bound keeps a parent scaled to 0 from causing a division by zero.
        Vector3 parent = Max(gun->Parent()->AccumulatedScale(), Vector3::One * 0.001f);
        return gun->SetLocalScale({worldScale->x / parent.x, worldScale->y / parent.y, worldScale->z / parent.z});
    }
    // Set before measuring, so that the remembered value holds the parents' scale alone and not
    // one left on the template.
    gun->SetLocalScale(1);
    if (!worldScale) worldScale = gun->AccumulatedScale();
}

void CharacterBehaviour::OnGunShooted() {
    if (!graphics) return;
    if (gunBehaviour) {
        // Synced before the event, so that whoever hears it finds the state after this shot.
        WeaponsController::SyncRuntimeGunState(gunBehaviour.Get());
        WeaponsController::AmmoChanged.Raise();
        graphics->PlayUpperBodyShootRecoil(gunBehaviour->GetUpperBodyShootRecoilAngle());
        // A gun may decline the body's shoot animation; recoil and the ammo event have already
        // happened by then.
        if (!gunBehaviour->ShouldPlayCharacterShootAnimation()) return;
    }
    graphics->OnShoot();
}

// ---- body ----

void CharacterBehaviour::SetGraphics(SceneObject* newGraphicsTemplate, bool playParticle, bool playAnimation) {
    if (!newGraphicsTemplate || graphicsTemplate == newGraphicsTemplate) return;
    graphicsTemplate = newGraphicsTemplate;
    std::optional<AnimatorParameters> previous;
    if (graphics) {
        // Copied out now, since the old animator goes down with its body; the new one receives the
        // values further below.
        if (graphics->CharacterAnimator()) previous.emplace(*graphics->CharacterAnimator());
        // The gun may hang below the old body and would be destroyed along with it.
        if (gunBehaviour) gunBehaviour->Object().SetParent(nullptr);
        graphics->Unload();
        Destroy(&graphics->Object());
    }
    SceneObject& body = Clone(*newGraphicsTemplate, &Object());
    body.SetActive(true);
    graphics = body.GetComponent<BaseCharacterGraphics>();
    if (!graphics)
        return Log::Error("[Character] the model \"{}\" has no CharacterGraphics", newGraphicsTemplate->Name());
    graphics->Init(this);
    if (gunBehaviour) {
        PlaceGun();
        graphics->ApplyWeaponUpperBodyAnimationOverrides(gunBehaviour.Get());
    }
    if (playParticle) graphics->PlayUpgradeParticle();
    if (playAnimation) graphics->PlayBounceAnimation();
    if (previous && graphics->CharacterAnimator()) previous->ApplyTo(*graphics->CharacterAnimator());
    graphics->EnsureShootingLayerForMovement();
}

// ---- the jump of a hero on show, who puts his gun away for it ----

void CharacterBehaviour::Jump() {
    if (graphics) graphics->Jump();
    if (gunBehaviour) gunBehaviour->Object().SetActive(false);
}

// Undoes Jump: the same gun object is switched on again and nothing is cloned. The rig is enabled
// even for a character without a gun.
void CharacterBehaviour::SpawnWeapon() {
    if (graphics) graphics->EnableRig();
    if (!gunBehaviour) return;
    gunBehaviour->Object().SetActive(true);
    ApplyUniformGunScale(&gunBehaviour->Object());
}

}

/*
 * Adds a raise and a hold to the shared shooting cycle. UpdateAimBlend moves the rifle up or down
 * and sets aimReady once it has been up long enough and the cooldown is over; IsReadyToShoot lets
 * no shot go before that. Lower takes the readiness back whenever the rifle stops being raised, is
 * taken up anew or gets a cooldown between rooms.
 */
#include "game/world/weapons/guns/SniperRifleBehavior.h"

#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"
#include "game/interface/input/Joystick.h"
#include "game/services/AudioController.h"
#include "game/world/character/BaseCharacterGraphics.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/enemies/BaseEnemyBehavior.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(SniperRifleBehavior)

void SniperRifleBehavior::Init(CharacterBehaviour* character, WeaponData* newWeapon) {
    ShootingGunBehavior::Init(character, newWeapon);
    aimRaiseT = 0;
    Lower();
}

// A shot lives long enough to cross the whole range, whatever its speed.
void SniperRifleBehavior::RecalculateDamage() {
    // Has to come first, as the lifetime below is reckoned from the speed it sets.
    ShootingGunBehavior::RecalculateDamage();
    float speed = std::max(bulletSpeed.Lerp(0.5f), 1.0f);
    // Three times what the way takes at middle speed: a range of 16 at 24 m/s gives 2 s. The old
    // value is among those compared, so the lifetime can grow but not shrink.
    bulletDisableTime = std::max({bulletDisableTime, RangeRadius() / speed * 3, 1.5f});
}

void SniperRifleBehavior::PushShootCooldownForRoomTransition(float seconds) {
    ShootingGunBehavior::PushShootCooldownForRoomTransition(seconds);
    Lower();
}

SceneObject* SniperRifleBehavior::GetWeaponHolderTransform(const BaseCharacterGraphics& graphics) const {
    return graphics.ResolveSniperParentTransform();
}

// ---- raising ----

bool SniperRifleBehavior::IsHeldBack() const {
    return CharacterBehaviour::IsPlayerMoving() || (Joystick::Instance() && Joystick::Instance()->IsTouchActive());
}

bool SniperRifleBehavior::IsRaised() const { return ShootingGunBehavior::IsRaised() && !IsHeldBack(); }

void SniperRifleBehavior::Lower() {
    // Leaves aimRaiseT alone, so the rifle sinks smoothly and can be raised again from where it
    // is.
    aimReady = aimFullyRaised = false;
    lastLockedEnemy = nullptr;
}

void SniperRifleBehavior::UpdateAimBlend(bool isRaised) {
    aimRaiseT = Approach(aimRaiseT, isRaised, isRaised ? aimRaiseDuration : aimLowerDuration);
    // Eases both ends of the movement: 0.25 becomes about 0.16, and 0.5 stays 0.5.
    aimBlend = aimRaiseT * aimRaiseT * (3 - 2 * aimRaiseT);
    // Readiness goes at once, while the rifle is still on its way down.
    if (!isRaised) return Lower();
    if (aimBlend < 0.99f) return;
    float now = Time::SinceSceneLoaded();
    BaseEnemyBehavior* target = Hero()->ClosestEnemyBehaviour();
    // Until it is ready, a change of target starts the hold again. Up at 2.0 and on the same
    // target, with a delay of 0.1 and the cooldown over, it is ready at 2.1.
    if (!aimFullyRaised || lastLockedEnemy != target) holdStartTime = now;
    aimFullyRaised = true;
    lastLockedEnemy = target;
    // Once ready it stays so, through shots and from one target to the next.
    if (now >= nextShootTime && now >= holdStartTime + aimFireDelay) aimReady = true;
}

// ---- shooting ----

bool SniperRifleBehavior::IsReadyToShoot() {
    return ShootingGunBehavior::IsReadyToShoot() && aimReady && !IsHeldBack();
}

bool SniperRifleBehavior::IsTurnedTo(const Aim& aim) const {
    // Unlike the base class, this counts height as well, in the distance and in the angle.
    return aim.way.Length() < Close || Angle(Object().Forward(), aim.way) < WidestAngle();
}

void SniperRifleBehavior::Fire(const Aim& aim, int count) {
    Quaternion straight = Quaternion::LookRotation(aim.way);
    float speed = bulletSpeed.Random();  // they stay side by side
    for (int i = 0; i < count; ++i) {
        // The first bullet flies straight, the others within half the spread to either side.
        float yaw = i == 0 ? 0 : Random::Range(-bulletSpreadAngle / 2, bulletSpreadAngle / 2);
        SendBullet(aim, aim.muzzle, Turned(straight, yaw), speed);
    }
    ShakeCamera(0.05f);
    AudioController::PlaySound(AudioController::AudioClips().shotSniperRifle);
}

}

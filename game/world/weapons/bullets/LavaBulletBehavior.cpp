/*
 * Carries a drop along a curve to a spot close to where its target stood at the throw, then burns
 * the living enemies around it, less the further off they are. Lob stores the blast data, runs the
 * base Init and starts two routines: one moves the drop and ends in Burst, the other plays a sound
 * late in the flight. Touching an enemy leads to Burst early through the base class, while cover
 * just switches the drop off. Damage is sampled in Burn for each hit, not when the gun fires.
 */
#include "game/world/weapons/bullets/LavaBulletBehavior.h"

#include <array>
#include <cmath>

#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "engine/physics/Physics.h"
#include "engine/scene/ComponentType.h"
#include "game/rules/weapons/WeaponData.h"
#include "game/services/AudioController.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/character/camera/CameraController.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/weapons/bullets/ShotTargets.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(LavaBulletBehavior)

namespace {

constexpr float LandingScatter = 0.6f;

Vector3 NearestPoint(const Bounds& body, Vector3 point) { return Min(Max(point, body.Low()), body.High()); }

}

void LavaBulletBehavior::Lob(const Throw& lob) {
    // What Burst reads must be set before Init, because Init may meet an enemy at the muzzle and
    // burst at once. The speed given to Init moves nothing, as Fly is empty here.
    characterBehaviour = lob.shooter;
    sourceWeapon = lob.weapon;
    explosionRadius = lob.explosionRadius;
    direction = Object().Forward();
    Init({}, lob.flightsPerSecond, lob.target, 0, false);
    if (!Object().IsActive()) return;  // it has burst at the muzzle
    if (!lob.target || !lob.shooter) return Disable();

    Vector3 end = lob.target->Object().Position();
    end.x += Random::Range(-LandingScatter, LandingScatter);
    end.z += Random::Range(-LandingScatter, LandingScatter);
    // With a range of 8 m and 4 m to go the share is 0.5, so heights of 0.6 and 2.2 give 1.4.
    float share = lob.range > 0 ? Clamp01(Distance(lob.shooter->Position(), end) / lob.range) : 0;
    float duration = lob.flightsPerSecond > 0 ? 1 / lob.flightsPerSecond : 1.0f / 15;
    StartRoutine(FlyArc(end, lob.height.Lerp(share), duration));
    StartRoutine(Sizzle(duration * 0.8f));
}

Routine LavaBulletBehavior::FlyArc(Vector3 end, float height, float duration) {
    // A quadratic curve rises only half way to its control point: a height of 1.4 lifts the middle
    // of the way by 0.7 m.
    Vector3 start = Object().Position(), top = Lerp(start, end, 0.5f) + Vector3::Up * height;
    for (float way = Time::Delta() / duration; way < 1; way += Time::Delta() / duration) {
        float left = 1 - way;
        Vector3 next = left * left * start + 2 * way * left * top + way * way * end;
        direction = (next - Object().Position()).Normalized();
        Object().SetPositionAndRotation(next, Quaternion::LookRotation(direction));
        co_await NextFrame();
    }
    Object().SetPosition(end);
    Burst();
}

Routine LavaBulletBehavior::Sizzle(float delay) {
    co_await Seconds(delay);
    AudioController::PlaySound(AudioController::AudioClips().shotLavagun, 0.6f);
}

void LavaBulletBehavior::OnEnemyHitted(BaseEnemyBehavior*) { Burst(); }

void LavaBulletBehavior::OnObstacleHitted() {
    PlayerBulletBehavior::OnObstacleHitted();
    PlayEffect("Lava Wall Hit");
}

void LavaBulletBehavior::Burst() {
    Vector3 place = Object().Position();
    std::array<Collider*, 64> found{};
    int count = Physics::OverlapSphere(place, explosionRadius, found, ShotTargets::Layers());
    // Gathered before anybody is hurt; the second loop checks each enemy again, as he may be dead
    // or gone by then.
    std::vector<std::pair<Ref<BaseEnemyBehavior>, Vector3>> burnt;
    for (Collider* collider : std::span(found).first(static_cast<std::size_t>(count)))
        if (BaseEnemyBehavior* enemy = ShotTargets::LivingEnemy(*collider))
            burnt.emplace_back(enemy, NearestPoint(collider->WorldBounds(), place));
    for (const auto& [enemy, nearest] : burnt)
        if (enemy && !enemy->IsDead()) Burn(*enemy, nearest);
    AudioController::PlaySound(AudioController::AudioClips().explode);
    Disable();
    PlayEffect("Lava Hit");
}

// Less towards the edge. It counts what the blast reaches first of him.
void LavaBulletBehavior::Burn(BaseEnemyBehavior& enemy, Vector3 nearest) const {
    const WeaponUpgrade* stage = sourceWeapon ? sourceWeapon->GetCurrentUpgrade() : nullptr;
    if (characterBehaviour && stage) {
        Vector3 center = Object().Position();
        DamageSample burn =
            CombatDamageFormula::SamplePlayerOutgoingDamage(characterBehaviour.Get(), sourceWeapon.Get(), stage);
        if (burn.attackMissed) enemy.TakeDamage(0, center, direction, true);
        else {
            // A nearest point 0.4 m away in a radius of 1.6 gives 0.25, so 20 becomes 15. A centre
            // inside the body's box keeps the full damage.
            float distance = explosionRadius > 0 ? Clamp01(Distance(center, nearest) / explosionRadius) : 0;
            double damage = (1.0 - distance) * static_cast<double>(burn.damageRoundedWhole);
            enemy.TakeDamage(static_cast<float>(damage), center, direction, false, burn.isCriticalHit,
                             std::llround(damage));
        }
    }
    if (VirtualCamera* camera = CameraController::GetCamera(CameraType::Gameplay))
        camera->Shake(0.04f, 0.04f, 0.3f, 0.8f);
}

}

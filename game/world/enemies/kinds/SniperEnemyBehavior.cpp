/*
 * Shows a line of light, lets it bounce off walls and then shoots along its first stretch.
 * AimLaser finds the path anew from where he stands and looks, then draws it. Hiding the line
 * leaves laserPath as it was, so Fire can still use it after the Hit callback has switched the
 * line off. The state machine puts Aiming before the attack.
 */
#include "game/world/enemies/kinds/SniperEnemyBehavior.h"

#include <cmath>

#include "engine/physics/Physics.h"
#include "engine/scene/ComponentType.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/character/camera/CameraController.h"
#include "game/world/enemies/kinds/SniperStateMachine.h"
#include "game/world/enemies/states/SniperAimState.h"
#include "game/world/enemies/states/SniperShotState.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(SniperEnemyBehavior)
ENGINE_COMPONENT(SniperStateMachine)

void SniperStateMachine::OnCreated() {
    // Aiming is set after the base has done its part, so this entry is the one that stands.
    FighterStateMachine::OnCreated();
    auto shoot = [](FighterState& next) {
        next = FighterState::Attacking;
        return true;
    };
    // The condition agrees to everything, so he shoots as soon as the aiming state reports its
    // end. The cast isn't checked: the enemy must be a SniperEnemyBehavior.
    states[FighterState::Aiming] = {std::make_unique<SniperAimState>(static_cast<SniperEnemyBehavior&>(Enemy())),
                                    {{shoot, StateTransitionType::OnFinish}}};
}

std::unique_ptr<AttackingState> SniperStateMachine::MakeAttack() {
    return std::make_unique<SniperShotState>(static_cast<SniperEnemyBehavior&>(Enemy()));
}

void SniperEnemyBehavior::OnAnimatorCallback(EnemyCallbackType moment) {
    if (moment == EnemyCallbackType::Hit) {
        // A hidden line also tells SniperShotState that the shot is gone and he may turn again.
        DisableLaser();
        Fire();
        ShowShot(*weaponExit, AudioController::AudioClips().enemySniperShoot);
    }
    if (moment == EnemyCallbackType::HitFinish) EndAttack();
}

// Where the line was, whatever he has done since.
void SniperEnemyBehavior::Fire() {
    Vector3 start = StartOfShot(*weaponExit);
    // If no line was ever found he shoots straight ahead. Shoot drops the height, so only the
    // bearing of the first point matters.
    Shoot(*weaponExit, laserPath.empty() ? Object().Forward() : laserPath.front() - start);
}

void SniperEnemyBehavior::AimLaser(float secondsLeft) {
    constexpr float FlashingSeconds = 0.4f, Flash = 0.2f;
    FindLaserPath();
    ShowLaserPath();
    // Bright for half of every 0.2 s: at 0.25 s left the remainder is 0.05, which is bright, at
    // 0.35 it is 0.15, which isn't. Adding Flash keeps the remainder from going negative just
    // after zero. With exactly 0 left it is bright, so the line stays so during the shot.
    bool isBright = secondsLeft < FlashingSeconds && std::fmod(secondsLeft + Flash, Flash) < Flash / 2;
    const Color& color = isBright ? flashColor : IsRed(secondsLeft) ? redColor : alertColor;
    laserRenderer->SetColor(color, color);
    laserRenderer->Object().SetActive(true);
}

// From his muzzle, or from farther back when the hero stands so near that the barrel would hide the line. It lies over
// the barrel: nearer to the eye, and in the same place of the picture.
void SniperEnemyBehavior::ShowLaserPath() {
    constexpr float Shortest = 2.5f, TowardsEye = 1.5f;
    Vector3 muzzle = weaponExit->Position(), ahead = Object().Forward();
    float length = Dot(laserPath.front() - muzzle, ahead);
    // With the first point 1 ahead of the muzzle, the line starts 1.5 behind it, to be 2.5 long.
    // The path must hold a point here, which takes laserSegments of at least 1.
    std::vector<Vector3> points{muzzle - ahead * std::max(Shortest - length, 0.0f)};
    // Only this copy is shifted towards the eye; laserPath keeps the true points for Fire.
    points.insert(points.end(), laserPath.begin(), laserPath.end());
    if (const Camera* eye = CameraController::MainCamera())
        for (Vector3& point : points) point += (eye->Object().Position() - point).Normalized() * TowardsEye;
    laserRenderer->SetPoints(std::move(points));
}

void SniperEnemyBehavior::DisableLaser() { laserRenderer->Object().SetActive(false); }

bool SniperEnemyBehavior::IsLaserShown() const { return laserRenderer->Object().IsActive(); }

void SniperEnemyBehavior::FindLaserPath() {
    constexpr float Longest = 300, BeforeTheWall = 0.2f, IntoTheHero = 0.4f, AlmostStraightBack = 0.96f;
    static const std::uint32_t layers = Layers::Mask({"Player", "Obstacle"});
    laserPath.clear();
    // From himself: his long gun may reach into a wall, or past the hero.
    Vector3 start = Position().WithY(HeightOfFire), direction = Object().Forward();
    for (int i = 0; i < laserSegments; ++i) {
        auto hit = Physics::Raycast(start, direction, Longest, layers);
        if (!hit) return laserPath.push_back(start + direction * Longest);
        Vector3 reflected = Reflect(direction, hit->normal);
        // After a bounce, a hit whose reflection lies within about 16 degrees of the same line,
        // back or onward, ends the path and adds no point.
        if (i > 0 && std::abs(Dot(direction, reflected)) > AlmostStraightBack) return;
        if (&hit->Object() == CharacterBehaviour::Transform())
            return laserPath.push_back(hit->point + direction * IntoTheHero);
        // The next ray starts a little before the wall, so it doesn't begin inside it.
        start = hit->point - direction * BeforeTheWall;
        laserPath.push_back(start);
        direction = reflected;
    }
}

}

/*
 * Runs a grenade from throw to blast as one chain of routines: Live works out the landing point
 * and the times, then awaits the arc in Fly, the bounces in Roll and a short rest before Explode.
 * The landing point is found by running the same Bounces simulation that Roll plays later, so both
 * must be given the same speed and bounce height. Each phase calls Advance once a frame, which
 * feeds one common countdown to the GrenadeWarning on the same object.
 */
#include "game/world/weapons/bullets/GrenadeBehavior.h"

#include <cmath>

#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/weapons/bullets/GrenadeWarning.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(GrenadeBehavior)

namespace {

// What it does once it has landed. In short steps of its own: it rolls as far on every phone, and how far is known
// before it is thrown.
class Bounces {
public:
    // A bounce height of 0.8 starts it upward at 4.8. Against a fall of 18 that carries it about
    // 0.64 high.
    Bounces(float speed, float bounceHeight) : along(speed), upward(bounceHeight * 6) {}
    void PassTime(float seconds) {
        // What is left of a step waits for the next call. A frame of 0.01 seconds makes two steps
        // and keeps 0.4 of a third, so the path hardly depends on the frame rate.
        for (time += seconds; time > Step; time -= Step) Advance();
    }
    float Way() const { return way; }
    float Height() const { return height; }
    float Speed() const { return along; }

private:
    static constexpr float Step = 1 / 240.0f;

    void Advance() {
        constexpr float Fall = 18, Friction = 1.65f;
        upward -= Fall * Step;
        way += along * Step;
        height += upward * Step;
        if (height > 0) return;
        height = 0;
        // Coming down at 4.8 it goes up again at about 2.16. Lying on the floor it gains only 18 /
        // 240 = 0.075 a step, below the 0.3 of a bounce, so from then on it rolls and friction
        // slows it.
        bool isBouncing = upward < -0.3f;
        upward = isBouncing ? upward * -0.45f : 0;
        along *= isBouncing ? 0.835f : 1 - Friction * Step;
    }

    float along, upward;
    float way = 0, height = 0;
    float time = 0;  // not yet passed
};

}

void GrenadeBehavior::Throw(Vector3 start, Vector3 end, float newDamage) {
    // A grenade thrown again must not be moved by the routine of its last throw as well.
    StopAllRoutines();
    damage = newDamage;
    Object().SetActive(true);
    Object().SetPosition(start);
    GetComponent<GrenadeWarning>()->Begin(explosionRadius, end);
    StartRoutine(Live(start, end.WithY(GrenadeWarning::FloorHeight)));
}

Routine GrenadeBehavior::Live(Vector3 start, Vector3 end) {
    // The way may slope down from the hand to the floor. Fly lays the arc over this straight line
    // and comes back to it at the end, while rolling needs the level direction.
    Vector3 landing = FindLanding(start, end), way = landing - start, ahead = (end - start).WithY(0).Normalized();
    float speed = SpeedOver(way.Length()), radians = angle * DegreesToRadians;
    float forward = std::cos(radians) * speed;
    // Dropped at its own feet it has no way to fly.
    float flightTime = way.Length() > 0.001f ? way.Length() / forward : 0;

    // Six metres at 45 degrees and gravity 150 take about 0.28 seconds. With 0.6 of rolling and
    // 0.5 of rest that makes 1.38, and at a ratio of 0.5 the countdown starts after 0.69.
    float total = flightTime + rollTime + landingDelay;
    elapsed = 0;
    countdownStart = total * Clamp01(countdownStartRatio);
    // A ratio of 1 leaves no time for the countdown; the minimum keeps Advance from dividing by
    // zero.
    countdownLength = std::max(total - countdownStart, 0.001f);

    co_await Fly(way.Normalized(), forward, std::sin(radians) * speed, flightTime);
    co_await Roll(landing, ahead, RollSpeedAfter(way.Length()));
    // Takes away what uneven frames have left over, so that the blast is centred on the warning.
    Object().SetPosition(end);
    GetComponent<GrenadeWarning>()->StartFlashing();
    for (float time = 0; time < landingDelay; time += Time::Delta()) {
        Advance();
        co_await NextFrame();
    }
    Explode();
}

// So far before the end that it rolls there. The farther it flies, the farther it rolls, too.
Vector3 GrenadeBehavior::FindLanding(Vector3 start, Vector3 end) const {
    constexpr int Guesses = 3;  // the last one is right to the centimetre
    Vector3 way = (end - start).WithY(0), landing = end;
    for (int i = 0; i < Guesses; ++i) {
        Bounces roll(RollSpeedAfter(Distance(start, landing)), bounceHeight);
        roll.PassTime(rollTime);
        // The roll depends on the length of the flight and the flight on the roll, hence the
        // repeated guesses. The minimum keeps the landing point from falling behind the thrower.
        landing = end - way.Normalized() * std::min(roll.Way(), way.Length());
    }
    return landing;
}

// The range of a throw, distance = speed² * sin(2 * angle) / gravity, solved for speed: 6 metres
// at 45 degrees and gravity 150 need 30. The angle must lie between 0 and 90 degrees, or the sine
// is not positive.
float GrenadeBehavior::SpeedOver(float distance) const {
    return std::sqrt(distance / (std::sin(2 * angle * DegreesToRadians) / gravity));
}

float GrenadeBehavior::RollSpeedAfter(float distance) const {
    return std::cos(angle * DegreesToRadians) * SpeedOver(distance) * 0.6f;
}

Routine GrenadeBehavior::Fly(Vector3 way, float forward, float upward, float duration) {
    Vector3 spin = angularVelocityDuo.Random();
    for (float time = 0; time < duration; time += Time::Delta()) {
        Vector3 velocity = Vector3::Up * (upward - gravity * time) + way * forward;
        Object().SetPosition(Object().Position() + velocity * Time::Delta());
        Object().SetRotation(Quaternion::Euler(spin * Time::Delta()) * Object().Rotation());
        Advance();
        co_await NextFrame();
    }
}

Routine GrenadeBehavior::Roll(Vector3 start, Vector3 direction, float speed) {
    Bounces roll(speed, bounceHeight);
    for (float time = 0; time < rollTime; time += Time::Delta()) {
        // A long frame passes no more time than the roll has left.
        roll.PassTime(std::min(Time::Delta(), rollTime - time));
        Object().SetPosition(start + direction * roll.Way() + Vector3::Up * roll.Height());
        // Turns about the axis across its way, 480 degrees a second at the starting speed, 240 at
        // half of it and never less than 24. The 0.1 avoids a division by zero.
        Vector3 spin = Cross(Vector3::Up, direction) * (480 * std::max(roll.Speed() / std::max(speed, 0.1f), 0.05f));
        Object().SetRotation(Quaternion::Euler(spin * Time::Delta()) * Object().Rotation());
        Advance();
        if (elapsed >= countdownStart) GetComponent<GrenadeWarning>()->StartFlashing();
        co_await NextFrame();
    }
}

void GrenadeBehavior::Advance() {
    elapsed += Time::Delta();
    if (elapsed >= countdownStart)
        GetComponent<GrenadeWarning>()->ShowProgress((elapsed - countdownStart) / countdownLength);
}

void GrenadeBehavior::Explode() {
    Vector3 place = Object().Position();
    GrenadeWarning::ShowExplosion(place, {.duration = 0.3f, .gain = 12, .roll = 4, .aftershockDecay = 0.5f});
    // ReachesHero is true only when there is a hero, so the pointer needs no check of its own.
    if (GrenadeWarning::ReachesHero(place, explosionRadius)) CharacterBehaviour::GetBehaviour()->TakeDamage(damage);
    for (const Ref<BaseEnemyBehavior>& enemy : GrenadeWarning::EnemiesWithin(place, explosionRadius))
        if (enemy && !enemy->IsDead())
            enemy->TakeDamage(damage, place, (enemy->Object().Position() - place).WithY(0).Normalized());
    // Comes last: switching off also makes the warning clear its sign and flashing.
    Object().SetActive(false);
}

}

/*
 * Plays a level in ticks of a tenth of a second: the loop in Play calls Step, which picks one goal
 * by rank, first a living enemy, then a drop, a chest and at last the exit. Fighting, evading and
 * walking each turn that goal into a direction, which ends as a position of the thumb. What has to
 * outlast a tick, such as the side he steps to, the age of his turn and the direction of his
 * flight, is kept in members, so a decision is carried through instead of being made anew ten
 * times a second.
 */
#include "tests/play/LevelPlayer.h"

#include <utility>

#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "engine/navigation/Navigation.h"
#include "engine/scene/Scenes.h"
#include "game/interface/framework/UIController.h"
#include "game/pages/results/UIComplete.h"
#include "game/pages/results/UIGameOver.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/level/ActiveRoom.h"
#include "game/world/level/ExitPointBehaviour.h"
#include "game/world/level/LevelController.h"
#include "game/world/level/loot/AbstractChestBehavior.h"
#include "game/world/level/loot/BaseDropBehavior.h"
#include "game/world/weapons/bullets/GrenadeWarning.h"

namespace Tolvane {

using namespace Engine;

namespace {

constexpr float ThinkingSeconds = 0.1f;
constexpr float NearestFight = 3;  // metres to the enemy
constexpr float ReachOfChests = 2, PatienceAtChests = 4;
constexpr float LeastShootingSeconds = 0.8f, MostShootingSeconds = 1.6f, SideStepSeconds = 0.5f;

Vector3 HeroPosition() { return CharacterBehaviour::Transform()->Position().WithY(0); }

// Measures on the ground, as heights are set to zero on both ends. Null entries are skipped, the
// first of two equally near objects wins, and the result is null when none is wanted.
template <class T, class Objects, class Condition>
T* Nearest(const Objects& objects, Condition&& isWanted, Vector3 from = HeroPosition()) {
    T* nearest = nullptr;
    float distance = 1e9f;
    for (const auto& entry : objects) {
        T* object = &*entry;
        if (!object || !isWanted(*object)) continue;
        float away = Distance(object->Object().Position().WithY(0), from);
        if (away < distance) nearest = object, distance = away;
    }
    return nearest;
}

}

bool LevelPlayer::Play(float atMostSeconds) {
    // The limit holds for this call: after 40 seconds played, Play(60) goes on until 100.
    float end = secondsPlayed + atMostSeconds;
    // Set back by what has been played before, so that beginning + secondsPlayed is the moment
    // when the next tick is due, in a later call too.
    double beginning = Time::PreciseUnscaledNow() - secondsPlayed;
    player.WaitUntil([] { return LevelController::IsGameplayActive(); }, 2);
    while (secondsPlayed < end && LevelController::IsLevelLoaded() && !UIController::IsDisplayed<UIComplete>() &&
           !UIController::IsDisplayed<UIGameOver>()) {
        if (LevelController::IsGameplayActive()) Step();
        // As often on a slow phone as on a fast one.
        secondsPlayed += ThinkingSeconds;
        // Waits for the rest of the tick: if it was due at 3.0 and thinking took 0.03 seconds,
        // 0.07 remain.
        player.Wait(static_cast<float>(beginning + secondsPlayed - Time::PreciseUnscaledNow()));
    }
    // Lifts the thumb, or the last direction would outlive the call.
    player.Steer({});
    hasDied = UIController::IsDisplayed<UIGameOver>();
    return UIController::IsDisplayed<UIComplete>();
}

void LevelPlayer::Step() {
    const auto* hero = CharacterBehaviour::GetBehaviour();
    // Strictly less, so the room where the lowest share was first reached stays the hardest.
    if (float health = hero->CurrentHealth() / hero->MaxHealth(); health < lowestHealth) {
        lowestHealth = health;
        hardestRoom = LevelController::CurrentRoomIndex() + 1;
    }
    auto alive = ActiveRoom::GetAliveEnemies();
    if (const auto* enemy = Nearest<BaseEnemyBehavior>(alive, [](auto&) { return true; })) return Fight(*enemy);
    // No enemy is left, so the next fight begins with a whole turn of standing.
    secondsOfTurn = 0;
    auto reachable = [](const Component& object) {
        return Navigation::IsReachable(HeroPosition(), object.Object().Position());
    };
    // A drop out of reach is passed over, or it would keep him from the chests and the exit.
    auto isLeft = [&](BaseDropBehavior& drop) { return !drop.IsPicked() && drop.IsPickable(hero) && reachable(drop); };
    if (const auto* drop = Nearest<BaseDropBehavior>(Scenes::FindAll<BaseDropBehavior>(), isLeft, lastDrop)) {
        lastDrop = drop->Object().Position().WithY(0);
        return WalkTo(lastDrop);
    }
    // Some want an advertisement: a moment beside them is enough.
    auto isWorthIt = [&](AbstractChestBehavior& chest) {
        return !chest.IsOpened() && secondsAtChests < PatienceAtChests;
    };
    if (const auto* chest = Nearest<AbstractChestBehavior>(ActiveRoom::Chests(), isWorthIt)) {
        Vector3 place = chest->Object().Position();
        // The patience is shared by all chests of the room: after about 40 ticks beside them he
        // gives up on the unopened ones.
        if (Distance(place.WithY(0), HeroPosition()) < ReachOfChests) secondsAtChests += ThinkingSeconds;
        return WalkTo(place);
    }
    if (const auto* exit = Nearest<ExitPointBehaviour>(ActiveRoom::ExitPoints(), [](auto&) { return true; }))
        WalkTo(exit->Object().Position());
}

// A fair player stands for a few shots, then steps aside out of the line of fire.
void LevelPlayer::Fight(const BaseEnemyBehavior& enemy) {
    secondsAtChests = 0;
    lastDrop = HeroPosition();
    // A grey ring lies below a target behind cover: he goes round it.
    const BaseEnemyBehavior* target = CharacterBehaviour::GetClosestEnemy();
    bool canHit = target && CharacterBehaviour::GetBehaviour()->CanHit(*target);
    // Comes before the look at grenades, so this manner doesn't dodge them while it has a target
    // to hit.
    if (canHit && manner == Manner::AlwaysStandsStill) return player.Steer({});
    for (const GrenadeWarning* warning : Scenes::FindAll<GrenadeWarning>()) {
        const SceneObject* sign = warning->Object().FindChild("Reach");
        if (!sign || !sign->IsActive()) continue;
        Vector3 away = HeroPosition() - sign->Position().WithY(0);
        // The scale of the sign serves as its radius, with a margin: at scale 2 he flees from
        // within 2.7.
        if (away.Length() < sign->LocalScale().x + 0.7f) return Evade(away);
    }
    flight = {};
    // Whoever has stepped behind cover steps to the other side next time.
    if (std::exchange(couldHit, canHit) && !canHit) side = -side;
    if (!canHit) return WalkTo(enemy.Position());
    // Guns stay silent in a new room until the thumb has been there and was lifted again.
    if (!CharacterBehaviour::GetBehaviour()->IsAttackingAllowed()) {
        isThumbDown = !isThumbDown;
        return Steer(isThumbDown ? Vector3::Right * side : Vector3::Zero);
    }
    secondsOfTurn += ThinkingSeconds;
    // With 1.2 shooting seconds he stands until then, steps aside until the turn is older than
    // 1.7, and draws a new length. NeverStandsStill skips the standing.
    if (secondsOfTurn < shootingSeconds && manner == Manner::Fair) return player.Steer({});
    Vector3 toEnemy = enemy.Position().WithY(0) - HeroPosition();
    Vector3 forward = toEnemy.Normalized();
    // Forward turned by a quarter on the ground: {0, 0, 1} becomes {1, 0, 0}, and side mirrors it.
    Vector3 aside = Vector3{forward.z, 0, -forward.x} * side;
    Vector3 step = (toEnemy.Length() < NearestFight ? aside - forward : aside).Normalized();
    bool isWallAhead = !Navigation::IsReachable(HeroPosition(), HeroPosition() + step);
    // This tick's step is already worked out, so the other side counts from the next one.
    if (isWallAhead) side = -side;
    if (secondsOfTurn > shootingSeconds + SideStepSeconds) {
        side = -side, secondsOfTurn = 0;
        shootingSeconds = Random::Range(LeastShootingSeconds, MostShootingSeconds);
    }
    Steer(step);
}

// Away, or along the wall that is in the way. He goes on as he began, or he would waver before it.
void LevelPlayer::Evade(Vector3 away) {
    // Almost at the centre there is no usable direction, so a fixed one is taken.
    Vector3 straight = away.Length() > 0.1f ? away.Normalized() : Vector3{0, 0, -1};
    Vector3 aside{straight.z, 0, -straight.x};
    constexpr float notBack = -0.1f;
    // A flight along a wall stands at a right angle to straight, with a dot product near 0. The
    // limit slightly below 0 keeps it alive, while one that leads back to the danger is dropped.
    Vector3 begun = flight != Vector3::Zero && Dot(flight, straight) > notBack ? flight : straight;
    Vector3 right = (straight + aside).Normalized(), left = (straight - aside).Normalized();
    // The first way that is free for 1.5 metres wins and is remembered for the next tick.
    for (Vector3 way : {begun, straight, right, left, aside, -aside})
        if (Navigation::IsReachable(HeroPosition(), HeroPosition() + way * 1.5f)) return Steer(flight = way);
    Steer(straight);
}

void LevelPlayer::WalkTo(Vector3 goal) {
    // An empty way, or a single corner closer than 0.3, makes him head straight for the goal.
    auto way = Navigation::FindWay(HeroPosition(), goal);
    // The end of the way may lie before a gate or a chest that has to be touched.
    Vector3 next = way.size() > 1 || (!way.empty() && Distance(way[0].WithY(0), HeroPosition()) > 0.3f) ? way[0] : goal;
    Steer((next.WithY(0) - HeroPosition()).Normalized());
}

void LevelPlayer::Steer(Vector3 direction) { player.Steer({direction.x, direction.z}); }

}

#include "game/world/enemies/bosses/BossSniperStateMachine.h"

#include <algorithm>

#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "engine/navigation/Navigation.h"
#include "engine/scene/ComponentType.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/enemies/bosses/BossSniperBehavior.h"
#include "game/world/enemies/states/SniperAimState.h"
#include "game/world/enemies/states/SniperShotState.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(BossSniperStateMachine)

namespace {

// To the next of her places that is a good one, or else to another near the hero.
class ChangingPositionState : public StateBehavior<BossSniperBehavior> {
public:
    using StateBehavior::StateBehavior;

    void OnStart() override {
        constexpr float Introduction = 2, Patience = 3.5f;  // seconds
        earliest = std::exchange(isNew, false) ? Time::Now() + Introduction : 0;
        latest = Time::Now() + Patience;
        Target().SetSpeed(Target().Stats().moveSpeed);
        ChoosePlace();
    }

    void OnUpdate() override {
        Target().AnimateMovement();
        if (CharacterBehaviour::IsDead() || Time::Now() < earliest) return;
        if (Time::Now() > nextChoice && !Target().IsGoodPlace(place)) ChoosePlace();
        bool hasArrived = Distance(Position(), place) < 0.5f;
        // Whoever runs after her all the time is shot at all the same.
        if (hasArrived || (Time::Now() > latest && Target().IsSeenAt(Position()))) InvokeOnFinished();
    }

    void OnEnd() override { Target().StopMoving(); }

private:
    // She walks past the hero only when there is no other way.
    void ChoosePlace() {
        constexpr float Interval = 0.25f;
        nextChoice = Time::Now() + Interval;
        std::vector<Vector3> goals = FindGoals();
        auto best = std::ranges::find_if(goals, [this](Vector3 goal) { return IsWayFree(goal); });
        if (best == goals.end()) best = goals.begin();
        place = goals.empty() ? Position() : *best;
        Target().MoveToPoint(place);
        const std::vector<Vector3>& hers = Target().PatrollingPoints();
        if (auto own = std::ranges::find(hers, place); own != hers.end()) lastOfHers = own - hers.begin();
    }

    // Hers from the next one on, then others near the hero, those first to which she hasn't far.
    std::vector<Vector3> FindGoals() const {
        constexpr int Others = 40;
        constexpr float Farthest = 6.6f, ShortestWay = 2.5f;
        std::vector<Vector3> goals = Target().PatrollingPoints();
        const auto hers = static_cast<std::ptrdiff_t>(goals.size());
        if (hers > 0) std::ranges::rotate(goals, goals.begin() + (lastOfHers + 1) % hers);
        for (int i = 0; i < Others; ++i) {
            Vector2 way = Random::InsideUnitCircle() * Farthest;
            Vector3 point = Target().TargetPosition() + Vector3{way.x, 0, way.y};
            if (auto floor = Navigation::NearestPoint(point, 0.5f)) goals.push_back(*floor);
        }
        auto way = [this](Vector3 goal) { return Distance(goal, Position()); };
        std::ranges::sort(goals.begin() + hers, goals.end(), {}, way);
        std::erase_if(goals, [&](Vector3 goal) { return way(goal) < ShortestWay || !Target().IsGoodPlace(goal); });
        return goals;
    }

    bool IsWayFree(Vector3 goal) const {
        constexpr float Berth = 3;
        Vector3 from = Position(), hero = Target().TargetPosition();
        std::vector<Vector3> way = Navigation::FindWay(from, goal);
        return !way.empty() && std::ranges::none_of(way, [&](Vector3 corner) {
            Vector3 start = std::exchange(from, corner), ahead = (corner - start).Normalized();
            float along = Dot(hero - start, ahead);
            return along > 0 && Distance(hero, start + ahead * std::min(along, Distance(start, corner))) < Berth;
        });
    }

    std::ptrdiff_t lastOfHers = 0;
    Vector3 place;
    bool isNew = true;
    float earliest = 0, latest = 0, nextChoice = 0;
};

}

void BossSniperStateMachine::OnCreated() {
    auto& enemy = *GetComponent<BossSniperBehavior>();
    auto aim = std::make_unique<SniperAimState>(enemy);
    auto shot = std::make_unique<SniperShotState>(enemy);
    auto begin = [](BossSniperStates state) {
        return [state](BossSniperStates& next) {
            next = state;
            return true;
        };
    };
    auto leave = [this, &enemy, &aim = *aim](BossSniperStates& next) {
        next = BossSniperStates::ChangingPosition;
        if (aim.IsRed()) return false;
        return !enemy.IsSeenAt(enemy.Position()) || (enemy.IsCrowded() && !std::exchange(hasMadeWay, true));
    };
    auto afterShot = [this, &shot = *shot](BossSniperStates& next) {
        next = BossSniperStates::ChangingPosition;
        hasMadeWay = false;
        return shot.IsFinished();
    };
    states[BossSniperStates::ChangingPosition] = {std::make_unique<ChangingPositionState>(enemy),
                                                  {{begin(BossSniperStates::Aiming), StateTransitionType::OnFinish}}};
    states[BossSniperStates::Aiming] = {std::move(aim),
                                        {{begin(BossSniperStates::Shooting), StateTransitionType::OnFinish}, {leave}}};
    states[BossSniperStates::Shooting] = {std::move(shot), {{afterShot}}};
}

}

#include "engine/navigation/NavigationAgent.h"

#include <algorithm>

#include "engine/core/Time.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/NavigationMesh.h"
#include "engine/scene/ComponentType.h"

namespace Engine {

ENGINE_COMPONENT(NavigationAgent)

namespace {

constexpr float LongestSlide = 1, OnMeshReach = 0.5f, Arrived = 0.05f;
constexpr float Patience = 1, GettingOn = 0.6f;  // seconds without getting so much nearer

std::vector<NavigationAgent*> agents;

Vector3 Flat(Vector3 v) { return v.WithY(0); }

// 1: right, -1: left. Whoever pushes aslant means that side; a thumb that trembles keeps to the one begun.
float SideToSlip(float toRight, float toLeft, float drift, float begun) {
    constexpr float aslant = 0.25f, quiteAslant = 0.4f, sameWay = 0.5f;
    bool hasBegun = std::abs(begun) > sameWay;
    if (std::abs(drift) > (hasBegun ? quiteAslant : aslant)) return drift > 0 ? 1.0f : -1.0f;
    bool isRight = hasBegun ? begun > 0 : toRight <= toLeft;
    return isRight ? 1.0f : -1.0f;
}

// How far to the side the way ahead is free; or as far as it was looked for.
float EndOfEdge(const NavigationMesh& mesh, Vector3 from, Vector3 ahead, Vector3 side, float reach) {
    constexpr float step = 0.1f, offTheEdge = 0.02f;
    float aside = step;
    for (; aside < reach; aside += step) {
        // Farther ahead than aside, or an edge aslant would seem to end.
        Vector3 beside = mesh.Slide(from, from + side * aside) - ahead * offTheEdge;
        if (mesh.IsFree(beside, beside + ahead * (aside + step))) break;
    }
    return aside;
}

// Behind a room's walls there is none.
bool IsFloorBehind(Vector3 edge, Vector3 ahead, float deepest) {
    constexpr float step = 0.5f;
    for (float depth = step; depth <= deepest; depth += step)
        if (Navigation::NearestPoint(edge + ahead * depth, 0.1f)) return true;
    return false;
}

}

void NavigationAgent::OnEnabled() {
    agents.push_back(this);
    lastPoint = Object().Position();
}

void NavigationAgent::OnDisabled() {
    std::erase(agents, this);
    ClearDestination();
}

bool NavigationAgent::IsOnMesh() const {
    return IsActiveAndEnabled() && Navigation::NearestPoint(Object().Position(), OnMeshReach);
}

void NavigationAgent::SetDestination(Vector3 point) {
    // Whoever chases somebody who runs away comes no nearer to him and isn't held up all the same.
    if (hasDestination) shortestWay += Distance(destination, point);
    destination = point;
    hasDestination = isWayOld = hasWalked = true;
}

void NavigationAgent::ClearDestination() {
    hasDestination = isWayOld = false;
    way.clear();
    velocity = {};
    pace = 0;
}

void NavigationAgent::SetStopped(bool stopped) {
    isStopped = stopped;
    if (!isStopped) return;
    velocity = {};
    pace = 0;
}

void NavigationAgent::Warp(Vector3 position) {
    Object().SetPosition(position);
    lastPoint = position;
    isWayOld = hasDestination;
}

void NavigationAgent::KeepOnMesh() {
    Vector3 position = Object().Position(), moved = Flat(position - lastPoint);
    if (moved == Vector3::Zero) return;
    const NavigationMesh* mesh = Navigation::Mesh();
    bool isSlide = mesh && moved.SquaredLength() <= LongestSlide * LongestSlide;
    Vector3 kept = isSlide ? SlipPastEnd(*mesh, moved, mesh->Slide(lastPoint, position)).WithY(position.y) : position;
    if (Flat(kept - position).SquaredLength() > 1e-8f) Object().SetPosition(kept);
    lastPoint = Object().Position();
}

// The end of an edge holds nobody up, nor does anything as narrow as himself, which his own body hides: where the way
// is free a little to the side, it leads there.
Vector3 NavigationAgent::SlipPastEnd(const NavigationMesh& mesh, Vector3 moved, Vector3 kept) {
    float length = moved.Length(), lost = length - Dot(kept - lastPoint, moved) / length;
    if (slipsPast == 0 || lost < length / 2) return kept;  // along an edge aslant one gets on anyway
    Vector3 ahead = moved / length, right{ahead.z, 0, -ahead.x};
    if (Time::Now() > slippingTill) slippingTo = {};
    constexpr float narrow = 2.4f;  // with the room that he needs on both sides
    float reach = std::max(narrow, detour);
    float toRight = EndOfEdge(mesh, kept, ahead, right, reach), toLeft = EndOfEdge(mesh, kept, ahead, -right, reach);
    float side = SideToSlip(toRight, toLeft, Dot(kept - lastPoint, right) / length, Dot(slippingTo, right));
    float aside = side > 0 ? toRight : toLeft;
    bool isFree =
        aside <= slipsPast || toRight + toLeft <= narrow || (aside < detour && IsFloorBehind(kept, ahead, 2 * detour));
    if (!isFree) return kept;
    constexpr float memory = 0.3f;
    slippingTo = right * side;
    slippingTill = Time::Now() + memory;
    return mesh.Slide(kept, kept + slippingTo * std::min(lost, aside));
}

float NavigationAgent::WayLeft() const {
    float length = 0;
    Vector3 from = Object().Position();
    for (auto corner = way.rbegin(); corner != way.rend(); ++corner)
        length += Flat(*corner - std::exchange(from, *corner)).Length();
    return length;
}

// Where the object is after another piece of its way. A long step leads round corners: it goes on from the last one.
Vector3 NavigationAgent::FollowWay(float length) {
    Vector3 position = Object().Position();
    while (!way.empty()) {
        Vector3 ahead = Flat(way.back() - position);
        float distance = ahead.Length();
        if (distance > length) return position + ahead * (length / distance);
        lastPoint = position = way.back().WithY(position.y);
        length -= distance;
        way.pop_back();
    }
    return position;
}

void NavigationAgent::Walk(float seconds) {
    const NavigationMesh* mesh = Navigation::Mesh();
    if (!IsWalker() || !mesh) return;
    Vector3 start = Object().Position();
    if (std::exchange(isWayOld, false)) {
        way = mesh->FindWay(start, destination);
        std::ranges::reverse(way);
    }
    float left = WayLeft() - stoppingDistance;
    if (left <= Arrived) {
        way.clear();
        pace = 0;
        return;
    }
    pace = MoveTowards(pace, speed, acceleration * seconds);
    Vector3 goal = FollowWay(std::min(pace * seconds, left)), direction = Flat(goal - start);
    Object().SetPosition(goal);
    if (direction.SquaredLength() > 1e-8f)
        Object().SetRotation(
            RotateTowards(Object().Rotation(), Quaternion::LookRotation(direction), angularSpeed * seconds));
    KeepOnMesh();
    // Somebody has pushed it off its way, and now there is a corner between.
    if (Flat(Object().Position() - goal).SquaredLength() > 1e-4f) isWayOld = true;
}

void NavigationAgent::MakeWayFor(const NavigationAgent& other, float share) {
    Vector3 there = other.Object().Position(), away = Flat(Object().Position() - there);
    float reach = radius + other.radius, overlap = reach - away.Length();
    if (overlap <= 0) return;
    away = away == Vector3::Zero ? Vector3::Right : away.Normalized();
    // Past him on the right, or two who meet head-on would hold each other up for ever. Not where he stands on the
    // goal.
    bool isPassing = !way.empty() && Flat(destination - there).SquaredLength() > reach * reach;
    isTouching |= isPassing;
    if (isPassing && isSqueezing) return;
    Vector3 aside = isPassing ? Vector3{-away.z, 0, away.x} * passingSide : Vector3::Zero;
    // Round somebody who stands right at a corner: faster than the way leads back to it.
    float sideways = std::max(overlap * share * 0.5f, other.IsWalker() ? 0 : pace * Time::Delta());
    Vector3 wanted = Object().Position() + away * (overlap * share) + aside * sideways;
    Object().SetPosition(wanted);
    KeepOnMesh();
    // On the left where a wall is on the right, and the other way round.
    if (Dot(wanted - Object().Position(), aside) > 0.001f) passingSide = -passingSide;
}

// Two who have stopped in the same place would look like one. Unhurriedly, or it would spoil their aim.
void NavigationAgent::StepAsideFrom(const NavigationAgent& other, float seconds) {
    constexpr float pace = 0.8f;
    Vector3 away = Flat(Object().Position() - other.Object().Position());
    float overlap = radius + other.radius - away.Length();
    if (overlap <= 0) return;
    away = away == Vector3::Zero ? Vector3::Right : away.Normalized();
    Object().SetPosition(Object().Position() + away * std::min(overlap, pace * seconds));
    KeepOnMesh();
}

// Whoever gets nowhere for a while squeezes past the others until he is free of them.
void NavigationAgent::NoticeHoldUp(float seconds) {
    secondsHeldUp += seconds;
    float left = WayLeft();
    // A way that has become much longer leads to another goal.
    if (way.empty() || left < shortestWay - GettingOn || left > shortestWay + 5 * GettingOn) {
        shortestWay = left;
        secondsHeldUp = 0;
    }
    isSqueezing = std::exchange(isTouching, false) && (isSqueezing || secondsHeldUp > Patience);
}

void Navigation::MoveAgents() {
    float seconds = Time::Delta();
    std::vector<Vector3> starts;
    for (NavigationAgent* agent : agents) {
        // Whoever was knocked back goes on from where he is.
        if (agent->hasDestination && agent->Object().Position() != agent->lastPoint) agent->isWayOld = true;
        agent->KeepOnMesh();
        starts.push_back(agent->Object().Position());
    }
    if (seconds <= 0) return;
    for (NavigationAgent* agent : agents) agent->Walk(seconds);
    // Walkers make way for those who stand: to push them about would spoil their aim.
    for (std::size_t i = 0; i < agents.size(); ++i)
        for (std::size_t j = i + 1; j < agents.size(); ++j) {
            NavigationAgent &a = *agents[i], &b = *agents[j];
            if (a.IsWalker()) a.MakeWayFor(b, b.IsWalker() ? 0.5f : 1);
            if (b.IsWalker()) b.MakeWayFor(a, 1);
            if (a.IsWalker() || b.IsWalker() || !a.hasWalked || !b.hasWalked) continue;
            a.StepAsideFrom(b, seconds);
            b.StepAsideFrom(a, seconds);
        }
    for (NavigationAgent* agent : agents) agent->NoticeHoldUp(seconds);
    for (std::size_t i = 0; i < agents.size(); ++i)
        agents[i]->velocity = agents[i]->way.empty() ? Vector3::Zero : Flat(agents[i]->lastPoint - starts[i]) / seconds;
}

}

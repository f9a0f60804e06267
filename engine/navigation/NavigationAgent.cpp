#include "engine/navigation/NavigationAgent.h"

#include <algorithm>

#include "engine/core/Time.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/NavigationMesh.h"
#include "engine/scene/ComponentType.h"

namespace Engine {

ENGINE_COMPONENT(NavigationAgent)

namespace {

constexpr float LongestSlide = 1, OnMeshReach = 0.5f;

std::vector<NavigationAgent*> agents;

Vector3 Flat(Vector3 v) { return v.WithY(0); }

}

void NavigationAgent::OnEnabled() {
    agents.push_back(this);
    hasLastPoint = false;
}

void NavigationAgent::OnDisabled() {
    std::erase(agents, this);
    ClearDestination();
    velocity = {};
}

bool NavigationAgent::IsOnMesh() const {
    return IsActiveAndEnabled() && Navigation::NearestPoint(Object().Position(), OnMeshReach);
}

void NavigationAgent::SetDestination(Vector3 point) {
    destination = point;
    hasDestination = true;
    if (const NavigationMesh* mesh = Navigation::Mesh()) way = mesh->FindWay(Object().Position(), point);
    std::ranges::reverse(way);
}

void NavigationAgent::ClearDestination() {
    hasDestination = false;
    way.clear();
}

void NavigationAgent::SetStopped(bool stopped) {
    isStopped = stopped;
    if (isStopped) velocity = {};
}

void NavigationAgent::Warp(Vector3 position) {
    Object().SetPosition(position);
    hasLastPoint = false;
    if (hasDestination) SetDestination(destination);
}

float NavigationAgent::RemainingDistance() const {
    float distance = 0;
    Vector3 from = Object().Position();
    for (auto corner = way.rbegin(); corner != way.rend(); ++corner) {
        distance += Flat(*corner - from).Length();
        from = *corner;
    }
    return distance;
}

void NavigationAgent::StayOnMesh() {
    Vector3 position = Object().Position();
    Vector3 moved = Flat(position - lastPoint);
    if (!hasLastPoint || moved.SquaredLength() > LongestSlide * LongestSlide) {
        hasLastPoint = true;
        lastPoint = position;
        return;
    }
    if (moved == Vector3::Zero) return;
    Vector3 kept = Navigation::Mesh() ? Navigation::Mesh()->Slide(lastPoint, position).WithY(position.y) : position;
    if (Flat(kept - position).SquaredLength() > 1e-8f) Object().SetPosition(kept);
    lastPoint = kept;
}

void NavigationAgent::Walk(float seconds) {
    if (isStopped || way.empty() || seconds <= 0) {
        if (way.empty()) velocity = {};
        return;
    }
    Vector3 position = Object().Position();
    if (RemainingDistance() <= std::max(stoppingDistance, 0.05f)) {
        way.clear();
        velocity = {};
        return;
    }
    while (way.size() > 1 && Flat(way.back() - position).Length() < 0.1f) way.pop_back();
    Vector3 direction = Flat(way.back() - position).Normalized();
    float reached = MoveTowards(velocity.Length(), speed, acceleration * seconds);
    velocity = direction * reached;
    float step = std::min(reached * seconds, Flat(way.back() - position).Length());
    Object().SetPosition(position + direction * step);
    if (direction != Vector3::Zero)
        Object().SetRotation(RotateTowards(Object().Rotation(), Quaternion::LookRotation(direction), angularSpeed * seconds));
    StayOnMesh();
}

void Navigation::MoveAgents() {
    std::vector<Ref<NavigationAgent>> moving;
    for (NavigationAgent* agent : agents) moving.push_back(agent);
    for (const auto& agent : moving) {
        agent->StayOnMesh();
        agent->Walk(Time::Delta());
    }
    // Walkers give way to each other; whoever is moved by others stays where he was put.
    for (std::size_t i = 0; i < moving.size(); ++i)
        for (std::size_t j = i + 1; j < moving.size(); ++j) {
            NavigationAgent &a = *moving[i], &b = *moving[j];
            if (!a.hasDestination || !b.hasDestination) continue;
            Vector3 between = Flat(b.Object().Position() - a.Object().Position());
            float overlap = a.radius + b.radius - between.Length();
            if (overlap <= 0) continue;
            Vector3 push = (between == Vector3::Zero ? Vector3::Right : between.Normalized()) * (overlap * 0.5f);
            a.Object().SetPosition(a.Object().Position() - push);
            b.Object().SetPosition(b.Object().Position() + push);
            a.StayOnMesh();
            b.StayOnMesh();
        }
}

}

#include "engine/physics/Physics.h"

#include <algorithm>

#include "engine/physics/Bodies.h"
#include "engine/physics/Contacts.h"
#include "engine/physics/ShapeStore.h"

namespace Engine {

namespace {

// Calls back for every collider that a ray may hit, nearest first or not, until the callback shortens the ray.
template <class Report>
void WalkRay(Vector3 origin, Vector3 direction, float length, std::uint32_t layers, Triggers triggers, const Report& report) {
    auto inverse = [](float way) { return std::fabs(way) < 1e-12f ? 1e12f : 1 / way; };
    Vector3 per{inverse(direction.x), inverse(direction.y), inverse(direction.z)};
    for (const ShapeStore::Entry& entry : ShapeStore::Current()) {
        if (!(entry.layer & layers) || (entry.isTrigger && triggers == Triggers::Ignore)) continue;
        Vector3 a = (entry.low - origin) * per, b = (entry.high - origin) * per;
        float enter = std::max({std::min(a.x, b.x), std::min(a.y, b.y), std::min(a.z, b.z), 0.0f});
        float leave = std::min({std::max(a.x, b.x), std::max(a.y, b.y), std::max(a.z, b.z), length});
        if (enter > leave) continue;
        if (auto hit = entry.shape.Raycast(origin, direction, length))
            length = report(RayHit{entry.collider, origin + direction * hit->distance, hit->normal, hit->distance});
    }
}

}

std::optional<RayHit> Physics::Raycast(Vector3 origin, Vector3 direction, float length, std::uint32_t layers,
                                       Triggers triggers) {
    std::optional<RayHit> nearest;
    WalkRay(origin, direction.Normalized(), length, layers, triggers, [&](const RayHit& hit) {
        if (!nearest || hit.distance < nearest->distance) nearest = hit;
        return nearest->distance;
    });
    return nearest;
}

std::vector<RayHit> Physics::RaycastAll(Vector3 origin, Vector3 direction, float length, std::uint32_t layers,
                                        Triggers triggers) {
    std::vector<RayHit> hits;
    WalkRay(origin, direction.Normalized(), length, layers, triggers, [&](const RayHit& hit) {
        hits.push_back(hit);
        return length;
    });
    std::ranges::sort(hits, {}, &RayHit::distance);
    return hits;
}

int Physics::OverlapSphere(Vector3 center, float radius, std::span<Collider*> found, std::uint32_t layers, Triggers triggers) {
    std::size_t count = 0;
    for (const ShapeStore::Entry& entry : ShapeStore::Current()) {
        if (count == found.size()) break;
        if (!(entry.layer & layers) || (entry.isTrigger && triggers == Triggers::Ignore)) continue;
        if (entry.shape.Touches(center, radius)) found[count++] = entry.collider;
    }
    return static_cast<int>(count);
}

void Physics::Simulate() {
    Bodies::Step();
    Contacts::Deliver();
}

}

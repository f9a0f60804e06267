/*
 * Answers rays and sphere overlaps from the stored entries of the asked layers, and runs the
 * physics step. Both ray queries share one walk, which rejects entries by their world bounds
 * before it asks the exact shape; they differ in the remaining length their callbacks return. The
 * store renews its entries when a layer is read, so a query needs no call before it.
 */
#include "engine/physics/Physics.h"

#include <algorithm>

#include "engine/physics/Bodies.h"
#include "engine/physics/Contacts.h"
#include "engine/physics/ShapeStore.h"

namespace Engine {

namespace {

template <class Visit>
void Walk(std::uint32_t layers, Triggers triggers, const Visit& visit) {
    // Bit n stands for layer n: a mask of 5, binary 101, visits layers 0 and 2, and the loop ends
    // once no bits are left.
    for (int layer = 0; layers; ++layer, layers >>= 1) {
        if (!(layers & 1)) continue;
        for (const ShapeStore::Entry& entry : ShapeStore::OnLayer(layer))
            if (!entry.isTrigger || triggers == Triggers::Hit) visit(entry);
    }
}

// Every hit is reported, in no order. The answer is how far the ray still matters.
template <class Report>
void WalkRay(Vector3 origin, Vector3 direction, float length, std::uint32_t layers, Triggers triggers,
             const Report& report) {
    // This box surrounds the whole ray and does not shrink with length; a nearer hit shortens only
    // the exact test.
    Vector3 end = origin + direction * length, low = Min(origin, end), high = Max(origin, end);
    Walk(layers, triggers, [&](const ShapeStore::Entry& entry) {
        if (entry.low.x > high.x || low.x > entry.high.x || entry.low.z > high.z || low.z > entry.high.z ||
            entry.low.y > high.y || low.y > entry.high.y)
            return;
        if (auto hit = entry.shape.Raycast(origin, direction, length))
            length = report(RayHit{entry.collider, origin + direction * hit->distance, hit->normal, hit->distance});
    });
}

}

std::optional<RayHit> Physics::Raycast(Vector3 origin, Vector3 direction, float length, std::uint32_t layers,
                                       Triggers triggers) {
    std::optional<RayHit> nearest;
    WalkRay(origin, direction.Normalized(), length, layers, triggers, [&](const RayHit& hit) {
        if (!nearest || hit.distance < nearest->distance) nearest = hit;
        // Later shapes are asked only as far as the best hit so far.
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

int Physics::OverlapSphere(Vector3 center, float radius, std::span<Collider*> found, std::uint32_t layers,
                           Triggers triggers) {
    std::size_t count = 0;
    Walk(layers, triggers, [&](const ShapeStore::Entry& entry) {
        // The point of the entry's box nearest to the center. With the center at x = 5, the box
        // ending at x = 3 and radius 1.5, the squared gap 4 exceeds 2.25 and the exact test is
        // spared.
        Vector3 nearest = Min(Max(center, entry.low), entry.high);
        if (count == found.size() || (nearest - center).SquaredLength() > radius * radius) return;
        if (entry.shape.Touches(center, radius)) found[count++] = entry.collider;
    });
    return static_cast<int>(count);
}

void Physics::Simulate() {
    Bodies::Step();
    Contacts::Deliver();
}

}

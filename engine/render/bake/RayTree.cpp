#include "engine/render/bake/RayTree.h"

#include <algorithm>
#include <array>
#include <limits>

namespace Engine {

namespace {

constexpr float Endless = std::numeric_limits<float>::max();
constexpr std::size_t LeafSize = 4;
constexpr int Slices = 12;

float Along(Vector3 v, int axis) { return axis == 0 ? v.x : axis == 1 ? v.y : v.z; }

struct Box {
    Vector3 low{Endless, Endless, Endless}, high{-Endless, -Endless, -Endless};
    void Include(Vector3 otherLow, Vector3 otherHigh) {
        low = Min(low, otherLow);
        high = Max(high, otherHigh);
    }
    float Surface() const {
        Vector3 size = high - low;
        return size.x < 0 ? 0 : size.x * size.y + size.y * size.z + size.z * size.x;
    }
};

}

RayTree::RayTree(const std::vector<Triangle>& triangles) {
    std::vector<Entry> entries;
    for (const Triangle& triangle : triangles) {
        Vector3 low = Min(Min(triangle.a, triangle.b), triangle.c), high = Max(Max(triangle.a, triangle.b), triangle.c);
        entries.push_back({low, high, (low + high) * 0.5f, static_cast<std::uint32_t>(entries.size())});
    }
    faces.reserve(entries.size());
    Build(entries, 0, entries.size(), triangles);
}

// Cuts where the two halves have the least surface for the triangles in them.
void RayTree::Build(std::vector<Entry>& entries, std::size_t first, std::size_t end,
                    const std::vector<Triangle>& triangles) {
    Box box, middles;
    for (std::size_t i = first; i < end; ++i) {
        box.Include(entries[i].low, entries[i].high);
        middles.Include(entries[i].middle, entries[i].middle);
    }
    std::size_t place = nodes.size();
    nodes.push_back(
        {box.low, box.high, static_cast<std::uint32_t>(faces.size()), static_cast<std::uint32_t>(end - first)});
    Vector3 spread = middles.high - middles.low;
    int axis = spread.x >= spread.y && spread.x >= spread.z ? 0 : spread.y >= spread.z ? 1 : 2;
    float start = Along(middles.low, axis), length = Along(spread, axis);
    if (end - first <= LeafSize || length <= 0) {
        for (std::size_t i = first; i < end; ++i) {
            const Triangle& triangle = triangles[entries[i].triangle];
            faces.push_back({triangle.a, triangle.b - triangle.a, triangle.c - triangle.a, entries[i].triangle});
        }
        return;
    }

    auto sliceOf = [&](const Entry& entry) {
        return std::min(static_cast<int>((Along(entry.middle, axis) - start) / length * Slices), Slices - 1);
    };
    std::array<Box, Slices> boxes;
    std::array<int, Slices> counts{};
    for (std::size_t i = first; i < end; ++i) {
        auto slice = static_cast<std::size_t>(sliceOf(entries[i]));
        boxes[slice].Include(entries[i].low, entries[i].high);
        ++counts[slice];
    }
    int bestCut = Slices / 2;
    float leastCost = Endless;
    for (int cut = 1; cut < Slices; ++cut) {
        Box left, right;
        int leftCount = 0, rightCount = 0;
        for (int slice = 0; slice < Slices; ++slice) {
            auto i = static_cast<std::size_t>(slice);
            if (counts[i] == 0) continue;
            (slice < cut ? left : right).Include(boxes[i].low, boxes[i].high);
            (slice < cut ? leftCount : rightCount) += counts[i];
        }
        float cost = left.Surface() * static_cast<float>(leftCount) + right.Surface() * static_cast<float>(rightCount);
        if (leftCount == 0 || rightCount == 0 || cost >= leastCost) continue;
        leastCost = cost;
        bestCut = cut;
    }
    auto begin = entries.begin() + static_cast<std::ptrdiff_t>(first);
    auto middle = std::partition(begin, entries.begin() + static_cast<std::ptrdiff_t>(end),
                                 [&](const Entry& entry) { return sliceOf(entry) < bestCut; });
    std::size_t split = first + static_cast<std::size_t>(middle - begin);
    nodes[place].count = 0;
    Build(entries, first, split, triangles);
    nodes[place].first = static_cast<std::uint32_t>(nodes.size());
    Build(entries, split, end, triangles);
}

namespace {

// Four numbers in one register of the processor, on phones as on desktops.
using Four = float __attribute__((vector_size(16)));
using Mask = std::int32_t __attribute__((vector_size(16)));

bool IsAnySet(const Mask& mask) {
    auto halves = reinterpret_cast<const std::int64_t __attribute__((vector_size(16), may_alias))&>(mask);
    return (halves[0] | halves[1]) != 0;
}

}

struct RayTree::Rays {
    static constexpr std::size_t Registers = FanSize / 4;
    struct Part {
        Four x, y, z;
        Four speedX, speedY, speedZ;  // one over the direction
        Four distance;                // to the nearest hit so far; 0 once a ray needs no more answers
        Mask triangle;
    };
    std::array<Part, Registers> parts;

    explicit Rays(const Fan& directions) {
        auto inverse = [](float value) { return 1 / (std::fabs(value) < 1e-9f ? 1e-9f : value); };
        for (std::size_t i = 0; i < FanSize; ++i) {
            Part& part = parts[i / 4];
            const Vector3& direction = directions[i];
            part.x[i % 4] = direction.x;
            part.y[i % 4] = direction.y;
            part.z[i % 4] = direction.z;
            part.speedX[i % 4] = inverse(direction.x);
            part.speedY[i % 4] = inverse(direction.y);
            part.speedZ[i % 4] = inverse(direction.z);
            part.distance[i % 4] = Endless;
            part.triangle[i % 4] = -1;
        }
    }

    // The corners of the box as seen from the rays' origin.
    bool Enter(Vector3 low, Vector3 high) const {
        for (const Part& part : parts) {
            Four ax = low.x * part.speedX, bx = high.x * part.speedX;
            Four ay = low.y * part.speedY, by = high.y * part.speedY;
            Four az = low.z * part.speedZ, bz = high.z * part.speedZ;
            Four enter = ax < bx ? ax : bx, leave = ax < bx ? bx : ax;
            Four enterY = ay < by ? ay : by, leaveY = ay < by ? by : ay;
            Four enterZ = az < bz ? az : bz, leaveZ = az < bz ? bz : az;
            enter = enter > enterY ? enter : enterY;
            enter = enter > enterZ ? enter : enterZ;
            enter = enter > 0 ? enter : Four{};
            leave = leave < leaveY ? leave : leaveY;
            leave = leave < leaveZ ? leave : leaveZ;
            if (IsAnySet((enter <= leave) & (enter < part.distance))) return true;
        }
        return false;
    }
};

// The nearer half first, as seen along the middle of the rays.
template <bool UntilBlocked>
void RayTree::Follow(Vector3 origin, Vector3 around, Rays& rays) const {
    std::array<std::uint32_t, 64> waiting;
    std::size_t count = 0;
    if (nodes.empty()) return;
    waiting[count++] = 0;
    while (count > 0) {
        std::uint32_t place = waiting[--count];
        const Node& node = nodes[place];
        if (!rays.Enter(node.low - origin, node.high - origin)) continue;
        if (node.count == 0) {
            const Node &one = nodes[place + 1], &other = nodes[node.first];
            bool isOneNearer = Dot(one.low + one.high - other.low - other.high, around) < 0;
            waiting[count++] = isOneNearer ? node.first : place + 1;
            waiting[count++] = isOneNearer ? place + 1 : node.first;
            continue;
        }
        for (std::uint32_t i = node.first; i < node.first + node.count; ++i) {
            const Face& face = faces[i];
            Vector3 toOrigin = origin - face.corner;
            Vector3 flat = Cross(face.sideC, face.sideB);
            Vector3 alongB = Cross(face.sideC, toOrigin), alongC = Cross(toOrigin, face.sideB);
            float depth = Dot(face.sideC, alongC);
            for (Rays::Part& part : rays.parts) {
                Four scale = 1 / (part.x * flat.x + part.y * flat.y + part.z * flat.z);
                Four b = (part.x * alongB.x + part.y * alongB.y + part.z * alongB.z) * scale;
                Four c = (part.x * alongC.x + part.y * alongC.y + part.z * alongC.z) * scale;
                Four distance = depth * scale;
                Mask isHit = (b >= 0) & (c >= 0) & (b + c <= 1) & (distance > 0) & (distance < part.distance);
                part.distance = isHit ? (UntilBlocked ? Four{} : distance) : part.distance;
                part.triangle = isHit ? Mask{} + static_cast<std::int32_t>(face.triangle) : part.triangle;
            }
        }
    }
}

std::array<RayTree::Hit, RayTree::FanSize> RayTree::Nearest(Vector3 origin, const Fan& directions) const {
    Rays rays(directions);
    Follow<false>(origin, directions[0] + directions[FanSize - 1], rays);
    std::array<Hit, FanSize> hits;
    for (std::size_t i = 0; i < FanSize; ++i)
        hits[i] = {rays.parts[i / 4].triangle[i % 4], rays.parts[i / 4].distance[i % 4]};
    return hits;
}

bool RayTree::IsAnyFree(Vector3 origin, const Fan& directions) const {
    Rays rays(directions);
    Follow<true>(origin, directions[0] + directions[FanSize - 1], rays);
    return std::ranges::any_of(rays.parts, [](const Rays::Part& part) { return IsAnySet(part.triangle < 0); });
}

}

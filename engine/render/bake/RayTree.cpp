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

template <bool AnyIsEnough>
RayTree::Hit RayTree::Follow(Vector3 origin, Vector3 direction) const {
    auto inverse = [](float value) { return 1 / (std::fabs(value) < 1e-9f ? 1e-9f : value); };
    Vector3 speed{inverse(direction.x), inverse(direction.y), inverse(direction.z)};
    Hit hit{-1, Endless};
    auto entersAt = [&](const Node& node) {
        Vector3 a = (node.low - origin) * speed, b = (node.high - origin) * speed;
        float enter = std::max(std::max(std::min(a.x, b.x), std::min(a.y, b.y)), std::max(std::min(a.z, b.z), 0.0f));
        float leave = std::min(std::min(std::max(a.x, b.x), std::max(a.y, b.y)), std::max(a.z, b.z));
        return enter <= leave && enter < hit.distance ? enter : Endless;
    };

    std::array<std::uint32_t, 64> waiting;
    std::size_t count = 0;
    if (nodes.empty() || entersAt(nodes[0]) == Endless) return hit;
    for (std::uint32_t place = 0;;) {
        const Node& node = nodes[place];
        if (node.count == 0) {
            std::uint32_t nearer = place + 1, farther = node.first;
            float enterNearer = entersAt(nodes[nearer]), enterFarther = entersAt(nodes[farther]);
            if (enterFarther < enterNearer) {
                std::swap(nearer, farther);
                std::swap(enterNearer, enterFarther);
            }
            if (enterNearer != Endless) {
                if (enterFarther != Endless && count < waiting.size()) waiting[count++] = farther;
                place = nearer;
                continue;
            }
        }
        for (std::uint32_t i = node.first; i < node.first + node.count; ++i) {
            const Face& face = faces[i];
            Vector3 p = Cross(direction, face.sideC);
            float determinant = Dot(face.sideB, p);
            if (std::fabs(determinant) < 1e-12f) continue;
            Vector3 toOrigin = origin - face.corner;
            float u = Dot(toOrigin, p) / determinant;
            if (u < 0 || u > 1) continue;
            Vector3 q = Cross(toOrigin, face.sideB);
            float v = Dot(direction, q) / determinant;
            if (v < 0 || u + v > 1) continue;
            float distance = Dot(face.sideC, q) / determinant;
            if (distance <= 0 || distance >= hit.distance) continue;
            hit = {static_cast<int>(face.triangle), distance};
            if (AnyIsEnough) return hit;
        }
        do {
            if (count == 0) return hit;
            place = waiting[--count];
        } while (entersAt(nodes[place]) == Endless);
    }
}

RayTree::Hit RayTree::Nearest(Vector3 origin, Vector3 direction) const { return Follow<false>(origin, direction); }
bool RayTree::IsFree(Vector3 origin, Vector3 direction) const { return Follow<true>(origin, direction).triangle < 0; }

}

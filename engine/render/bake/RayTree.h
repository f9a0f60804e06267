#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "engine/core/Matrix.h"

namespace Engine {

// Many triangles in a tree of boxes, to find quickly what rays meet.
class RayTree {
public:
    struct Triangle {
        Vector3 a, b, c;
    };
    explicit RayTree(const std::vector<Triangle>& triangles);

    struct Hit {
        int triangle = -1;  // its place in the list; -1: the ray meets nothing
        float distance = 0;
    };
    // Rays that leave one point in about the same direction meet the same boxes, so eight cost little more than two.
    static constexpr std::size_t FanSize = 8;
    using Fan = std::array<Vector3, FanSize>;
    std::array<Hit, FanSize> Nearest(Vector3 origin, const Fan& directions) const;
    bool IsAnyFree(Vector3 origin, const Fan& directions) const;  // one has nothing in its way, however far

private:
    struct Rays;
    struct Node {
        Vector3 low, high;
        std::uint32_t first;  // triangle of a leaf, or the second child; the first one follows its parent
        std::uint32_t count;  // 0: has children
    };
    struct Face {
        Vector3 corner, sideB, sideC;
        std::uint32_t triangle;
    };
    struct Entry {
        Vector3 low, high, middle;
        std::uint32_t triangle;
    };
    void Build(std::vector<Entry>& entries, std::size_t first, std::size_t end, const std::vector<Triangle>& triangles);
    template <bool UntilBlocked>
    void Follow(Vector3 origin, Vector3 around, Rays& rays) const;

    std::vector<Node> nodes;
    std::vector<Face> faces;
};

}

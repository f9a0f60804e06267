#pragma once

#include <cstdint>
#include <vector>

#include "engine/physics/Collider.h"
#include "engine/physics/PhysicsShape.h"

namespace Engine {

// The shapes of all colliders that are on, side by side in memory, so that a ray passes over hundreds of them quickly.
class ShapeStore {
public:
    struct Entry {
        Vector3 low, high;          // around the shape
        std::uint32_t layer;        // as a bit
        bool isTrigger;
        Collider* collider;
        PhysicsShape shape;
    };

    static void Add(Collider& collider);
    static void Remove(Collider& collider);
    static void MarkOutOfDate(Collider& collider);
    // All entries, brought up to date with what has moved.
    static const std::vector<Entry>& Current();
    // Another number whenever a solid collider has come, gone or moved.
    static std::int64_t SolidVersion() { return solidVersion; }
    static PhysicsShape ShapeOf(const Collider& collider) { return collider.MakeShape(); }

private:
    static void Update(Entry& entry);
    static inline std::vector<Entry> entries;
    static inline std::vector<Collider*> outOfDate;
    static inline std::int64_t solidVersion = 0;
};

}

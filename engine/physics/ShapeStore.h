#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "engine/physics/Collider.h"
#include "engine/physics/PhysicsShape.h"

namespace Engine {

// The shapes of all colliders that are on: those of a layer side by side, so that a question passes over hundreds of
// them quickly. (Measured against Bullet's broadphase with the bullets of the heaviest fight: this is the faster one.)
class ShapeStore {
public:
    struct Entry {
        Vector3 low, high;  // around the shape
        bool isTrigger;
        Collider* collider;
        std::int64_t version;  // another number whenever something about it has changed
        PhysicsShape shape;
    };

    static void Add(Collider& collider);
    static void Remove(Collider& collider);
    static void MarkOutOfDate(Collider& collider);

    // As everything stands now, whatever has moved since the last question.
    static const std::vector<Entry>& OnLayer(int layer) {
        if (!outOfDate.empty()) BringUpToDate();
        return shelves[static_cast<std::size_t>(layer)];
    }

    static PhysicsShape ShapeOf(const Collider& collider) { return collider.MakeShape(); }

private:
    static void BringUpToDate();
    static void TakeOffShelf(Collider& collider);
    static void PutOnShelf(Collider& collider);

    static inline std::array<std::vector<Entry>, 32> shelves;
    static inline std::vector<Collider*> outOfDate;
    static inline std::int64_t lastVersion = 0, lastSwitchedOn = 0;
};

}

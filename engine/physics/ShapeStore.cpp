/*
 * Keeps one entry for each collider that is on, in the vector of its layer. A change only lists
 * the collider as out of date; its shape and bounds are made anew when a layer is next read. The
 * collider's shelf and slot must match its place in the vectors, as entries are found by them
 * without a search.
 */
#include "engine/physics/ShapeStore.h"

#include <algorithm>

namespace Engine {

namespace {

int ShelfOf(const Collider& collider) { return collider.Object().Layer() & 31; }

}

void ShapeStore::PutOnShelf(Collider& collider) {
    collider.shelf = ShelfOf(collider);
    auto& shelf = shelves[static_cast<std::size_t>(collider.shelf)];
    collider.slot = static_cast<int>(shelf.size());
    shelf.push_back({{}, {}, false, &collider, 0, {}});
}

void ShapeStore::TakeOffShelf(Collider& collider) {
    auto& shelf = shelves[static_cast<std::size_t>(collider.shelf)];
    // The last entry fills the gap, so its collider gets the freed slot. Setting -1 must come
    // last, since both may be the same collider.
    shelf.back().collider->slot = collider.slot;
    std::swap(shelf[static_cast<std::size_t>(collider.slot)], shelf.back());
    shelf.pop_back();
    collider.slot = -1;
}

void ShapeStore::Add(Collider& collider) {
    collider.switchedOn = ++lastSwitchedOn;
    PutOnShelf(collider);
    MarkOutOfDate(collider);
}

void ShapeStore::Remove(Collider& collider) {
    // A pointer left in the list would be brought up to date after the collider has gone.
    if (collider.isOutOfDate) std::erase(outOfDate, &collider);
    collider.isOutOfDate = false;
    TakeOffShelf(collider);
}

void ShapeStore::MarkOutOfDate(Collider& collider) {
    if (collider.slot < 0 || collider.isOutOfDate) return;
    collider.isOutOfDate = true;
    outOfDate.push_back(&collider);
}

void ShapeStore::BringUpToDate() {
    constexpr float nowhere = 1e9f;
    for (Collider* collider : outOfDate) {
        collider->isOutOfDate = false;
        if (collider->shelf != ShelfOf(*collider)) {
            TakeOffShelf(*collider);
            PutOnShelf(*collider);
        }
        // Looked up only now, because changing shelves gives the collider a new slot.
        Entry& entry = shelves[static_cast<std::size_t>(collider->shelf)][static_cast<std::size_t>(collider->slot)];
        entry.shape = collider->MakeShape();
        // A shape that is nothing becomes a single far point, which the bounds tests of ordinary
        // queries reject.
        Bounds bounds = entry.shape.IsNothing() ? Bounds{Vector3::One * nowhere, {}} : entry.shape.WorldBounds();
        entry.low = bounds.Low();
        entry.high = bounds.High();
        entry.isTrigger = collider->IsTrigger();
        entry.version = ++lastVersion;
    }
    outOfDate.clear();
}

}

#include "engine/physics/ShapeStore.h"

#include <algorithm>

#include "engine/physics/RigidBody.h"

namespace Engine {

void ShapeStore::Add(Collider& collider) {
    collider.slot = static_cast<int>(entries.size());
    entries.push_back({{}, {}, 0, false, &collider, {}});
    MarkOutOfDate(collider);
}

void ShapeStore::Remove(Collider& collider) {
    if (collider.isOutOfDate) std::erase(outOfDate, &collider);
    collider.isOutOfDate = false;
    solidVersion += !collider.IsTrigger();
    entries.back().collider->slot = collider.slot;
    std::swap(entries[static_cast<std::size_t>(collider.slot)], entries.back());
    entries.pop_back();
    collider.slot = -1;
}

void ShapeStore::MarkOutOfDate(Collider& collider) {
    if (collider.slot < 0 || collider.isOutOfDate) return;
    collider.isOutOfDate = true;
    outOfDate.push_back(&collider);
}

const std::vector<ShapeStore::Entry>& ShapeStore::Current() {
    for (Collider* collider : outOfDate) {
        collider->isOutOfDate = false;
        Update(entries[static_cast<std::size_t>(collider->slot)]);
    }
    outOfDate.clear();
    return entries;
}

void ShapeStore::Update(Entry& entry) {
    entry.shape = ShapeOf(*entry.collider);
    Bounds bounds = entry.shape.WorldBounds();
    entry.low = bounds.Low();
    entry.high = bounds.High();
    entry.layer = 1u << (entry.collider->Object().Layer() & 31);
    entry.isTrigger = entry.collider->IsTrigger();
    solidVersion += !entry.isTrigger && !entry.collider->GetComponent<RigidBody>();
}

}

#include "engine/physics/Contacts.h"

#include <algorithm>
#include <map>
#include <vector>

#include "engine/physics/ShapeStore.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Lifecycle.h"

namespace Engine {

namespace {

struct Pair {
    Ref<Collider> a, b;
};
using PairKey = std::pair<std::int64_t, std::int64_t>;
std::map<PairKey, Pair> touching;

// Pairs of colliders that touch, at least one of them a trigger, on layers that meet.
std::map<PairKey, Pair> FindPairs() {
    std::map<PairKey, Pair> pairs;
    std::vector<const ShapeStore::Entry*> order;
    for (const ShapeStore::Entry& entry : ShapeStore::Current())
        if (Layers::MeetingMask(entry.collider->Object().Layer()) != 0) order.push_back(&entry);
    std::ranges::sort(order, {}, [](const ShapeStore::Entry* entry) { return entry->low.x; });
    for (std::size_t i = 0; i < order.size(); ++i) {
        const ShapeStore::Entry& a = *order[i];
        std::uint32_t meets = Layers::MeetingMask(a.collider->Object().Layer());
        for (std::size_t j = i + 1; j < order.size() && order[j]->low.x <= a.high.x; ++j) {
            const ShapeStore::Entry& b = *order[j];
            if (!(meets & b.layer) || !(a.isTrigger || b.isTrigger)) continue;
            if (a.low.z > b.high.z || b.low.z > a.high.z || a.low.y > b.high.y || b.low.y > a.high.y) continue;
            if (&a.collider->Object() == &b.collider->Object() || !a.shape.Touches(b.shape)) continue;
            auto [first, second] = std::minmax({a.collider->InstanceId(), b.collider->InstanceId()});  // by value
            pairs.emplace(PairKey(first, second), Pair{a.collider, b.collider});
        }
    }
    return pairs;
}

bool IsOn(const Ref<Collider>& collider) { return collider && collider->IsActiveAndEnabled(); }

void Tell(const Pair& pair, const char* name, void (Component::*operation)(Collider&)) {
    for (auto [listener, other] : {std::pair(pair.a, pair.b), std::pair(pair.b, pair.a)}) {
        if (!listener) continue;
        std::vector<Ref<Component>> components;
        for (Component* component : listener->Object().GetComponents<Component>()) components.push_back(component);
        for (const Ref<Component>& component : components)
            // What happened in an earlier reaction may have ended this contact.
            if (component && component->HasBeenCreated() && IsOn(listener) && IsOn(other))
                Lifecycle::Guard(*component, name, [&] { ((*component).*operation)(*other); });
    }
}

}

void Contacts::Deliver() {
    std::map<PairKey, Pair> before = std::exchange(touching, FindPairs());
    std::vector<Pair> left, entered, stayed;
    for (const auto& [key, pair] : before)
        // A collider that was switched off ends its contacts without a word.
        if (!touching.contains(key) && IsOn(pair.a) && IsOn(pair.b)) left.push_back(pair);
    for (const auto& [key, pair] : touching) (before.contains(key) ? stayed : entered).push_back(pair);
    for (const Pair& pair : left) Tell(pair, "OnTriggerLeft", &Component::OnTriggerLeft);
    for (const Pair& pair : entered) Tell(pair, "OnTriggerEntered", &Component::OnTriggerEntered);
    for (const Pair& pair : stayed) Tell(pair, "OnTriggerStayed", &Component::OnTriggerStayed);
}

}

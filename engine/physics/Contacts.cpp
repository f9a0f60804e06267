/*
 * Finds pairs of touching colliders, at least one of them a trigger, and tells the components on
 * both objects. Deliver compares the pairs of this call with those of the last and sorts them into
 * left, entered and stayed. The three lists are complete before the first component is told,
 * because a reaction may switch off, move or destroy colliders. Tell therefore checks again before
 * every reaction whether the pair still holds.
 */
#include "engine/physics/Contacts.h"

#include <algorithm>
#include <compare>
#include <vector>

#include "engine/physics/ShapeStore.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Lifecycle.h"

namespace Engine {

// Two colliders that touch. Their numbers are new each time one is switched on: who comes back touches anew.
struct Contacts::Pair {
    std::int64_t first, second;
    Ref<Collider> a, b;

    // The smaller number comes first, so two colliders make an equal pair whichever is found
    // first: 9 and 4 become 4 and 9, and a and b change places with them.
    explicit Pair(Collider& one, Collider& other)
        : first(one.switchedOn), second(other.switchedOn), a(&one), b(&other) {
        if (first < second) return;
        std::swap(first, second);
        std::swap(a, b);
    }
    auto operator<=>(const Pair& other) const {
        return std::pair(first, second) <=> std::pair(other.first, other.second);
    }
    bool operator==(const Pair& other) const { return first == other.first && second == other.second; }

    // Neither has been destroyed or switched off since.
    bool IsOn() const {
        // The slot alone would not do: a collider switched off and on again has a slot, but
        // another number.
        return a && b && a->slot >= 0 && b->slot >= 0 && a->switchedOn == first && b->switchedOn == second;
    }
    bool IsResized() const { return a && b && (a->isResized || b->isResized); }
};

namespace {

// Compares the boxes around the shapes, edges included. It is cheap and spares most pairs the
// exact test.
bool AreNear(const ShapeStore::Entry& a, const ShapeStore::Entry& b) {
    return a.low.x <= b.high.x && b.low.x <= a.high.x && a.low.z <= b.high.z && b.low.z <= a.high.z &&
           a.low.y <= b.high.y && b.low.y <= a.high.y;
}

template <class Report>
void FindTouching(const Report& report) {
    for (int layer = 0; layer < 32; ++layer) {
        const auto& some = ShapeStore::OnLayer(layer);
        if (some.empty()) continue;
        // For layer 3 meeting 1, 3 and 5, the shift leaves bits 0 and 2, which stand for 3 and 5.
        // Layer 1 had its turn with 3 earlier, which takes a mask that is the same from both
        // sides.
        std::uint32_t meeting = Layers::MeetingMask(layer) >> layer;  // each pair of layers once
        for (int otherLayer = layer; meeting; ++otherLayer, meeting >>= 1) {
            if (!(meeting & 1)) continue;
            const auto& others = ShapeStore::OnLayer(otherLayer);
            for (std::size_t i = 0; i < some.size(); ++i)
                for (std::size_t j = layer == otherLayer ? i + 1 : 0; j < others.size(); ++j) {
                    const ShapeStore::Entry &a = some[i], &b = others[j];
                    if (!AreNear(a, b) || !(a.isTrigger || b.isTrigger)) continue;
                    // Colliders on the same object do not touch each other.
                    if (&a.collider->Object() != &b.collider->Object() && a.shape.Touches(b.shape))
                        report(*a.collider, *b.collider);
                }
        }
    }
}

}

void Contacts::Tell(const Pair& pair, const char* name, void (Component::*reaction)(Collider&)) {
    for (const auto& [listener, other] : {std::pair(pair.a, pair.b), std::pair(pair.b, pair.a)}) {
        if (!pair.IsOn()) return;  // an earlier reaction has ended this contact
        // Copied first, since a reaction may add or remove components. The references tell which
        // of them have been destroyed meanwhile.
        std::vector<Ref<Component>> listeners;
        for (const auto& component : listener->Object().Components())
            if (component->Type().calls & ComponentType::Contacts && component->HasBeenCreated())
                listeners.push_back(component.get());
        for (const Ref<Component>& component : listeners)
            if (component && pair.IsOn()) Lifecycle::Guard(*component, name, [&] { ((*component).*reaction)(*other); });
    }
}

void Contacts::Deliver() {
    // Kept between calls: what touches now is what touched before next time.
    static std::vector<Pair> touching;
    std::vector<Pair> before = std::exchange(touching, {});
    FindTouching([](Collider& a, Collider& b) { touching.emplace_back(a, b); });
    // The binary searches need the order, here and in the next call, when this list is the earlier
    // one.
    std::ranges::sort(touching);

    std::vector<Pair> left, entered, stayed;
    // A resized pair that still touches goes both here and into entered. A pair with a collider
    // switched off or destroyed is dropped without a word.
    for (const Pair& pair : before)
        if (pair.IsOn() && (pair.IsResized() || !std::ranges::binary_search(touching, pair))) left.push_back(pair);
    for (const Pair& pair : touching)
        (!pair.IsResized() && std::ranges::binary_search(before, pair) ? stayed : entered).push_back(pair);
    // After sorting and before telling, so that a resize made by a reaction is noticed in the next
    // call.
    for (const Pair& pair : touching) pair.a->isResized = pair.b->isResized = false;

    for (const Pair& pair : left) Tell(pair, "OnTriggerLeft", &Component::OnTriggerLeft);
    for (const Pair& pair : entered) Tell(pair, "OnTriggerEntered", &Component::OnTriggerEntered);
    for (const Pair& pair : stayed) Tell(pair, "OnTriggerStayed", &Component::OnTriggerStayed);
}

}

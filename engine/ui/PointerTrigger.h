#pragma once

#include <functional>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/ui/PointerEvents.h"

namespace Engine {

// Runs operations for the pointer events of its object, added by code: for objects without a component of their own.
// It takes only those kinds of events that it has operations for.
class PointerTrigger final : public Component {
public:
    using Operation = std::function<void(const PointerEvent&)>;

    void Add(PointerEventKind kind, Operation operation) { entries.emplace_back(kind, std::move(operation)); }
    void Clear() { entries.clear(); }

    bool Takes(PointerEventKind kind) const;
    void Run(PointerEventKind kind, const PointerEvent& event) const;

private:
    std::vector<std::pair<PointerEventKind, Operation>> entries;
    BOOST_DESCRIBE_CLASS(PointerTrigger, (Component), (), (), ())
};

}

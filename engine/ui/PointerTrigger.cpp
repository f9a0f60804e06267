/*
 * Keeps operations in the order they were added and runs, for one event, those whose kind matches;
 * Takes answers whether there would be any.
 */
#include "engine/ui/PointerTrigger.h"

#include <algorithm>

#include "engine/scene/ComponentType.h"

namespace Engine {

ENGINE_COMPONENT(PointerTrigger)

bool PointerTrigger::Takes(PointerEventKind kind) const {
    return std::ranges::any_of(entries, [kind](const auto& entry) { return entry.first == kind; });
}

void PointerTrigger::Run(PointerEventKind kind, const PointerEvent& event) const {
    auto present = entries;  // operations may add and clear
    for (const auto& [entryKind, operation] : present)
        if (entryKind == kind) operation(event);
}

}

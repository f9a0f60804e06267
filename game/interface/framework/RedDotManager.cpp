/*
 * Keeps counts in a sorted map and works out the sums when they are asked for. SetRedDotCount
 * changes one entry, then gives new sums to the badges bound at that path or above it. Paths are
 * tidied on the way in, so different spellings meet in one key.
 */
#include "game/interface/framework/RedDotManager.h"

#include <algorithm>

#include "game/interface/framework/UIRedDot.h"

namespace Tolvane {

namespace {

// Without empty steps: "/Shop//Box1/" is "Shop/Box1".
std::string Tidy(std::string_view path) {
    std::string tidy;
    while (!path.empty()) {
        std::string_view step = path.substr(0, path.find('/'));
        // The slash goes with its step. The last step has none, hence the min.
        path.remove_prefix(std::min(path.size(), step.size() + 1));
        if (step.empty()) continue;
        if (!tidy.empty()) tidy += '/';
        tidy += step;
    }
    return tidy;
}

bool IsAtOrBelow(std::string_view path, std::string_view ancestor) {
    // The slash keeps "Equip/Slot/12" from counting as part of "Equip/Slot/1".
    return path.starts_with(ancestor) && (path.size() == ancestor.size() || path[ancestor.size()] == '/');
}

}

std::string RedDotPath::WithNumber(std::string_view path, int number) {
    std::string result(path);
    if (std::size_t mark = result.find("{0}"); mark != result.npos) result.replace(mark, 3, std::to_string(number));
    return result;
}

void RedDotManager::SetRedDotCount(std::string_view path, int count) {
    std::string changed = Tidy(path);
    count = std::max(count, 0);
    auto present = counts.find(changed);
    // A missing entry counts as 0, so a count of 0 that gets past this line has an entry to erase.
    if (count == (present == counts.end() ? 0 : present->second)) return;
    if (count > 0) counts[changed] = count;
    else counts.erase(present);
    // Goes over a copy, so that a badge may register or unregister while it is being told.
    for (const Binding& binding : std::vector(bindings))
        if (binding.badge && IsAtOrBelow(changed, binding.path))
            binding.badge->ApplyRedDotCount(GetRedDotCount(binding.path));
}

int RedDotManager::GetRedDotCount(std::string_view path) {
    std::string ancestor = Tidy(path);
    if (ancestor.empty()) return 0;
    int total = 0;
    // Keys with the same beginning lie together in the map, so the loop can end at the first one
    // without it.
    for (auto entry = counts.lower_bound(ancestor); entry != counts.end() && entry->first.starts_with(ancestor);
         ++entry)
        if (IsAtOrBelow(entry->first, ancestor)) total += entry->second;
    return total;
}

void RedDotManager::Register(std::string_view path, UIRedDot* badge) {
    Unregister(badge);
    bindings.push_back({Tidy(path), badge});
    badge->ApplyRedDotCount(GetRedDotCount(path));
}

void RedDotManager::Unregister(UIRedDot* badge) {
    std::erase_if(bindings, [badge](const Binding& binding) { return !binding.badge || binding.badge == badge; });
}

void RedDotManager::Clear() {
    counts.clear();
    bindings.clear();
}

}

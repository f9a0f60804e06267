#pragma once

#include <algorithm>
#include <cstdint>
#include <ranges>

#include "engine/core/Numbers.h"
#include "engine/core/Random.h"

namespace Tolvane {

using namespace Engine;

// One entry by chance, each as likely as its weight says. The end, and nothing drawn, when all weights are 0 or less.
template <std::ranges::forward_range Range, class Weight>
auto PickWeighted(Range& entries, const Weight& weightOf) {
    auto weight = [&](const auto& entry) { return std::int64_t{std::max(weightOf(entry), 0)}; };
    std::int64_t total = 0;
    for (const auto& entry : entries) total += weight(entry);
    if (total == 0) return std::ranges::end(entries);
    std::int64_t left = Random::Range(0, Numbers::Clamp(total));
    return std::ranges::find_if(entries, [&](const auto& entry) { return (left -= weight(entry)) < 0; });
}

}

/*
 * Compares and hashes names through the same Lower, so that names which count as equal also share
 * a hash, as NameMap needs.
 */
#include "engine/core/IgnoreCase.h"

#include <algorithm>

namespace Engine {

namespace {

char Lower(char letter) { return letter >= 'A' && letter <= 'Z' ? static_cast<char>(letter + ('a' - 'A')) : letter; }

}

bool EqualsIgnoringCase(std::string_view a, std::string_view b) {
    return std::ranges::equal(a, b, [](char one, char other) { return Lower(one) == Lower(other); });
}

std::size_t HashIgnoringCase::operator()(std::string_view name) const {
    std::size_t hash = 14695981039346656037u;
    // Without the cast, a negative char would also flip the high bits.
    for (char letter : name) hash = (hash ^ static_cast<unsigned char>(Lower(letter))) * 1099511628211u;
    return hash;
}

}

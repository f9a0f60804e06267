#pragma once

#include <string>
#include <string_view>
#include <unordered_map>

namespace Engine {

// Names for which capital and small letters, A to Z, are the same.
bool EqualsIgnoringCase(std::string_view a, std::string_view b);

struct HashIgnoringCase {
    using is_transparent = void;
    std::size_t operator()(std::string_view name) const;
};
struct EqualIgnoringCase {
    using is_transparent = void;
    bool operator()(std::string_view a, std::string_view b) const { return EqualsIgnoringCase(a, b); }
};

// Values by such a name.
template <class T>
using NameMap = std::unordered_map<std::string, T, HashIgnoringCase, EqualIgnoringCase>;

}

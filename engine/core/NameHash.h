#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace Engine {

// A name boiled down to a number, for things that are looked up many times a frame. Make it once and keep it:
//
//     static constexpr NameHash Running = "Running";
class NameHash {
public:
    constexpr NameHash(std::string_view name) {
        std::uint32_t hash = 2166136261u;
        for (char letter : name) hash = (hash ^ static_cast<unsigned char>(letter)) * 16777619u;
        value = static_cast<std::int32_t>(hash);
    }
    constexpr NameHash(const char* name) : NameHash(std::string_view(name)) {}
    constexpr NameHash(const std::string& name) : NameHash(std::string_view(name)) {}

    constexpr std::int32_t Value() const { return value; }
    constexpr bool operator==(const NameHash&) const = default;

private:
    std::int32_t value = 0;
};

}

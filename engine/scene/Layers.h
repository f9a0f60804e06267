#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace Engine {

// Objects lie on one of 32 layers. content/layers.xml names them and says which ones meet in physics.
class Layers {
public:
    static int Number(std::string_view name);  // -1 when there is no such layer
    static const std::string& Name(int number);
    static std::uint32_t Mask(std::initializer_list<std::string_view> names);  // unknown names add nothing
    static std::uint32_t MeetingMask(int layer);
    static constexpr std::uint32_t All = 0xFFFFFFFF;

    static void Read();
};

}

#pragma once

#include <cstdint>
#include <string>

namespace Engine {

// Numbers become texts and whole numbers in one way everywhere, whatever the device's language is.
class Numbers {
public:
    // What lies outside the range of int becomes its end. Fractions: the nearest one, halves to the even neighbour.
    static int ToInteger(double value);
    static int Clamp(std::int64_t value);
    // 12.5 with 2 to 2 decimals is "12.50", with 0 to 2 "12.5". Halves are rounded away from zero.
    static std::string Print(double value, int fewestDecimals, int mostDecimals);
};

}

#include "engine/core/Numbers.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdint>
#include <limits>

namespace Engine {

namespace {

constexpr int Lowest = std::numeric_limits<int>::min(), Highest = std::numeric_limits<int>::max();

std::int64_t PowerOfTen(int exponent) {
    std::int64_t power = 1;
    for (int i = 0; i < exponent; ++i) power *= 10;
    return power;
}

}

int Numbers::ToInteger(double value) {
    if (std::isnan(value)) return 0;
    return static_cast<int>(std::clamp<double>(std::nearbyint(value), Lowest, Highest));
}

int Numbers::Clamp(std::int64_t value) { return static_cast<int>(std::clamp<std::int64_t>(value, Lowest, Highest)); }

std::string Numbers::Print(double value, int fewestDecimals, int mostDecimals) {
    constexpr int Digits = 15;
    // As many digits as a double surely holds: 1.005, which it stores as a little less, is a half again.
    std::string exact = fmt::format("{:.{}e}", std::abs(value), Digits - 1);
    int exponent = 0;
    if (std::size_t mark = exact.find('e'); mark != exact.npos)
        std::from_chars(&exact[mark] + (exact[mark + 1] == '+' ? 2 : 1), exact.data() + exact.size(), exponent);
    if (!std::isfinite(value) || exponent >= Digits) return fmt::format("{:.{}f}", value, fewestDecimals);

    exact.erase(exact.find('e')).erase(1, 1);
    std::int64_t digits = 0;
    std::from_chars(exact.data(), exact.data() + exact.size(), digits);
    int surplus = Digits - 1 - exponent - mostDecimals;
    if (surplus > Digits) digits = 0;
    else if (surplus > 0) digits = (digits + PowerOfTen(surplus) / 2) / PowerOfTen(surplus);
    else digits *= PowerOfTen(-surplus);

    std::int64_t one = PowerOfTen(mostDecimals);
    std::string text = fmt::format("{}{}", value < 0 && digits != 0 ? "-" : "", digits / one);
    std::string decimals = mostDecimals > 0 ? fmt::format("{:0{}}", digits % one, mostDecimals) : "";
    while (static_cast<int>(decimals.size()) > fewestDecimals && decimals.back() == '0') decimals.pop_back();
    return decimals.empty() ? text : text + "." + decimals;
}

}

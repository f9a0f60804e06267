#pragma once

#include <concepts>
#include <string>
#include <type_traits>

namespace Tolvane {

// Amounts as the player reads them: 950, 12.00K, 1.20万. Up to 5000 they are written out.
class LocalizedNumberFormatter {
public:
    static std::string Format(double value);
    static std::string FormatRaw(double value);  // written out, with at most two decimals
    static bool IsChineseLanguage();

    // Numbers become short, texts stay as they are.
    template <class T>
    static std::string FormatArgumentIfNumber(const T& argument) {
        static_assert(!std::same_as<T, bool> && !std::same_as<T, char>, "say what the player should read");
        if constexpr (std::is_arithmetic_v<T>) return Format(static_cast<double>(argument));
        else return std::string(argument);
    }
};

}

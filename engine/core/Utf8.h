#pragma once

#include <cstddef>
#include <string>
#include <string_view>

namespace Engine {

// Letters in UTF-8 texts.
class Utf8 {
public:
    static constexpr char32_t Replacement = U'\uFFFD';

    static bool IsValid(std::string_view text);
    // Every damaged letter becomes the replacement sign.
    static std::string Repair(std::string_view text);
    // Without Unicode white space at both ends. A byte-order mark is none and stays.
    static std::string_view Trim(std::string_view text);

    // The letter at a position, which moves behind it; the replacement sign for a damaged one.
    static char32_t Next(std::string_view text, std::size_t& position);
    static void Append(std::string& text, char32_t letter);
    static std::u16string ToUtf16(std::string_view text);
    static bool IsWhiteSpace(char32_t letter);
};

}

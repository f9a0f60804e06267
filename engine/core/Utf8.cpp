/*
 * Reads and writes UTF-8 letter by letter. Decode judges the letter at the start of a text;
 * IsValid stops at the first damaged one, while Next gives the replacement sign for it and moves
 * on. Repair, Trim and ToUtf16 are loops over Next, which advances by at least one byte each time,
 * so they end on damaged input too.
 */
#include "engine/core/Utf8.h"

namespace Engine {

namespace {

struct Letter {
    char32_t value;
    std::size_t length;
    bool isValid;
};

// Damaged letters end before the first byte that can't belong to them.
Letter Decode(std::string_view text) {
    auto byte = [text](std::size_t i) { return static_cast<unsigned char>(text[i]); };
    // Needs at least one byte, so callers check for the end first.
    unsigned char lead = byte(0);
    if (lead < 0x80) return {lead, 1, true};
    // C0 and C1 could only begin overlong forms and F5 upwards lies beyond Unicode, so they get 0
    // like a stray following byte.
    std::size_t length = lead >= 0xC2 && lead <= 0xDF   ? 2
                         : (lead & 0xF0) == 0xE0        ? 3
                         : lead >= 0xF0 && lead <= 0xF4 ? 4
                                                        : 0;
    if (length == 0) return {Utf8::Replacement, 1, false};
    // The second byte's range rules out overlong forms, halves of UTF-16 pairs and numbers beyond Unicode.
    unsigned char low = lead == 0xE0 ? 0xA0 : lead == 0xF0 ? 0x90 : 0x80;
    unsigned char high = lead == 0xED ? 0x9F : lead == 0xF4 ? 0x8F : 0xBF;
    // Keeps the value bits of the lead: E2 82 AC starts with 2, then makes 0x82, then 0x20AC.
    char32_t value = lead & (0x7F >> length);
    for (std::size_t i = 1; i < length; ++i) {
        // E2 82 41 is damaged with length 2, so the A behind it is read on its own.
        if (i >= text.size() || byte(i) < low || byte(i) > high) return {Utf8::Replacement, i, false};
        value = value << 6 | (byte(i) & 0x3F);
        low = 0x80;
        high = 0xBF;
    }
    return {value, length, true};
}

}

bool Utf8::IsValid(std::string_view text) {
    while (!text.empty()) {
        Letter letter = Decode(text);
        if (!letter.isValid) return false;
        text.remove_prefix(letter.length);
    }
    return true;
}

std::string Utf8::Repair(std::string_view text) {
    std::string repaired;
    for (std::size_t position = 0; position < text.size();) Append(repaired, Next(text, position));
    return repaired;
}

std::string_view Utf8::Trim(std::string_view text) {
    std::size_t start = 0;
    // Next moves on even for the letter that ends the loop, so start follows only after white
    // space.
    for (std::size_t next = 0; next < text.size() && IsWhiteSpace(Next(text, next));) start = next;
    std::size_t end = start;
    // Runs forward and remembers where the last visible letter ends. A text of nothing but white
    // space leaves end at start, which gives an empty view.
    for (std::size_t next = start; next < text.size();)
        if (!IsWhiteSpace(Next(text, next))) end = next;
    return text.substr(start, end - start);
}

char32_t Utf8::Next(std::string_view text, std::size_t& position) {
    Letter letter = Decode(text.substr(position));
    position += letter.length;
    return letter.value;
}

void Utf8::Append(std::string& text, char32_t letter) {
    auto add = [&text](char32_t byte) { text += static_cast<char>(byte); };
    if (letter < 0x80) return add(letter);
    if (letter < 0x800) add(0xC0 | letter >> 6);
    else {
        if (letter < 0x10000) add(0xE0 | letter >> 12);
        else {
            add(0xF0 | letter >> 18);
            add(0x80 | (letter >> 12 & 0x3F));
        }
        add(0x80 | (letter >> 6 & 0x3F));
    }
    add(0x80 | (letter & 0x3F));
}

std::u16string Utf8::ToUtf16(std::string_view text) {
    std::u16string units;
    for (std::size_t position = 0; position < text.size();) {
        char32_t letter = Next(text, position);
        if (letter >= 0x10000) {
            // 0xD7C0 is 0xD800 less the 0x40 that 0x10000 leaves after the shift: 0x1F600 becomes
            // D83D and DE00.
            units += static_cast<char16_t>(0xD7C0 + (letter >> 10));
            letter = 0xDC00 | (letter & 0x3FF);
        }
        units += static_cast<char16_t>(letter);
    }
    return units;
}

bool Utf8::IsWhiteSpace(char32_t letter) {
    return (letter >= 9 && letter <= 13) || letter == ' ' || letter == 0x85 || letter == 0xA0 || letter == 0x1680 ||
           (letter >= 0x2000 && letter <= 0x200A) || letter == 0x2028 || letter == 0x2029 || letter == 0x202F ||
           letter == 0x205F || letter == 0x3000;
}

}

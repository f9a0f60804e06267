/*
 * Spoils a text with one to four random edits, to try out whatever reads it. Done picks how many,
 * Hurt picks a place, a length and one of nine kinds of edit, and the helpers do the longer ones.
 * All of them draw from one generator, so the order of draws is part of the result: a draw added,
 * dropped or moved changes what a seed gives.
 */
#pragma once

#include <algorithm>
#include <random>
#include <string>
#include <string_view>
#include <vector>

namespace Tolvane {

// What disks, other programs and curious people do to a file. The same seed always does the same.
class Damage {
public:
    explicit Damage(unsigned seed) : chance(seed) {}

    std::string Done(std::string text) {
        for (std::size_t times = 1 + Below(4); times > 0; --times) Hurt(text);
        return text;
    }
    template <class T>
    T OneOf(const std::vector<T>& values) {
        // The list must hold something: for an empty one Below gives 0, and there is no element 0
        // to copy.
        return values[Below(values.size())];
    }

private:
    // Gives 0 to end - 1, and 0 for an end of 0, so an empty text causes no remainder by zero.
    std::size_t Below(std::size_t end) { return chance() % std::max<std::size_t>(end, 1); }

    void Hurt(std::string& text) {
        // The place may be the very end of the text. The length is at most 40 and stops at the
        // end, which SomeBytes relies on.
        std::size_t at = Below(text.size() + 1), length = Below(std::min<std::size_t>(text.size() - at, 40) + 1);
        switch (Below(9)) {
            case 0: return text.resize(at);
            case 1: return void(text.erase(0, at));
            case 2: return void(text.erase(at, length));
            case 3: return void(text.insert(at, text.substr(at, length)));
            // A piece taken near the end comes out shorter than length; in an empty text it starts
            // at 0, which substr still allows.
            case 4: return void(text.insert(at, text.substr(Below(text.size()), length)));
            case 5: return void(text.insert(at, OneOf(Foreign())));
            case 6: return ReplaceNumber(text, at);
            case 7: return SomeBytes(text, at, length);
            default:
                // With the place at the very end there is no byte to flip a bit in, and the text
                // stays as it is.
                if (at < text.size()) text[at] = static_cast<char>(text[at] ^ (1 << Below(8)));
        }
    }
    void ReplaceNumber(std::string& text, std::size_t from) {
        constexpr std::string_view Digits = "-0123456789.";
        // The search can begin inside a number: in "1234" from 2, only "34" is replaced.
        std::size_t begin = text.find_first_of(Digits, from);
        if (begin == text.npos) return;
        // A number that reaches the end of the text gives npos here, which min turns into the
        // size.
        std::size_t end = std::min(text.find_first_not_of(Digits, begin), text.size());
        static const std::vector<std::string> extremes{
            "0",     "-1",       "2147483647", "-2147483648", "9223372036854775807", "-9223372036854775808",
            "1e999", "0.000001", "null",       "nan",         "99999999999999999999"};
        text.replace(begin, end - begin, OneOf(extremes));
    }
    void SomeBytes(std::string& text, std::size_t at, std::size_t length) {
        for (std::size_t i = 0; i < length; ++i) text[at + i] = static_cast<char>(chance());
    }
    static const std::vector<std::string>& Foreign() {
        // Pieces with zero bytes are built with an explicit length, as a plain literal would end
        // at the first zero; the PNG beginning has 8 + 4 + 4 = 16 bytes.
        static const std::vector<std::string> pieces{"\"",
                                                     "{",
                                                     "}",
                                                     "[",
                                                     "]",
                                                     ",",
                                                     "|",
                                                     ":",
                                                     "_",
                                                     "\\u12",
                                                     "\r",
                                                     "\n",
                                                     "\xFF\xFE",
                                                     "\xEF\xBB\xBF",
                                                     "../../",
                                                     std::string(1, '\0'),
                                                     std::string(5000, '['),
                                                     std::string("\x89PNG\r\n\x1A\n\0\0\0\rIHDR", 16),
                                                     "{\"a\":1}"};
        return pieces;
    }

    std::mt19937 chance;
};

}

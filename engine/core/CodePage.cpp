/*
 * Converts a text to UTF-8 with iconv, piece by piece through a small buffer.
 */
#include "engine/core/CodePage.h"

#include <iconv.h>

#include <array>
#include <cerrno>
#include <memory>

namespace Engine {

std::optional<std::string> DecodeCodePage(std::string_view text, const char* codePage) {
    iconv_t opened = iconv_open("UTF-8", codePage);
    if (opened == reinterpret_cast<iconv_t>(-1)) return std::nullopt;
    std::unique_ptr<void, decltype(&iconv_close)> converter(opened, &iconv_close);
    std::string decoded, source(text);
    char* next = source.data();
    std::size_t left = source.size();
    std::array<char, 4096> part;
    while (left > 0) {
        char* end = part.data();
        std::size_t room = part.size();
        bool isDone = iconv(opened, &next, &left, &end, &room) != static_cast<std::size_t>(-1);
        // E2BIG only means that the buffer is full; next and left already stand where the next
        // round goes on. 10000 plain letters take three rounds. Other errors, also a character cut
        // off at the end, give up the whole text.
        if (!isDone && errno != E2BIG) return std::nullopt;
        decoded.append(part.data(), end);
    }
    return decoded;
}

}

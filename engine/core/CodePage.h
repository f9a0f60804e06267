#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Engine {

// A text in an older encoding, such as "GB18030", as UTF-8. Empty when it isn't in that encoding, or the system doesn't
// know it.
std::optional<std::string> DecodeCodePage(std::string_view text, const char* codePage);

}

/*
 * Turns a path from a table cell into a resource name by trimming it, unifying its slashes and
 * cutting the ending in either case of letters.
 */
#include "game/rules/tables/ResourceCell.h"

#include <algorithm>

#include "engine/core/IgnoreCase.h"
#include "engine/core/Utf8.h"

namespace Tolvane {

using namespace Engine;

std::string ReadResourceName(std::string_view cell, std::string_view ending) {
    std::string path(Utf8::Trim(cell));
    std::ranges::replace(path, '\\', '/');
    // The min keeps the unsigned subtraction from wrapping when the path is shorter than the
    // ending.
    std::size_t length = path.size() - std::min(ending.size(), path.size());
    if (EqualsIgnoringCase(std::string_view(path).substr(length), ending)) path.resize(length);
    return path;
}

}

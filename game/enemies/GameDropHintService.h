#pragma once

#include <string_view>

namespace Tolvane {

// The lines that tell what was just picked up.
class GameDropHintService {
public:
    static void ShowObtainedItem(int /*itemId*/, int /*amount*/) {}
    static void ShowObtainedName(std::string_view /*name*/, int /*amount*/) {}
};

}

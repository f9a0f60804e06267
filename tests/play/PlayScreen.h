#pragma once

#include <gtest/gtest.h>

#include <ostream>

#include "engine/ui/Screen.h"
#include "game/rules/tables/LanguageTable.h"

namespace Tolvane {

using namespace Engine;

// Pages are photographed on a usual phone in English, and on a tall one with a notch in Chinese.
struct PlayScreen {
    const char* name;
    const char* language;
    int height;
    float notch;

    // As soon as the game has started.
    void Apply() const {
        if (notch > 0) Screen::SetNotch({0, notch, 0, 0});
        LanguageTable::SetCurrentLanguageColumnName(language);
    }
};
inline void PrintTo(const PlayScreen& screen, std::ostream* out) { *out << screen.name; }

inline auto PlayScreens() {
    return testing::Values(PlayScreen{"en", "en", 1920, 0}, PlayScreen{"cn_tall", "cn", 2400, 80});
}

}

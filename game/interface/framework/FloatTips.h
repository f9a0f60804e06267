#pragma once

#include <string_view>

namespace Tolvane {

// A short message that rises a little and is gone as soon as it has been read. It lies over every page.
class FloatTips {
public:
    static void Show(std::string_view message, float seconds = 2);
    // The player can't pay: coins, diamonds or another item are missing.
    static void ShowNotEnough(int itemId);
    // With what it was about: a page, a room.
    static void EndWhatWasRead();
};

}

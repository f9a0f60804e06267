#pragma once

#include <string>

namespace Tolvane {

// How long a parcel takes, as the player reads it. Parts of a second count as a whole one.
class ChestTimeText {
public:
    static std::string FormatTime(float seconds);            // 04:59, 1:24:10
    static std::string FormatDurationShort(float seconds);   // 45s, 1m30s, 2h
    static std::string FormatChestCountdown(float seconds);  // the largest unit alone: 45s, 1m, 2h
};

}

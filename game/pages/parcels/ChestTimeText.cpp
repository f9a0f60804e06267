/*
 * Writes a number of seconds as a clock or with translated units. Each format first rounds up to
 * whole seconds, so a parcel with a fraction of a second left doesn't read as zero yet.
 */
#include "game/pages/parcels/ChestTimeText.h"

#include <algorithm>
#include <cmath>

#include "game/rules/tables/LanguageTable.h"

namespace Tolvane {

namespace {

constexpr int Minute = 60, Hour = 3600;

// 59.2 becomes 60, and anything below zero becomes 0.
int WholeSeconds(float seconds) { return std::max(static_cast<int>(std::ceil(seconds)), 0); }

std::string With(int count, const char* unitTextId) { return std::to_string(count) + LanguageTable::Get(unitTextId); }

}

std::string ChestTimeText::FormatTime(float seconds) {
    int whole = WholeSeconds(seconds), minutes = whole % Hour / Minute, rest = whole % Minute;
    if (whole < Hour) return fmt::format("{:02}:{:02}", minutes, rest);
    return fmt::format("{}:{:02}:{:02}", whole / Hour, minutes, rest);
}

std::string ChestTimeText::FormatDurationShort(float seconds) {
    int whole = WholeSeconds(seconds), minutes = whole % Hour / Minute, rest = whole % Minute;
    std::string largest = FormatChestCountdown(seconds);
    // At most two units are shown: 5050 seconds are 1h24m, without the last 10 seconds.
    if (whole >= Hour) return minutes > 0 ? largest + With(minutes, "text_minute") : largest;
    return whole >= Minute && rest > 0 ? largest + With(rest, "text_second") : largest;
}

std::string ChestTimeText::FormatChestCountdown(float seconds) {
    int whole = WholeSeconds(seconds);
    // Rounds down to the unit: 119 seconds are 1m.
    if (whole >= Hour) return With(whole / Hour, "text_hour");
    if (whole >= Minute) return With(whole / Minute, "text_minute");
    return With(whole, "text_second");
}

}

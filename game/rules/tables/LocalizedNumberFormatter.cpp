/*
 * Writes an amount either in full or divided by a scale and followed by its unit. Format deals
 * with NaN and infinity first, then with small amounts, and only then chooses the scales by the
 * current language. Amounts that reach no scale end in FormatRaw as well.
 */
#include "game/rules/tables/LocalizedNumberFormatter.h"

#include <fmt/format.h>

#include <array>
#include <cmath>
#include <span>

#include "engine/core/IgnoreCase.h"
#include "engine/core/Numbers.h"
#include "game/rules/tables/LanguageTable.h"

namespace Tolvane {

using namespace Engine;

namespace {

struct Scale {
    double size;
    std::string_view unit;
};

// Largest first.
constexpr std::array ChineseScales = {Scale{1e12, "兆"}, Scale{1e8, "亿"}, Scale{1e4, "万"}};
// The loop in Format takes the first scale that fits, so with a smaller one in front, millions
// would be written in K.
constexpr std::array EnglishScales = {Scale{1e12, "T"}, Scale{1e9, "B"}, Scale{1e6, "M"}, Scale{1e3, "K"}};
constexpr double LargestWrittenOut = 5000;

}

std::string LocalizedNumberFormatter::Format(double value) {
    if (std::isnan(value)) return "NaN";
    if (std::isinf(value)) return value > 0 ? "Infinity" : "-Infinity";
    if (std::abs(value) <= LargestWrittenOut) return FormatRaw(value);
    std::span<const Scale> scales = EnglishScales;
    if (IsChineseLanguage()) scales = ChineseScales;
    // Only the comparison drops the sign, so negative amounts keep theirs. 1500000 becomes 1.50M
    // or 150.00万, while 6000 in Chinese is below the smallest scale and is written out.
    for (const Scale& scale : scales)
        if (std::abs(value) >= scale.size)
            return fmt::format("{}{}", Numbers::Print(value / scale.size, 2, 2), scale.unit);
    return FormatRaw(value);
}

std::string LocalizedNumberFormatter::FormatRaw(double value) {
    // The tolerance hides rounding errors of floating point: 2.9999999 is written as 3, without
    // decimals.
    bool isWhole = std::abs(value - std::nearbyint(value)) < 0.000001;
    return Numbers::Print(value, 0, isWhole ? 0 : 2);
}

bool LocalizedNumberFormatter::IsChineseLanguage() {
    std::string_view language = LanguageTable::GetCurrentLanguageColumnName();
    // "cn" must be the whole name, but "zh" only its first two letters, so "zh-TW" counts too. An
    // empty name is no error for substr from 0.
    return EqualsIgnoringCase(language, "cn") || EqualsIgnoringCase(language.substr(0, 2), "zh");
}

}

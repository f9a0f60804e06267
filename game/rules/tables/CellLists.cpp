/*
 * Cuts the text of table cells into pieces and numbers. The functions differ in what a wrong piece
 * does: ParseInts skips it, ParseEntry stops there, and ParsePair gives up the whole entry.
 */
#include "game/rules/tables/CellLists.h"

#include <algorithm>

#include "engine/core/Fields.h"
#include "engine/core/Utf8.h"

namespace Tolvane {

using namespace Engine;

std::optional<int> ParseInt(std::string_view text) {
    int number = 0;
    return ParseText(text, number) ? std::optional(number) : std::nullopt;
}

std::vector<std::string_view> Split(std::string_view text, char separator) {
    std::vector<std::string_view> pieces;
    while (true) {
        // Without a further separator find gives npos, which min turns into the end of the text.
        // So there is always a last piece: "" gives one empty piece, "4;" gives "4" and an empty
        // one.
        std::size_t end = std::min(text.find(separator), text.size());
        pieces.push_back(Utf8::Trim(text.substr(0, end)));
        if (end == text.size()) return pieces;
        text.remove_prefix(end + 1);
    }
}

std::vector<int> ParseInts(std::string_view text, char separator) {
    std::vector<int> numbers;
    for (std::string_view piece : Split(text, separator))
        if (auto number = ParseInt(piece)) numbers.push_back(*number);
    // Skipped pieces leave no gap: "1;x;3" gives 1 and 3, so positions may shift.
    return numbers;
}

std::vector<int> ParseEntry(std::string_view entry) {
    std::vector<int> numbers;
    for (std::string_view piece : Split(entry, '+')) {
        std::optional<int> number = ParseInt(piece);
        if (!number) break;
        numbers.push_back(*number);
    }
    return numbers;
}

std::optional<std::pair<int, int>> ParsePair(std::string_view entry) {
    std::size_t plus = entry.find('+');
    // A lone "5" is no pair, though ParseEntry would return it.
    if (plus == entry.npos) return std::nullopt;
    std::optional<int> first = ParseInt(entry.substr(0, plus)), second = ParseInt(entry.substr(plus + 1));
    if (!first || !second) return std::nullopt;
    return std::pair(*first, *second);
}

}

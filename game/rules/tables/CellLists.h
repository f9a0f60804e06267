#pragma once

#include <optional>
#include <string_view>
#include <utility>
#include <vector>

namespace Tolvane {

// Lists inside one cell: entries between ';', the numbers of an entry joined by '+', as in "10010001+4;10010002+7".
// Entries that are written wrong are left out.

std::optional<int> ParseInt(std::string_view text);
// The pieces between separators, without white space around them; empty ones keep their place.
std::vector<std::string_view> Split(std::string_view text, char separator);
std::vector<int> ParseInts(std::string_view text, char separator = ';');
// The numbers of one entry, up to the first piece that is none.
std::vector<int> ParseEntry(std::string_view entry);
std::optional<std::pair<int, int>> ParsePair(std::string_view entry);

// As records of two numbers: ParsePairs<NeedItemEntry>("10010001+4;10010002+7").
template <class Pair>
std::vector<Pair> ParsePairs(std::string_view text) {
    std::vector<Pair> pairs;
    for (std::string_view entry : Split(text, ';'))
        if (auto numbers = ParsePair(entry)) pairs.push_back({numbers->first, numbers->second});
    return pairs;
}

}

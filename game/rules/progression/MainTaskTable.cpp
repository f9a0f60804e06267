/*
 * Turns the packed cells of the task table into a target, name parameters and rewards. In such a
 * cell ';' parts the entries and '+' the pieces of one entry. Read fills the plain columns first
 * and then parses the packed ones. Bad cells give an unknown target or fewer entries, but the row
 * is kept.
 */
#include "game/rules/progression/MainTaskTable.h"

#include <algorithm>

#include "game/rules/tables/ItemTable.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/rules/tables/ReadColumns.h"

namespace Tolvane {

namespace {

std::vector<MainTaskTextParamToken> ParseTextParams(std::string_view cell) {
    std::vector<MainTaskTextParamToken> tokens;
    for (std::string_view entry : Split(cell, ';')) {
        if (entry.empty()) continue;
        std::vector<std::string_view> pieces = Split(entry, '+');
        // An entry without '+' is the value itself, so "3" means the same as "1+3".
        if (pieces.size() < 2) {
            tokens.push_back({MainTaskTextParamSourceType::DirectValue, std::string(entry)});
            continue;
        }
        int source = ParseInt(pieces[0]).value_or(0);
        // Numbers other than 1 and 2 become Unknown, which ResolveValue treats like a direct
        // value: "7+x" shows x.
        if (source != 1 && source != 2) source = 0;
        tokens.push_back({static_cast<MainTaskTextParamSourceType>(source), std::string(pieces[1])});
    }
    return tokens;
}

// "4+20010101+5" gives type 4 with the params "20010101" and "5". An unreadable type becomes 0,
// which is Unknown and therefore skipped in the chain.
MainTaskTargetDefinition ParseTarget(std::string_view cell) {
    std::vector<std::string_view> pieces = Split(cell, '+');
    return {static_cast<MainTaskTargetType>(ParseInt(pieces[0]).value_or(0)), {pieces.begin() + 1, pieces.end()}};
}

// A reward without a readable count stays in the list with 0.
std::vector<MainTaskRewardDefinition> ParseRewards(std::string_view cell) {
    std::vector<MainTaskRewardDefinition> rewards;
    for (std::string_view entry : Split(cell, ';')) {
        std::vector<std::string_view> pieces = Split(entry, '+');
        std::optional<int> itemId = ParseInt(pieces[0]);
        // "100+-5" is kept with count 0, while "100" alone or an unreadable item is dropped.
        if (itemId && pieces.size() > 1) rewards.push_back({*itemId, std::max(ParseInt(pieces[1]).value_or(0), 0)});
    }
    return rewards;
}

}

// A missing, empty or unreadable param all end in otherwise. With two params, index 1 reads the
// second and index 2 falls back.
int MainTaskTargetDefinition::GetIntParam(int index, int otherwise) const {
    return ParseInt(GetStringParam(index, "")).value_or(otherwise);
}

std::string MainTaskTargetDefinition::GetStringParam(int index, const std::string& otherwise) const {
    if (index < 0 || index >= static_cast<int>(RawParams.size())) return otherwise;
    const std::string& text = RawParams[static_cast<std::size_t>(index)];
    return text.empty() ? otherwise : text;
}

std::string MainTaskTextParamToken::ResolveValue() const {
    return SourceType == MainTaskTextParamSourceType::LanguageTextId ? LanguageTable::Get(Value, Value) : Value;
}

const ItemTableRow* MainTaskRewardDefinition::ResolveItem() const { return ItemTable::Get(ItemId); }

bool MainTaskTableRow::Read(const CsvTableReader& line) {
    ReadColumns(line, *this);
    ParsedTarget = ParseTarget(line.GetCell("TargetTypeParam"));
    ParsedTextParams = ParseTextParams(line.GetCell("TextParam"));
    ParsedRewards = ParseRewards(line.GetCell("RewardItems"));
    return true;
}

const MainTaskTableRow* MainTaskTable::GetRowByIndex(int index) {
    return index >= 0 && index < Count() ? GetAllRows()[static_cast<std::size_t>(index)] : nullptr;
}

}

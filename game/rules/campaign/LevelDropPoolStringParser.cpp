/*
 * Turns the drop pool texts of rewards into finished drops. A text has parts for the rounds of a
 * world, divided by semicolons, and each part lists pool ids joined by plus signs.
 * ParseDropPoolIds fills in the placeholders and picks the part, BuildTableSceneDropsFromDropEntry
 * rolls its pools, and ExpandDropAndPassEntries does this for a whole list of rewards. What comes
 * out has an item id or a currency and no text any more.
 */
#include "game/rules/campaign/LevelDropPoolStringParser.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Utf8.h"
#include "game/rules/campaign/CampaignPosition.h"
#include "game/rules/campaign/DropPoolHelper.h"
#include "game/rules/tables/CellLists.h"
#include "game/rules/tables/ItemTable.h"

namespace Tolvane {

using namespace Engine;

namespace {

void Replace(std::string& text, std::string_view placeholder, int value) {
    // The search goes on at the number just put in, which can't hold a placeholder, so the loop
    // ends.
    for (std::size_t at = 0; (at = text.find(placeholder, at)) != text.npos;)
        text.replace(at, placeholder.size(), std::to_string(value));
}

std::string ApplyChallengePlaceholders(std::string_view text, CampaignRound round) {
    // Both spellings of a placeholder mean the same number. With a loop count of 2,
    // "30[MainCampaignLoopCount]" becomes the id 302.
    std::string filled(text);
    Replace(filled, "[循环次数]", round.MainCampaignLoopCount);
    Replace(filled, "[MainCampaignLoopCount]", round.MainCampaignLoopCount);
    Replace(filled, "[挑战段]", round.ChallengeSegmentIndex);
    Replace(filled, "[DropPoolChallengeSegmentIndex]", round.ChallengeSegmentIndex);
    return filled;
}

}

CampaignRound CampaignRound::Saved() {
    return {CampaignPosition::RoundsThroughWorld(), std::max(LevelSave::Get().MainCampaignLoopCount, 0)};
}

std::vector<int> LevelDropPoolStringParser::ParseDropPoolIds(std::string_view stringParam, CampaignRound round) {
    // Filled in before the text is split, so that a placeholder can be part of any id.
    std::string filled = ApplyChallengePlaceholders(Utf8::Trim(stringParam), round);
    if (filled.empty()) return {};
    std::vector<std::string_view> segments = Split(filled, ';');
    // "101+102;201" gives 101 and 102 in part 0 and 201 in part 1 and all later ones. The text is
    // not empty here, so there is a part to choose.
    int segment = std::clamp(round.ChallengeSegmentIndex, 0, static_cast<int>(segments.size()) - 1);
    if (segments[segment].empty())
        Log::Warning("[LevelDropPoolStringParser] StringParam 分段[{}] 为空，StringParam=\"{}\"", segment, stringParam);
    std::vector<int> ids = ParseInts(segments[segment], '+');
    std::erase_if(ids, [](int id) { return id <= 0; });
    return ids;
}

std::vector<DropData> LevelDropPoolStringParser::BuildTableSceneDropsFromDropEntry(const DropData& source,
                                                                                   CampaignRound round) {
    if (!DropData::IsStringParameterDropType(source.DropType)) return {};
    std::vector<int> ids = ParseDropPoolIds(source.StringParam, round);
    if (ids.empty()) {
        Log::Warning("[LevelDropPoolStringParser] Drop/Pass 未解析到 DropPool Id：StringParam=\"{}\"",
                     source.StringParam);
        return {};
    }
    std::vector<DropData> drops;
    for (const DropResultItem& item : DropPoolHelper::Roll(ids)) {
        if (item.ItemId <= 0) continue;
        if (auto currency = ItemTableGameCurrencyItemIds::TryGetCurrencyType(item.ItemId)) {
            // Money loses the Drop or Pass type of its source and carries no item id, so it is
            // paid as a currency.
            drops.push_back(DropData::OfCurrency(*currency, item.Count));
            continue;
        }
        DropData drop;
        drop.DropType = source.DropType;
        drop.ItemTableItemId = item.ItemId;
        drop.Level = std::max(item.Level, 1);
        bool isPile = IsStackableItemTableResourcePickup(item.ItemId);
        drop.Amount = isPile ? item.Count : 1;
        // A pile of 5 becomes one drop with amount 5, while 3 things that don't stack become three
        // drops of amount 1. The count is above 0, as the pools give no empty entries.
        drops.insert(drops.end(), isPile ? 1 : item.Count, drop);
    }
    return drops;
}

std::vector<DropData> LevelDropPoolStringParser::ExpandDropAndPassEntries(const std::vector<DropData>& source) {
    std::vector<DropData> expanded;
    for (const DropData& entry : source) {
        // Drops that are already rolled have no text and pass through unchanged, so expanding a
        // list again rolls nothing twice. An entry whose text yields no ids disappears from the
        // list.
        if (!DropData::IsStringParameterDropType(entry.DropType) || Utf8::Trim(entry.StringParam).empty()) {
            expanded.push_back(entry);
            continue;
        }
        std::ranges::move(BuildTableSceneDropsFromDropEntry(entry), std::back_inserter(expanded));
    }
    return expanded;
}

// An id without a row in the item table counts as not stackable, and so do the currencies, which
// are turned into money before this is asked.
bool LevelDropPoolStringParser::IsStackableItemTableResourcePickup(int itemTableItemId) {
    constexpr int Material = 10000;
    const ItemTableRow* row = ItemTable::Get(itemTableItemId);
    return row && !ItemTableGameCurrencyItemIds::TryGetCurrencyType(itemTableItemId) &&
           row->TabType == ItemTableType::Resource && row->BigType == BigType::Item && row->SmallType == Material;
}

}

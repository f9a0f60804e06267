/*
 * Turns the item id of a parcel into the rewards inside it. The parcel's row in the item table
 * names its drop pools, and these are rolled first; the pass strings are rolled only when that
 * gives nothing. The two ways fill a reward differently: the parcel's own pools leave everything
 * as an item id, coins and diamonds too, while pass strings have already turned currencies into a
 * type without an id. Whoever reads a reward must therefore look at DropItemId before Type.
 */
#include "game/rules/campaign/ChestRewardGenerator.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Utf8.h"
#include "game/rules/campaign/DropPoolHelper.h"
#include "game/rules/tables/ItemTable.h"
#include "game/services/CoreExtensions.h"

namespace Tolvane {

using namespace Engine;

namespace {

// Empty for everything that is no parcel.
std::vector<int> PoolsOfParcel(int itemId) {
    const ItemTableRow* row = itemId > 0 ? ItemTable::Get(itemId) : nullptr;
    if (!row || row->BigType != BigType::ChestBox) return {};
    return ItemTable::ParseFunctionValueDropPoolIds(row->FunctionValue);
}

// An id that is no parcel has no pools and so gives an empty list, which sends Generate on to the
// pass strings.
std::vector<ChestRewardResult> RollParcel(int chestItemId) {
    std::vector<ChestRewardResult> rewards;
    for (const DropResultItem& drop : DropPoolHelper::Roll(PoolsOfParcel(chestItemId))) {
        if (drop.Count < 1) continue;
        ChestRewardResult reward;
        reward.Amount = drop.Count;
        reward.DropItemId = drop.ItemId;
        reward.WeaponLevel = std::max(drop.Level, 1);
        rewards.push_back(reward);
    }
    return rewards;
}

std::vector<DropData> RollPassStrings(const std::vector<std::string>& passStrings, CampaignRound round) {
    std::vector<DropData> drops;
    for (const std::string& pools : passStrings) {
        DropData pass;
        pass.DropType = DropableItemType::Pass;
        pass.StringParam = Utf8::Trim(pools);
        // A blank string is left out here, since expanding it would only log a warning about
        // missing pools.
        if (!pass.StringParam.empty())
            std::ranges::move(LevelDropPoolStringParser::BuildTableSceneDropsFromDropEntry(pass, round),
                              std::back_inserter(drops));
    }
    return drops;
}

ChestRewardResult RewardFrom(const DropData& drop) {
    ChestRewardResult reward;
    reward.Amount = drop.Amount;
    if (drop.DropType == DropableItemType::Currency)
        reward.Type = drop.CurrencyType == CurrencyType::Diamonds ? ChestRewardType::Diamonds : ChestRewardType::Coins;
    else {
        // No Type is set for an item, so it keeps the default Coins, which means nothing beside an
        // item id.
        reward.DropItemId = drop.ItemTableItemId;
        reward.WeaponLevel = std::max(drop.Level, 1);
    }
    return reward;
}

}

std::vector<ChestRewardResult> ChestRewardGenerator::Generate(int chestItemId,
                                                              const std::vector<std::string>& levelPassStringParams,
                                                              CampaignRound round) {
    std::vector<ChestRewardResult> rewards = RollParcel(chestItemId);
    if (rewards.empty())
        for (const DropData& drop : RollPassStrings(levelPassStringParams, round))
            if (drop.Amount > 0) rewards.push_back(RewardFrom(drop));
    if (rewards.empty())
        Log::Warning("[ChestRewardGenerator] No loot generated from ItemTable.FunctionValue or Pass snapshot.");
    return rewards;
}

bool ChestRewardGenerator::IsParcel(int itemId) { return !PoolsOfParcel(itemId).empty(); }

int ChestRewardGenerator::RollLootChestFunctionSourceItemIdFromPassSnapshot(const std::vector<std::string>& passStrings,
                                                                            CampaignRound round) {
    // A parcel that comes up twice has twice the chance.
    std::vector<int> parcels;
    // Currencies come with item id 0, which is no parcel, so they drop out here together with
    // ordinary items.
    for (const DropData& drop : RollPassStrings(passStrings, round))
        if (IsParcel(drop.ItemTableItemId)) parcels.push_back(drop.ItemTableItemId);
    return CoreExtensions::GetRandomItem(parcels);
}

}

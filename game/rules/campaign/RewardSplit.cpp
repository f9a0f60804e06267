/*
 * Shares out a level's rewards among its rooms and chests. DistributeRewardBetweenRooms expands
 * the drop pools, splits the currency evenly and deals out the rest in turn, filling roomRewards
 * and roomChestRewardsByRoom from scratch. For a tower floor, AppendTrialDropPoolRewardsToLastRoom
 * then adds the floor's own pools to the last room. It has to run second, or the split would wipe
 * out what it added.
 */
#include "game/rules/campaign/RewardSplit.h"

#include <fmt/ranges.h>

#include <algorithm>

#include "engine/core/Log.h"
#include "game/rules/campaign/LevelDropPoolStringParser.h"
#include "game/rules/tables/TrialLevelTable.h"
#include "game/services/GameMVCContext.h"

namespace Tolvane {

using namespace Engine;

std::vector<int> RewardSplit::SplitIntEqually(int value, int partsAmount) {
    if (partsAmount <= 0) return {};
    // Rounding down keeps the rest between 0 and partsAmount - 1, and it goes one each to the
    // first parts: 10 in 4 parts gives 3, 3, 2, 2.
    int part = static_cast<int>(std::floor(static_cast<float>(value) / static_cast<float>(partsAmount)));
    std::vector<int> parts(static_cast<std::size_t>(partsAmount), part);
    int rest = value - partsAmount * part;
    for (int i = 0; i < rest; ++i) ++parts[static_cast<std::size_t>(i)];
    return parts;
}

void RewardSplit::DistributeRewardBetweenRooms(const LevelData& level) {
    const auto& rooms = level.Rooms();
    int coins = 0, diamonds = 0;
    std::vector<DropData> others;
    for (const DropData& drop : LevelDropPoolStringParser::ExpandDropAndPassEntries(level.DropData())) {
        // Any currency but diamonds counts as coins, and amounts of zero or less are dropped.
        if (drop.DropType != DropableItemType::Currency) others.push_back(drop);
        else if (drop.Amount > 0) (drop.CurrencyType == CurrencyType::Diamonds ? diamonds : coins) += drop.Amount;
    }

    // Chests without rewards of their own share the coins with the rooms.
    int roomCount = static_cast<int>(rooms.size());
    // The rooms' parts come first, then those of the chests. With 10 coins, 3 rooms and 1 such
    // chest, the rooms get 3, 3, 2 and the chest 2.
    std::vector<int> coinParts = SplitIntEqually(coins, roomCount + level.CountStandartChestsForCoinSplit());
    std::vector<int> diamondParts = SplitIntEqually(diamonds, roomCount);
    roomRewards.assign(rooms.size(), {});
    for (std::size_t room = 0; room < rooms.size(); ++room) {
        if (coinParts[room] > 0)
            roomRewards[room].push_back(DropData::OfCurrency(CurrencyType::Coins, coinParts[room]));
        if (diamondParts[room] > 0)
            roomRewards[room].push_back(DropData::OfCurrency(CurrencyType::Diamonds, diamondParts[room]));
    }
    // Dealt in turn: with 3 rooms, the fourth reward goes to the first room again.
    for (std::size_t i = 0; i < others.size(); ++i) roomRewards[i % rooms.size()].push_back(others[i]);

    roomChestRewardsByRoom.assign(rooms.size(), {});
    // Chest parts begin after those of the rooms. The loop must use up no more of them than
    // CountStandartChestsForCoinSplit counted, so both have to agree on which chests share.
    std::size_t nextPart = rooms.size();
    for (std::size_t room = 0; room < rooms.size(); ++room)
        for (const ChestEntityData& chest : rooms[room]->ChestEntities()) {
            // Skipped chests get no entry, so an index into a room's chest rewards counts only the
            // initialised chests.
            if (!chest.IsInited) continue;
            // An ad pays the coins of the whole level once more.
            bool isStandart = chest.ChestType == LevelChestType::Standart;
            // A part is used up only by a standard chest without its own rewards; for the others
            // nextPart stays put.
            roomChestRewardsByRoom[room].push_back(
                !chest.ChestDrops.empty()
                    ? chest.ChestDrops
                    : Rewards{DropData::OfCurrency(CurrencyType::Coins, isStandart ? coinParts[nextPart++] : coins)});
        }
}

// The luxury pools replace the usual ones and are not added to them. Without a game state, or if
// the luxury list is empty, the usual ones apply.
std::vector<int> RewardSplit::ResolveTrialPassBoxLootChestDropPoolIds(const TrialLevelTableRow* row) {
    if (!row) return {};
    bool hasBonus = GameMVCContext::GameState && GameMVCContext::GameState->TrialTowerPrivilegeChestBonus;
    return hasBonus && !row->PassBoxsLuxuryDropIds.empty() ? row->PassBoxsLuxuryDropIds : row->PassBoxsDropIds;
}

// Writes the pool ids as text, such as "1001+1002", so that they are rolled just like a level's
// own pools. Returns how many drops were added. roomRewards must not be empty, which the caller
// checks.
int RewardSplit::AppendTrialPoolToLastRoom(const std::vector<int>& poolIds, DropableItemType dropType,
                                           std::string_view poolLabel, int trialCsvId) {
    if (poolIds.empty()) return 0;
    DropData pools;
    pools.DropType = dropType;
    pools.StringParam = fmt::format("{}", fmt::join(poolIds, "+"));
    std::vector<DropData> drops = LevelDropPoolStringParser::BuildTableSceneDropsFromDropEntry(pools);
    if (drops.empty())
        Log::Warning("[LevelController] 试炼 TrialLevel Id={} {} 池 [{}] 未 Roll 出表道具，检查 DropPoolTable。",
                     trialCsvId, poolLabel, pools.StringParam);
    std::ranges::copy(drops, std::back_inserter(roomRewards.back()));
    return static_cast<int>(drops.size());
}

void RewardSplit::AppendTrialDropPoolRewardsToLastRoom(int trialCsvId) {
    const TrialLevelTableRow* row = TrialLevelTable::Get(trialCsvId);
    if (!row || roomRewards.empty()) return;
    int count = AppendTrialPoolToLastRoom(ResolveTrialPassBoxLootChestDropPoolIds(row), DropableItemType::Pass,
                                          "PassBoxs", trialCsvId);
    count += AppendTrialPoolToLastRoom(row->DropPoolIds, DropableItemType::Drop, "DropPoolId", trialCsvId);
    // Reached also when both lists are empty, a case in which the calls above give no warning.
    if (count == 0)
        Log::Warning(
            "[LevelController] 试炼 TrialLevel Id={} 无任何可追加掉落（PassBoxs*/PassBoxsLuxury*/DropPoolId 都为空或未 "
            "Roll 出条目），检查 CSV 与 DropPoolTable。",
            trialCsvId);
}

}

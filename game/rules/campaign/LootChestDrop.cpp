/*
 * Decides which chest a cleared level gives and where it goes. A parcel among the room rewards
 * comes first, otherwise one is rolled from the level's pass texts. The rewards must therefore
 * have been split among the rooms before. The result is kept in lastLootChest, together with the
 * texts and the round, so that opening it uses what held when it was earned.
 */
#include "game/rules/campaign/LootChestDrop.h"

#include <fmt/ranges.h>

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Utf8.h"
#include "game/rules/parcels/ChestSlotController.h"
#include "game/rules/tables/ItemTable.h"
#include "game/rules/tables/TrialLevelTable.h"
#include "game/services/GameMVCContext.h"

namespace Tolvane {

using namespace Engine;

std::vector<std::string> LootChestDrop::CollectLootChestPassStringParams(const LevelData& level) {
    std::vector<std::string> params;
    auto add = [&](std::string_view text) {
        // Blank texts are dropped, which also covers the tower's list below: without a row it
        // joins to an empty text.
        if (!Utf8::Trim(text).empty()) params.emplace_back(Utf8::Trim(text));
    };
    for (const DropData& drop : level.DropData())
        if (drop.DropType == DropableItemType::Pass) add(drop.StringParam);
    const TrialLevelTableRow* row = TrialLevelTable::Get(Save().ActiveTrialChallengeRowId);
    add(fmt::format("{}", fmt::join(ResolveTrialPassBoxLootChestDropPoolIds(row), "+")));
    return params;
}

// Goes through the rooms in order and takes the first parcel; further ones are not looked at.
int LootChestDrop::CarriedParcel() {
    for (const Rewards& rewards : roomRewards)
        for (const DropData& drop : rewards)
            if (drop.DropType == DropableItemType::Pass && ChestRewardGenerator::IsParcel(drop.ItemTableItemId))
                return drop.ItemTableItemId;
    return 0;
}

void LootChestDrop::TryDropLootChest(const LevelData& level) {
    // Set before anything is rolled, so after a failed roll the item id is 0 and not that of the
    // level before.
    lastLootChest = {0, 0, CollectLootChestPassStringParams(level), CampaignRound::Saved()};
    int rolled = CarriedParcel();
    if (rolled == 0)
        rolled = ChestRewardGenerator::RollLootChestFunctionSourceItemIdFromPassSnapshot(lastLootChest.passStringParams,
                                                                                         lastLootChest.round);
    if (rolled == 0)
        return Log::Warning("[LootChest] No valid chest item was rolled from Pass snapshot. itemId={}", rolled);
    lastLootChest.itemId = rolled;
    lastLootChest.itemQuality = std::max(ItemTable::Get(rolled)->Quality, 1);
    Log::Info("[LootChest] Dropped chest: itemId={}, itemQuality={}", rolled, lastLootChest.itemQuality);
    ChestSlotController::ClearLastAddedChestSlotMarker();
    // The chest is opened only with the privilege. If opening yields no rewards, it goes on to a
    // slot like any other.
    if (GameMVCContext::EnsureGameState().TrialTowerPrivilegeAutoOpenChest && OpenAtOnce()) return;
    // When no slot takes it, the chest is kept with the same texts and round, so it isn't lost.
    if (!ChestSlotController::AddChest(rolled, lastLootChest.passStringParams, lastLootChest.round))
        ChestSlotController::KeepWithoutSlot(rolled, lastLootChest.passStringParams, lastLootChest.round);
}

bool LootChestDrop::OpenAtOnce() {
    std::vector<ChestRewardResult> rewards =
        ChestRewardGenerator::Generate(lastLootChest.itemId, lastLootChest.passStringParams, lastLootChest.round);
    // Nothing has been recorded yet, so the caller can still store the chest.
    if (rewards.empty()) return false;
    ChestSlotController::SetLastOpenedChestData({-1, lastLootChest.itemId, std::move(rewards)});
    return true;
}

}

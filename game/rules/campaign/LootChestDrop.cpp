#include "game/rules/campaign/LootChestDrop.h"

#include <fmt/ranges.h>

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Utf8.h"
#include "game/rules/parcels/ChestSlotController.h"
#include "game/rules/tables/ItemTable.h"
#include "game/rules/tables/TrialLevelTable.h"

namespace Tolvane {

using namespace Engine;

std::vector<std::string> LootChestDrop::CollectLootChestPassStringParams(const LevelData& level) {
    std::vector<std::string> params;
    auto add = [&](std::string_view text) {
        if (!Utf8::Trim(text).empty()) params.emplace_back(Utf8::Trim(text));
    };
    for (const DropData& drop : level.DropData())
        if (drop.DropType == DropableItemType::Pass) add(drop.StringParam);
    const TrialLevelTableRow* row = TrialLevelTable::Get(Save().ActiveTrialChallengeRowId);
    add(fmt::format("{}", fmt::join(ResolveTrialPassBoxLootChestDropPoolIds(row), "+")));
    return params;
}

void LootChestDrop::TryDropLootChest(const LevelData& level) {
    lastLootChest = {0, 0, CollectLootChestPassStringParams(level), CampaignRound::Saved()};
    int rolled = ChestRewardGenerator::RollLootChestFunctionSourceItemIdFromPassSnapshot(lastLootChest.passStringParams,
                                                                                         lastLootChest.round);
    if (rolled == 0)
        return Log::Warning("[LootChest] No valid chest item was rolled from Pass snapshot. itemId={}", rolled);
    lastLootChest.itemId = rolled;
    lastLootChest.itemQuality = std::max(ItemTable::Get(rolled)->Quality, 1);
    ChestSlotController::ClearLastAddedChestSlotMarker();
    // With full slots the victory page offers to put it in the place of another.
    if (ChestSlotController::HasEmptySlot())
        ChestSlotController::AddChest(rolled, lastLootChest.passStringParams, lastLootChest.round);
    Log::Info("[LootChest] Dropped chest: itemId={}, itemQuality={}", rolled, lastLootChest.itemQuality);
}

}

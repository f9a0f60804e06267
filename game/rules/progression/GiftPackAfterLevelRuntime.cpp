/*
 * Lets the player claim one gift some time after he has won a certain level. The record goes from
 * untouched to Triggered with a deadline, and from there to Claimed, where it stays. Level and
 * gift are read from the table at each call and not stored, so the player gets what the table says
 * when he claims.
 */
#include "game/rules/progression/GiftPackAfterLevelRuntime.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/core/Time.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/inventory/RoleItemTrackRuntime.h"
#include "game/rules/tables/CellLists.h"
#include "game/rules/tables/GlobeTable.h"
#include "game/services/SaveController.h"
#include "game/services/SavedWait.h"

namespace Tolvane {

using namespace Engine;

namespace {

// At least 1, also when the table says 0 or less.
std::int64_t WholeSeconds() { return std::max(GiftPackConfig::LoadConfig().DurationSeconds, 1); }

}

GiftPackConfig GiftPackConfig::LoadConfig() {
    GiftPackConfig config;
    std::string text = GlobeTable::GetRawValue(GlobeTable::GiftAfterLevel, "");
    std::vector<std::string_view> pieces = Split(text, '+');
    // In the order of the cell: "2+3+10001002+5+60" is world 2, level 3, five of item 10001002,
    // after 60 seconds. With fewer than five pieces the whole cell is passed over, while a piece
    // that is no number leaves only its own field as it was.
    int* fields[] = {&config.World, &config.Level, &config.ItemId, &config.ItemCount, &config.DurationSeconds};
    if (pieces.size() < std::size(fields)) return config;
    for (std::size_t i = 0; i < std::size(fields); ++i) *fields[i] = ParseInt(pieces[i]).value_or(*fields[i]);
    return config;
}

GiftPackSave& GiftPackSave::Get() { return SaveController::GetSaveObject<GiftPackSave>("gift_pack_after_level"); }

void GiftPackAfterLevelRuntime::NotifyLevelCompletedFromLevelController() {
    GiftPackConfig config = GiftPackConfig::LoadConfig();
    const LevelSave& campaign = LevelSave::Get();
    GiftPackSave& gift = GiftPackSave::Get();
    // WorldIndex counts from 0, hence the 1. LevelIndex has moved on by now and so equals the
    // number of the level just won: world 1, level 1 is WorldIndex 0 and LevelIndex 1.
    bool isRightLevel = campaign.WorldIndex + 1 == config.World && campaign.LevelIndex == config.Level;
    // A floor of the tower is no reason to wait for it anew.
    if (!isRightLevel || gift.Claimed || gift.Triggered) return;
    gift.Triggered = true;
    gift.DeadlineUtc = Clock::UnixSeconds() + WholeSeconds();
    SaveController::MarkAsSaveIsRequired();
}

std::int64_t GiftPackAfterLevelRuntime::GetRemainingSeconds() {
    return SavedWait::Left(GiftPackSave::Get().DeadlineUtc, WholeSeconds(), Clock::UnixSeconds());
}

// 3725 gives "01:02:05"; hours don't wrap at a day.
std::string GiftPackAfterLevelRuntime::FormatTime(std::int64_t seconds) {
    return fmt::format("{:02}:{:02}:{:02}", seconds / 3600, seconds / 60 % 60, seconds % 60);
}

bool GiftPackAfterLevelRuntime::TryClaim() {
    GiftPackConfig config = GiftPackConfig::LoadConfig();
    GiftPackSave& gift = GiftPackSave::Get();
    // Triggered is false again after a claim, so a second one ends here. A bad item or count is
    // refused with the record untouched.
    if (!gift.Triggered || GetRemainingSeconds() > 0 || config.ItemId <= 0 || config.ItemCount <= 0) return false;
    // Lives until the method returns, so the item is added while it is in force.
    auto reason = RoleItemTrackRuntime::UseAction(EventAction::MainTaskReward);
    InventoryFlowRuntime::Model().AddItem(config.ItemId, config.ItemCount, 1);
    // Clears the wait with the rest; Claimed then keeps a later win from starting it again. Item
    // and mark are both in place before the save.
    gift = {};
    gift.Claimed = true;
    SaveController::Save(true);
    return true;
}

}

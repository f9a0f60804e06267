/*
 * Collects what happens during one run and sends it to HalvaneTrack. BeginLevel stores the start
 * time, the level and an empty action list in file-wide variables. The reports send the seconds, a
 * result code, the gifts and the actions so far. Deaths and revives leave the run going, while
 * success and escape end its clock.
 */
#include "game/world/level/RolePuzzleTrackRuntime.h"

#include <fmt/ranges.h>

#include <algorithm>
#include <optional>
#include <vector>

#include "engine/core/Time.h"
#include "game/rules/campaign/LevelRewardSessionService.h"
#include "game/rules/campaign/TrialLevelFlowService.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/tables/LevelStatsTable.h"
#include "game/rules/tables/TrialLevelTable.h"
#include "game/services/platform/HalvaneTrack.h"
#include "game/world/level/LevelController.h"

namespace Tolvane {

using namespace Engine;

namespace {

constexpr const char* Failed = "1";
constexpr const char* Success = "2";
constexpr const char* Escape = "5";

std::vector<int> actions;
std::string levelId;
std::optional<double> startTime;        // while a run is going on
int campaignIndex = 0, trialIndex = 0;  // from 1; 0 for the other kind of run

const LevelSave& Save() { return LevelSave::Get(); }

}

void RolePuzzleTrackRuntime::BeginLevel() {
    startTime = Time::PreciseUnscaledNow();
    // Kept from the start, so later reports name this run even if the save has moved on.
    levelId = LevelId();
    actions.clear();
    bool isTrial = TrialLevelFlowService::IsTowerRun();
    trialIndex = isTrial ? TrialLevelTable::GetSortedIndex(Save().ActiveTrialChallengeRowId) : 0;
    // World index 0 and level index 3 give 4; a tower run leaves 0 here and fills trialIndex
    // instead.
    campaignIndex =
        isTrial ? 0 : Save().WorldIndex * LevelController::MainCampaignLevelsPerCycle + Save().LevelIndex + 1;
    HalvaneTrack::TrackTrialTowerEnter(trialIndex);
    HalvaneTrack::TrackLevelEnter(campaignIndex);
}

std::string RolePuzzleTrackRuntime::LevelId() {
    const LevelSave& save = Save();
    if (TrialLevelFlowService::IsTowerRun()) return std::to_string(save.ActiveTrialChallengeRowId);
    return fmt::format("{},{},{}", save.WorldIndex + 1, save.LevelIndex + 1,
                       LevelStatsTable::LoopIdFromMainCampaignLoopCount(save.MainCampaignLoopCount));
}

void RolePuzzleTrackRuntime::AddAction(EventAction action) {
    int code = static_cast<int>(action);
    // A repeated action is dropped, so the list stays in the order of first occurrence: three
    // deaths leave one entry.
    if (std::ranges::find(actions, code) == actions.end()) actions.push_back(code);
}

void RolePuzzleTrackRuntime::Report(const char* result) {
    // Fractions are cut off, so 12.9 seconds count as 12; without a running clock it is 0.
    int seconds = startTime ? static_cast<int>(Time::PreciseUnscaledNow() - *startTime) : 0;
    HalvaneTrack::RolePuzzle(levelId, seconds, result, Gifts(), fmt::format("{}", fmt::join(actions, ";")));
}

// What the run has brought, then what still lies in its rooms.
std::string RolePuzzleTrackRuntime::Gifts() {
    std::vector<std::pair<CurrencyType, int>> gifts;
    // Sums are kept per currency in order of first appearance: 30 collected coins and 20 unpicked
    // ones make a single entry of 50. A count of 0 leaves no entry.
    auto add = [&](CurrencyType type, int count) {
        if (count <= 0) return;
        auto known = std::ranges::find(gifts, type, &std::pair<CurrencyType, int>::first);
        if (known != gifts.end()) known->second += count;
        else gifts.emplace_back(type, count);
    };
    LevelRewardSessionService::UnpickedSummary unpicked = LevelRewardSessionService::GetUnpickedSummary();
    add(CurrencyType::Coins, LevelRewardSessionService::CollectedCoins());
    add(CurrencyType::Diamonds, LevelRewardSessionService::CollectedDiamonds());
    add(CurrencyType::Coins, unpicked.coins);
    add(CurrencyType::Diamonds, unpicked.diamonds);
    std::vector<std::string> texts;
    for (auto [type, count] : gifts) texts.push_back(fmt::format("{}+{}", CurrencyController::ItemIdOf(type), count));
    return fmt::format("{}", fmt::join(texts, ";"));
}

void RolePuzzleTrackRuntime::ReportDeath() {
    AddAction(EventAction::Death);
    Report(Failed);
}

// A revive goes out with the same result code as a death; only the action list tells them apart.
void RolePuzzleTrackRuntime::ReportDiamondRevive() {
    AddAction(EventAction::DiamondRevive);
    Report(Failed);
}

void RolePuzzleTrackRuntime::ReportAdRevive() {
    AddAction(EventAction::AdRevive);
    Report(Failed);
}

void RolePuzzleTrackRuntime::ReportSuccess() {
    constexpr EventAction ChestsByQuality[] = {EventAction::SettlementChestBasic, EventAction::SettlementChestMedium,
                                               EventAction::SettlementChestHigh, EventAction::SettlementChestTop};
    const DroppedLootChest& chest = LevelController::LastLootChest();
    // Quality 1 takes the first array entry and 4 the last; the check keeps the index within the
    // array.
    if (chest.itemId > 0 && chest.itemQuality >= 1 && chest.itemQuality <= 4)
        AddAction(ChestsByQuality[chest.itemQuality - 1]);
    Report(Success);
    HalvaneTrack::TrackTrialTowerFinish(trialIndex);
    HalvaneTrack::TrackLevelFinish(campaignIndex);
    // Stopped only after Report, which reads it for the seconds.
    startTime.reset();
}

void RolePuzzleTrackRuntime::ReportEscape() {
    Report(Escape);
    startTime.reset();
}

}

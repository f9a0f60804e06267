/*
 * Scales the level of enemies by how the player is doing. One run, shared by all methods, lasts
 * from OnLevelEnter to OnLevelUnloaded; without it the multiplier is 1 and the other events do
 * nothing. The saved failures are read on entering, and fast rooms are counted between
 * OnRoomStarted and OnRoomCleared. The multiplier is worked out only on entering and at the start
 * of a room, so it holds still while a room is fought.
 */
#include "game/rules/campaign/DynamicDifficultyService.h"

#include <algorithm>
#include <optional>

#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/core/Time.h"
#include "game/rules/campaign/DynamicDifficultySave.h"
#include "game/rules/campaign/LevelData.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/rules/campaign/TrialLevelFlowService.h"

namespace Tolvane {

using namespace Engine;

namespace {

// In percent of the enemies' level, by the number of failures in a row.
constexpr int DownPctByFailures[] = {0, 0, 40, 50, 60, 70};
// The last index of the table above, and also the cap of the saved streak, so both must change
// together.
constexpr int MostFailures = 5;
constexpr int PercentPerFastRoom = 5, MostFastRooms = 2;
constexpr float FastRoomSeconds = 30;  // pauses don't count

struct Run {
    std::string levelKey;
    int failures = 0;
    int fastRooms = 0;
    std::optional<float> roomStart = {};
    float multiplier = 1;

    void UpdateMultiplier() {
        // With 3 failures and 2 fast rooms this is 100 - 50 + 10 = 60 percent, so an enemy of
        // level 10 comes at level 6.
        int percent = 100 + DynamicDifficultyService::ResolveFailDownPct(failures) +
                      DynamicDifficultyService::ResolveFastRoomUpPct(fastRooms);
        multiplier = static_cast<float>(percent) / 100;
    }
};
std::optional<Run> run;  // none in the menu and in lessons

// The prefix keeps the streaks of tower runs apart from those of campaign levels: row 12 gives
// "trial:12". The run stores the key on entering, so the result is booked to that level even if
// the save names another by then.
std::string KeyOfCurrentLevel() {
    const auto& save = LevelSave::Get();
    if (TrialLevelFlowService::IsTowerRun()) return fmt::format("trial:{}", save.ActiveTrialChallengeRowId);
    return save.CampaignLevelKey();
}

bool IsLesson(const LevelData& level) {
    return std::ranges::any_of(level.SpecialBehaviours(), [](const Ref<LevelSpecialBehaviour>& behaviour) {
        return behaviour && behaviour->IsLesson();
    });
}

}

int DynamicDifficultyService::GetFinalEnemyLevel(int baseLevel) {
    float level = (run ? run->multiplier : 1) * static_cast<float>(baseLevel);
    // A low level times a small multiplier can fall below 1, as 2 times 0.3 does.
    return std::max(Numbers::ToInteger(level), 1);
}

int DynamicDifficultyService::ResolveFailDownPct(int failStreak) {
    return -DownPctByFailures[std::clamp(failStreak, 0, MostFailures)];
}

int DynamicDifficultyService::ResolveFastRoomUpPct(int fastRooms) {
    return std::clamp(fastRooms, 0, MostFastRooms) * PercentPerFastRoom;
}

void DynamicDifficultyService::OnLevelEnter(const LevelData* level) {
    run.reset();
    if (!level || IsLesson(*level)) return;
    run = Run{KeyOfCurrentLevel()};
    run->failures = std::clamp(DynamicDifficultySave::Get().GetFailStreak(run->levelKey), 0, MostFailures);
    run->UpdateMultiplier();
    Log::Info("[DynamicDifficulty] OnLevelEnter: levelKey={} failStreak={} fastRoomStack={} multiplier={:.2f}",
              run->levelKey, run->failures, run->fastRooms, run->multiplier);
}

void DynamicDifficultyService::OnRoomStarted() {
    if (!run) return;
    run->UpdateMultiplier();
    run->roomStart = Time::Now();
}

void DynamicDifficultyService::OnRoomCleared() {
    if (!run || !run->roomStart) return;
    // A room counts as fast at exactly 30 seconds too. A slow one takes nothing away from those
    // gathered before.
    if (Time::Now() - *run->roomStart <= FastRoomSeconds) run->fastRooms = std::min(run->fastRooms + 1, MostFastRooms);
    // Without a start time a second call for the same room counts nothing.
    run->roomStart.reset();
}

void DynamicDifficultyService::OnLevelFailed() {
    if (!run) return;
    // Only drops the fast rooms; the run and its key are still needed below. Each call adds a
    // failure, so a lost run must report itself once.
    OnLevelManuallyExited();
    DynamicDifficultySave::Get().IncrementClamped(run->levelKey, MostFailures);
    run->failures = DynamicDifficultySave::Get().GetFailStreak(run->levelKey);
}

void DynamicDifficultyService::OnLevelCompleted() {
    if (!run) return;
    OnLevelManuallyExited();
    run->failures = 0;
    DynamicDifficultySave::Get().Clear(run->levelKey);
}

void DynamicDifficultyService::OnLevelManuallyExited() {
    if (!run) return;
    run->fastRooms = 0;
    run->roomStart.reset();
}

void DynamicDifficultyService::OnLevelUnloaded() { run.reset(); }

bool DynamicDifficultyService::IsActive() { return run.has_value(); }
float DynamicDifficultyService::CurrentMultiplier() { return run ? run->multiplier : 1; }
int DynamicDifficultyService::CurrentFailStreak() { return run ? run->failures : 0; }
int DynamicDifficultyService::CurrentFastRoomStack() { return run ? run->fastRooms : 0; }
std::string DynamicDifficultyService::CurrentLevelKey() { return run ? run->levelKey : ""; }

}

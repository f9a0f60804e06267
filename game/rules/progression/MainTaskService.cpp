/*
 * Keeps one current task of a chain in MainTaskSave and moves it forward. Reports raise counters
 * and records in the save but leave the status alone. Asking for the current state measures those
 * records against the current row and settles whether the task is in progress or completed. A
 * claim goes through that same check, pays, marks the task claimed and begins the next supported
 * one. History is taken in before any of this, so records and index are usable whichever operation
 * comes first.
 */
#include "game/rules/progression/MainTaskService.h"

#include <algorithm>

#include "engine/scene/Resources.h"
#include "engine/scene/Scenes.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/inventory/RoleItemTrackRuntime.h"
#include "game/rules/progression/MainTaskGoal.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/rules/tables/LevelStatsTable.h"
#include "game/rules/weapons/WeaponQuickSlots.h"
#include "game/services/SaveController.h"

namespace Tolvane {

using namespace Engine;

namespace {

// Set at the start of EnsureInitialized and cleared by ForgetHistory, so the history is read once
// between two such events.
bool isHistoryTakenIn = false;

// Another player, or another scene: the history is taken in again at the next use.
void ForgetHistory() { isHistoryTakenIn = false; }

// Takes the level just before the one the save points at. With world 1 and level 0, order is -1,
// so the map becomes 0 and the order the highest LevelOrder found there.
int LastCompletedLevelStatsId() {
    const LevelSave& level = LevelSave::Get();
    int map = level.WorldIndex, order = level.LevelIndex - 1;
    if (order < 0) {
        --map;
        for (const LevelStatsTableRow* row : LevelStatsTable::GetAllRows())
            if (row->MapId == map) order = std::max(order, row->LevelOrder);
    }
    // World 0, level 0 has nothing before it and leaves map at -1; a map without rows leaves order
    // negative. The 0 returned then cannot raise the record.
    if (map < 0 || order < 0) return 0;
    const LevelStatsTableRow* row = LevelStatsTable::Get(map, order);
    return row ? row->ID : 0;
}

// Runs at initialization and again at every CurrentState, so a weapon that reached a slot without
// a report still counts. Empty slots are passed over.
void TakeInCarriedWeapons(MainTaskSave& save) {
    for (int slot = 0; slot < WeaponHudSlotsSave::DefaultHudSlotCount; ++slot)
        if (const WeaponData* weapon = WeaponQuickSlots::GetWeaponDataAtHudSlot(slot))
            save.AddEquippedItem(ItemTable::GetWeaponId(weapon->ID()));
}

// First supported row at or after start, with a negative start read as 0. It gives -1 when the
// rest of the chain has none, which callers take as "stay where you are".
int FindSupportedTaskIndex(int start) {
    for (int index = std::max(start, 0); index < MainTaskTable::Count(); ++index)
        if (MainTaskTable::GetRowByIndex(index)->ParsedTarget.IsSupported()) return index;
    return -1;
}

// Null when the saved index lies outside the table, for instance after the table became shorter.
const MainTaskTableRow* CurrentRow() { return MainTaskTable::GetRowByIndex(MainTaskSave::Get().CurrentTaskIndex); }

std::string NameOf(const MainTaskTableRow& row) {
    std::vector<std::string> values;
    for (const MainTaskTextParamToken& token : row.ParsedTextParams) values.push_back(token.ResolveValue());
    // The values fill the placeholders in the order of their tokens. With an empty Des the text
    // key itself serves as the fallback.
    return LanguageTable::ApplyFormat(LanguageTable::Get(row.Name, row.Des.empty() ? row.Name : row.Des), values);
}

// Whether the goal is reached may change in both directions until the reward is claimed.
void UpdateStatus(const MainTaskTableRow& row) {
    MainTaskSave& save = MainTaskSave::Get();
    // Claimed is final for a task; only BeginTask leaves it. Measuring again here would turn a
    // reached goal back to unclaimed and let it be paid twice.
    if (save.Status() == MainTaskStatus::Claimed) return;
    bool isCompleted = MainTaskGoal(row, save).IsCompleted();
    MainTaskStatus status = isCompleted ? MainTaskStatus::CompletedUnclaimed : MainTaskStatus::InProgress;
    // CurrentState comes through here at each call, so without this return merely showing the task
    // would ask for a save.
    if (status == save.Status()) return;
    save.SetStatus(status);
    save.IsRewardClaimed = false;
    SaveController::MarkAsSaveIsRequired();
}

// The index must lie inside the table, because the row is used without a null check.
// FindSupportedTaskIndex provides such an index once -1 is ruled out.
void BeginTask(int index) {
    MainTaskSave& save = MainTaskSave::Get();
    save.CurrentTaskIndex = index;
    // CurrentRow reads the index from the save, so it has to be stored first.
    const MainTaskTableRow& row = *CurrentRow();
    save.CurrentTaskId = row.ID;
    save.SetStatus(MainTaskStatus::InProgress);
    save.IsRewardClaimed = false;
    save.CurrentProgressValue = 0;
    // A row that counts history starts from 0. Any other keeps what its goal measures at this
    // moment, say 12, so that earlier deeds can be told from later ones.
    save.BaselineValue = row.NeedsHistoryRecord() ? 0 : MainTaskGoal(row, save).Measured();
    SaveController::MarkAsSaveIsRequired();
}

// Skips the same rewards as GetCurrentRewardDefinitionsSnapshot filters out. Change both
// conditions together, or the amounts listed and paid will differ.
void Pay(const MainTaskTableRow& row) {
    // Held in a named local so that it lives until the last item has been added.
    auto reason = RoleItemTrackRuntime::UseAction(EventAction::MainTaskReward);
    for (const MainTaskRewardDefinition& reward : row.ParsedRewards)
        if (reward.ItemId != 0 && reward.Count > 0)
            InventoryFlowRuntime::Model().AddItem(reward.ItemId, reward.Count, 1);
}

}

void MainTaskService::EnsureInitialized() {
    if (isHistoryTakenIn) return;
    isHistoryTakenIn = true;
    Scenes::Unloaded.AddOnce(&ForgetHistory);
    SaveController::OnSaveLoaded.AddOnce(&ForgetHistory);

    MainTaskSave& save = MainTaskSave::Get();
    // The larger value wins, so a replayed or reset level position never lowers the record.
    save.HighestCompletedLevelStatsId = std::max(save.HighestCompletedLevelStatsId, LastCompletedLevelStatsId());
    // The slots are read on the next line, so an empty weapon list has to be filled before that.
    if (WeaponQuickSlots::Weapons().empty()) WeaponQuickSlots::UseDatabase();
    TakeInCarriedWeapons(save);
    save.CurrentTaskIndex = std::max(save.CurrentTaskIndex, 0);
    // The table may have changed since the player was last here. Whoever had done everything goes on with what is new.
    const MainTaskTableRow* row = CurrentRow();
    // The saved id must still match the row at the saved index. If a row was inserted before it,
    // the ids differ and the task now at that index begins afresh. An id of 0 never counts as
    // known.
    bool isKnown = row && row->ParsedTarget.IsSupported() && row->ID == save.CurrentTaskId && row->ID != 0;
    bool isDone = isKnown && save.Status() == MainTaskStatus::Claimed;
    if (isKnown && !isDone) return;
    // isDone adds 1 as a number: a claimed task at index 4 searches from 5, an unknown one from 4
    // itself. When nothing is found the save stays as it is, so a finished chain remains claimed.
    if (int index = FindSupportedTaskIndex(save.CurrentTaskIndex + isDone); index >= 0) BeginTask(index);
}

// Only records change here. The status follows when a listener of StateChanged, or anyone else,
// asks for CurrentState.
void MainTaskService::Report(MainTaskEventType type, int primary, int secondary) {
    EnsureInitialized();
    MainTaskSave& save = MainTaskSave::Get();
    const MainTaskTableRow* row = CurrentRow();
    auto isAskedFor = [row](MainTaskTargetType target) { return row && row->ParsedTarget.TargetType == target; };
    switch (type) {
        case MainTaskEventType::LevelCompleted:
            // A later level satisfies the task too: with 12 needed, a report of 15 sets the
            // progress to 1, while one of 11 only competes for the record.
            save.HighestCompletedLevelStatsId = std::max(save.HighestCompletedLevelStatsId, primary);
            if (isAskedFor(MainTaskTargetType::LevelCompleted) && primary >= MainTaskGoal(*row, save).Needed())
                save.CurrentProgressValue = 1;
            break;
        // A count of 0 or less still stands for one opening; 3 adds 3.
        case MainTaskEventType::MenuChestOpened: save.OpenedMenuChestCount += std::max(primary, 1); break;
        case MainTaskEventType::ItemRecycled: save.RecycleCount += std::max(primary, 1); break;
        case MainTaskEventType::ItemEquipped:
            save.AddEquippedItem(primary);
            if (isAskedFor(MainTaskTargetType::ItemEquipped) && primary == MainTaskGoal(*row, save).Item())
                save.CurrentProgressValue = 1;
            break;
        // The level is recorded for whatever item is reported, but only weapons also raise the
        // record across all weapons.
        case MainTaskEventType::ItemLevelChanged:
            save.SetHighestItemLevel(primary, secondary);
            if (ItemTable::IsWeaponBigType(ItemTable::Get(primary)))
                save.HighestWeaponLevel = std::max(save.HighestWeaponLevel, secondary);
            break;
        // Here primary is a weapon level and secondary the total. Both records only rise, so a
        // later, lower report takes nothing back.
        case MainTaskEventType::WeaponLevelChanged:
            save.HighestWeaponLevel = std::max(save.HighestWeaponLevel, primary);
            save.HighestWeaponTotalLevel = std::max(save.HighestWeaponTotalLevel, secondary);
            break;
    }
    SaveController::MarkAsSaveIsRequired();
    StateChanged.Raise();
}

// Not a pure read: it may change the saved status and ask for a save.
MainTaskRuntimeState MainTaskService::CurrentState() {
    EnsureInitialized();
    const MainTaskTableRow* row = CurrentRow();
    if (!row) return {};
    MainTaskSave& save = MainTaskSave::Get();
    // Has to precede UpdateStatus, so that a weapon just put in a slot completes its task in this
    // same call.
    TakeInCarriedWeapons(save);
    UpdateStatus(*row);

    MainTaskRuntimeState state;
    state.TaskId = row->ID;
    state.TaskName = NameOf(*row);
    state.Status = save.Status();
    // A claimed task stays current only when no supported one follows it. The state then still
    // carries its name and the completed mark.
    state.HasTask = state.Status != MainTaskStatus::Claimed;
    state.CanClaim = state.Status == MainTaskStatus::CompletedUnclaimed;
    state.ShowCompletedMark = state.Status == MainTaskStatus::Claimed;
    state.ConditionText = MainTaskGoal(*row, save).ProgressText();
    if (state.ConditionText.empty()) state.ConditionText = state.TaskName;
    for (const MainTaskRewardDefinition& reward : GetCurrentRewardDefinitionsSnapshot())
        if (const ItemTableRow* item = reward.ResolveItem())
            state.Rewards.push_back(
                {Resources::Load<Sprite>(item->Icon), LocalizedNumberFormatter::Format(reward.Count)});
    return state;
}

// Returns a copy, so the list stays valid for a caller who shows it after the claim has moved on
// to another row.
std::vector<MainTaskRewardDefinition> MainTaskService::GetCurrentRewardDefinitionsSnapshot() {
    EnsureInitialized();
    const MainTaskTableRow* row = CurrentRow();
    if (!row) return {};
    std::vector<MainTaskRewardDefinition> rewards = row->ParsedRewards;
    std::erase_if(rewards,
                  [](const MainTaskRewardDefinition& reward) { return reward.ItemId == 0 || reward.Count <= 0; });
    return rewards;
}

bool MainTaskService::TryClaimCurrentReward() {
    // CurrentState measures the goal anew, so a completion that no longer holds is refused even if
    // it was shown before.
    if (!CurrentState().CanClaim) return false;
    // Must happen while the saved index still names the finished row; BeginTask moves it.
    Pay(*CurrentRow());
    MainTaskSave& save = MainTaskSave::Get();
    // Set before looking for a successor. If there is none, this status is what lets
    // EnsureInitialized go on once the table has grown.
    save.SetStatus(MainTaskStatus::Claimed);
    save.IsRewardClaimed = true;
    SaveController::MarkAsSaveIsRequired();
    if (int next = FindSupportedTaskIndex(save.CurrentTaskIndex + 1); next >= 0) BeginTask(next);
    StateChanged.Raise();
    return true;
}

std::string MainTaskService::ResolveLevelConditionText(int levelStatsId) {
    if (levelStatsId <= 0) return {};
    // The table counts maps and levels from 0, the text from 1: MapId 1 with LevelOrder 2 reads
    // "2-3".
    for (const LevelStatsTableRow* row : LevelStatsTable::GetAllRows())
        if (row->ID == levelStatsId) return fmt::format("{}-{}", row->MapId + 1, row->LevelOrder + 1);
    return std::to_string(levelStatsId);
}

std::string MainTaskService::ResolveItemName(int itemId) {
    if (itemId <= 0) return {};
    const ItemTableRow* item = ItemTable::Get(itemId);
    return item ? LanguageTable::Get(item->TextId, item->TextId) : std::to_string(itemId);
}

}

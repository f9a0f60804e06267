#pragma once

#include <vector>

#include "game/services/SaveRecords.h"

namespace Tolvane {

enum class MainTaskStatus { InProgress = 0, CompletedUnclaimed = 1, Claimed = 2 };

struct MainTaskIntEntry {
    int Key = 0, Value = 0;
    BOOST_DESCRIBE_CLASS(MainTaskIntEntry, (), (Key, Value), (), ())
};

// The present task and what the player has done in all his time, which later tasks may ask for. Record "main_task".
struct MainTaskSave : ISaveObject {
    int CurrentTaskIndex = 0;      // place in the table
    int CurrentTaskId = 0;         // of the task that was begun last
    int CurrentStatus = 0;         // MainTaskStatus
    int CurrentProgressValue = 0;  // 1 when a task of one step is done
    int BaselineValue = 0;         // what was there already when the task began
    bool IsRewardClaimed = false;

    int HighestCompletedLevelStatsId = 0;
    int OpenedMenuChestCount = 0;
    int RecycleCount = 0;
    int HighestWeaponLevel = 0, HighestWeaponTotalLevel = 0;
    std::vector<int> EquippedItemIds;
    std::vector<MainTaskIntEntry> ItemHighestLevels;  // by item

    BOOST_DESCRIBE_CLASS(MainTaskSave, (),
                         (CurrentTaskIndex, CurrentTaskId, CurrentStatus, CurrentProgressValue, BaselineValue,
                          IsRewardClaimed, HighestCompletedLevelStatsId, OpenedMenuChestCount, RecycleCount,
                          HighestWeaponLevel, HighestWeaponTotalLevel, EquippedItemIds, ItemHighestLevels),
                         (), ())

    static MainTaskSave& Get();
    MainTaskStatus Status() const { return static_cast<MainTaskStatus>(CurrentStatus); }
    void SetStatus(MainTaskStatus status) { CurrentStatus = static_cast<int>(status); }

    bool HasEquippedItem(int itemId) const;
    void AddEquippedItem(int itemId);
    int GetHighestItemLevel(int itemId) const;
    void SetHighestItemLevel(int itemId, int level);  // never lowers it
};

}

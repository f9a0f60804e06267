/*
 * Works out from a task's row and the player's record how far he is, and changes neither. Counted
 * tasks read a counter, level tasks look through the inventory, and tasks of one step read a mark
 * in the record. NeedsHistoryRecord decides whether what he did before the task counts or is held
 * against the baseline. Row and record are kept by reference and must outlive the goal.
 */
#include "game/rules/progression/MainTaskGoal.h"

#include <algorithm>
#include <numeric>

#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/tables/LocalizedNumberFormatter.h"

namespace Tolvane {

using Target = MainTaskTargetType;

namespace {

template <class Condition>
std::vector<int> InventoryLevels(const Condition& condition) {
    // The 0 gives std::ranges::max something to read when no item fits, since it must not get an
    // empty list. It adds nothing to a sum.
    std::vector<int> levels = {0};
    for (const auto& [key, item] : InventoryFlowRuntime::Model().ItemMap())
        if (condition(item->ItemId)) levels.push_back(std::max(item->Level, 0));
    return levels;
}

std::vector<int> WeaponLevels() {
    return InventoryLevels([](int itemId) { return ItemTable::IsWeaponBigType(ItemTable::Get(itemId)); });
}

}

// A task for one item's level names the item first and the level second; the others have their
// number in first place.
int MainTaskGoal::Needed() const {
    return row.ParsedTarget.GetIntParam(row.ParsedTarget.TargetType == Target::ItemLevelReached ? 1 : 0,
                                        row.TaskProgress);
}

int MainTaskGoal::Measured() const {
    switch (row.ParsedTarget.TargetType) {
        case Target::MenuChestOpened: return save.OpenedMenuChestCount;
        case Target::ItemRecycled: return save.RecycleCount;
        case Target::ItemLevelReached:
            // A task without an item has Item() 0; the second test keeps that from matching an
            // entry with id 0.
            return std::ranges::max(InventoryLevels([this](int itemId) { return itemId == Item() && itemId != 0; }));
        case Target::AnyWeaponLevelReached: return std::ranges::max(WeaponLevels());
        // Adds up every weapon in the inventory: levels 3, 5 and 2 make 10.
        case Target::TotalWeaponLevelReached: {
            std::vector<int> levels = WeaponLevels();
            return std::accumulate(levels.begin(), levels.end(), 0);
        }
        case Target::LevelCompleted:
        case Target::ItemEquipped:
        case Target::Unknown: break;
    }
    return 0;
}

bool MainTaskGoal::IsCounted() const {
    return row.ParsedTarget.TargetType == Target::MenuChestOpened ||
           row.ParsedTarget.TargetType == Target::ItemRecycled;
}

// With 9 chests opened before the task and 12 now, he reads 3. Levels are not reduced: a weapon of
// level 4 reads as 4.
int MainTaskGoal::Reached() const {
    return IsCounted() && !row.NeedsHistoryRecord() ? Measured() - save.BaselineValue : Measured();
}

// Weapons come and go; what they had reached stays reached.
int MainTaskGoal::HighestEver() const {
    switch (row.ParsedTarget.TargetType) {
        case Target::ItemLevelReached: return save.GetHighestItemLevel(Item());
        case Target::AnyWeaponLevelReached: return save.HighestWeaponLevel;
        case Target::TotalWeaponLevelReached: return save.HighestWeaponTotalLevel;
        case Target::LevelCompleted:
        case Target::MenuChestOpened:
        case Target::ItemEquipped:
        case Target::ItemRecycled:
        case Target::Unknown: break;
    }
    return 0;
}

bool MainTaskGoal::IsCompleted() const {
    bool needsHistory = row.NeedsHistoryRecord();
    switch (row.ParsedTarget.TargetType) {
        case Target::LevelCompleted:
            // With history, any earlier run that got as far will do; without it, only the mark set
            // during this task counts.
            return needsHistory ? save.HighestCompletedLevelStatsId >= Needed() : save.CurrentProgressValue > 0;
        case Target::ItemEquipped:
            return save.CurrentProgressValue > 0 || (needsHistory && save.HasEquippedItem(Item()));
        case Target::MenuChestOpened:
        case Target::ItemRecycled: return Reached() >= Needed();
        case Target::ItemLevelReached:
        case Target::AnyWeaponLevelReached:
        case Target::TotalWeaponLevelReached:
            // An item that once reached 8 and is gone measures 0 now, yet still meets a need of 5.
            if (needsHistory) return std::max(Measured(), HighestEver()) >= Needed();
            // Both must hold. With a baseline of 4 and a need of 3, level 4 is not enough and
            // level 5 is.
            return Measured() > save.BaselineValue && Measured() >= Needed();
        case Target::Unknown: break;
    }
    return false;
}

std::string MainTaskGoal::ProgressText() const {
    if (row.ParsedTarget.TargetType == Target::LevelCompleted || row.ParsedTarget.TargetType == Target::ItemEquipped)
        return "";
    // A counter below its baseline would read as less than nothing, so it shows 0.
    return LocalizedNumberFormatter::Format(std::max(Reached(), 0)) + "/" + LocalizedNumberFormatter::Format(Needed());
}

}

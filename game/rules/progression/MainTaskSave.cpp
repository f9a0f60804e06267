/*
 * Looks up and extends the lists of what the player has equipped and how far each item got. Both
 * are plain vectors searched from the front. Id 0 means no item: it is not stored and has level 0.
 * Adding looks for the id first, so an item gets one entry.
 */
#include "game/rules/progression/MainTaskSave.h"

#include <algorithm>

#include "game/services/SaveController.h"

namespace Tolvane {

MainTaskSave& MainTaskSave::Get() { return SaveController::GetSaveObject<MainTaskSave>("main_task"); }

bool MainTaskSave::HasEquippedItem(int itemId) const {
    return std::ranges::find(EquippedItemIds, itemId) != EquippedItemIds.end();
}

void MainTaskSave::AddEquippedItem(int itemId) {
    if (itemId != 0 && !HasEquippedItem(itemId)) EquippedItemIds.push_back(itemId);
}

int MainTaskSave::GetHighestItemLevel(int itemId) const {
    auto entry = std::ranges::find(ItemHighestLevels, itemId, &MainTaskIntEntry::Key);
    return itemId == 0 || entry == ItemHighestLevels.end() ? 0 : entry->Value;
}

void MainTaskSave::SetHighestItemLevel(int itemId, int level) {
    if (itemId == 0) return;
    // A negative level is stored as 0. For a known item the higher value stays: 5 after 7 leaves
    // 7.
    level = std::max(level, 0);
    auto entry = std::ranges::find(ItemHighestLevels, itemId, &MainTaskIntEntry::Key);
    if (entry == ItemHighestLevels.end()) ItemHighestLevels.push_back({itemId, level});
    else entry->Value = std::max(entry->Value, level);
}

}

/*
 * Keeps the failures in a row in the save, as a plain list searched by level key. The setters here
 * all end in SetFailStreak, which marks the save as changed.
 */
#include "game/rules/campaign/DynamicDifficultySave.h"

#include <algorithm>

#include "game/services/SaveController.h"

namespace Tolvane {

DynamicDifficultySave& DynamicDifficultySave::Get() {
    return SaveController::GetSaveObject<DynamicDifficultySave>("dynamic_difficulty_v1");
}

int DynamicDifficultySave::GetFailStreak(std::string_view levelKey) const {
    auto entry = std::ranges::find(Entries, levelKey, &FailEntry::LevelKey);
    return entry != Entries.end() ? entry->FailStreak : 0;
}

// A level without an entry gets one even for a streak of 0, so levels can stay listed with 0,
// which SnapshotForDebug filters out. Setting the value that is already there asks for no saving.
void DynamicDifficultySave::SetFailStreak(std::string_view levelKey, int failStreak) {
    auto entry = std::ranges::find(Entries, levelKey, &FailEntry::LevelKey);
    if (entry == Entries.end()) Entries.push_back({std::string(levelKey), failStreak});
    else if (entry->FailStreak == failStreak) return;
    else entry->FailStreak = failStreak;
    SaveController::MarkAsSaveIsRequired();
}

void DynamicDifficultySave::IncrementClamped(std::string_view levelKey, int most) {
    SetFailStreak(levelKey, std::min(GetFailStreak(levelKey) + 1, most));
}

std::vector<DynamicDifficultySave::FailEntry> DynamicDifficultySave::SnapshotForDebug() const {
    std::vector<FailEntry> failing = Entries;
    std::erase_if(failing, [](const FailEntry& entry) { return entry.FailStreak <= 0; });
    return failing;
}

}

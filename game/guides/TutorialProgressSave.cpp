/*
 * Stores guide progress as a list searched by the number of the id. Reading works on a copy, while
 * the setters for a guide create its entry when needed and write through Change, which asks for a
 * save only if the value differs.
 */
#include "game/guides/TutorialProgressSave.h"

#include <algorithm>

#include "game/services/SaveController.h"

namespace Tolvane {

namespace {

template <class T>
void Change(T& stored, const T& value) {
    if (stored == value) return;
    stored = value;
    SaveController::MarkAsSaveIsRequired();
}

}

TutorialProgressSave& TutorialProgressSave::Get() {
    return SaveController::GetSaveObject<TutorialProgressSave>(SaveKey);
}

// An unknown id yields a default entry and adds nothing to the list.
TutorialProgressSave::Entry TutorialProgressSave::Read(TutorialID id) const {
    auto entry = std::ranges::find(Entries, static_cast<int>(id), &Entry::TutorialId);
    return entry != Entries.end() ? *entry : Entry();
}

// The reference points into the vector, so it holds only until another entry is added.
TutorialProgressSave::Entry& TutorialProgressSave::GetOrCreateEntry(TutorialID id) {
    auto entry = std::ranges::find(Entries, static_cast<int>(id), &Entry::TutorialId);
    if (entry != Entries.end()) return *entry;
    // Needed here too: SetStepIndex(id, 0) on a new guide finds 0 equal to 0, and Change would not
    // ask for a save.
    SaveController::MarkAsSaveIsRequired();
    Entry& added = Entries.emplace_back();
    added.TutorialId = static_cast<int>(id);
    return added;
}

void TutorialProgressSave::SetFinished(TutorialID id, bool isFinished) {
    Change(GetOrCreateEntry(id).IsFinished, isFinished);
}

void TutorialProgressSave::SetFlowCompleted(TutorialID id, bool isCompleted) {
    Entry& entry = GetOrCreateEntry(id);
    Change(entry.FlowCompleted, isCompleted);
    // Taking completion back leaves IsFinished alone.
    if (isCompleted) SetFinished(id, true);
}

void TutorialProgressSave::SetStepIndex(TutorialID id, int stepIndex) {
    // A negative step such as -1 is stored as 0, the beginning.
    Change(GetOrCreateEntry(id).StepIndex, std::max(stepIndex, 0));
}

void TutorialProgressSave::SetHasCraftedSinceTrigger(TutorialID id, bool hasCrafted) {
    Change(GetOrCreateEntry(id).HasCraftedSinceTrigger, hasCrafted);
}

void TutorialProgressSave::IncrementShowCount(TutorialID id) {
    Entry& entry = GetOrCreateEntry(id);
    Change(entry.ShowCount, entry.ShowCount + 1);
}

void TutorialProgressSave::SetNextGuideBlockedUntilGameplay(bool isBlocked) {
    Change(NextGuideBlockedUntilGameplay, isBlocked);
}

}

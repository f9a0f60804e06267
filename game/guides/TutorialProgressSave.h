#pragma once

#include <vector>

#include "game/guides/TutorialID.h"
#include "game/services/SaveRecords.h"

namespace Tolvane {

// How far the player has come in the guides of the menu. Questions about a guide that was never touched answer 0 or no;
// whatever changes asks for a save.
struct TutorialProgressSave : ISaveObject {
    static constexpr const char* SaveKey = "tutorial_progress_v2";

    struct Entry {
        int TutorialId = 0;
        bool IsFinished = false;
        bool FlowCompleted = false;  // the player has done what the guide is about
        int StepIndex = 0;           // the last step shown; 0: from the beginning
        bool HasCraftedSinceTrigger = false;
        int ShowCount = 0;  // how often he has read it and not followed
        BOOST_DESCRIBE_CLASS(Entry, (),
                             (TutorialId, IsFinished, FlowCompleted, StepIndex, HasCraftedSinceTrigger, ShowCount), (),
                             ())
    };
    std::vector<Entry> Entries;
    bool NextGuideBlockedUntilGameplay = false;  // no new guide before a level has been played

    static TutorialProgressSave& Get();

    bool IsFinished(TutorialID id) const { return Read(id).IsFinished; }
    bool HasFlowCompleted(TutorialID id) const { return Read(id).FlowCompleted; }
    int GetStepIndex(TutorialID id) const { return Read(id).StepIndex; }
    bool GetHasCraftedSinceTrigger(TutorialID id) const { return Read(id).HasCraftedSinceTrigger; }
    int GetShowCount(TutorialID id) const { return Read(id).ShowCount; }

    void SetFinished(TutorialID id, bool isFinished);
    // A completed guide is finished as well, and stays so.
    void SetFlowCompleted(TutorialID id, bool isCompleted);
    void SetStepIndex(TutorialID id, int stepIndex);
    void SetHasCraftedSinceTrigger(TutorialID id, bool hasCrafted);
    void IncrementShowCount(TutorialID id);
    void SetNextGuideBlockedUntilGameplay(bool isBlocked);

    BOOST_DESCRIBE_CLASS(TutorialProgressSave, (), (Entries, NextGuideBlockedUntilGameplay), (), ())

private:
    Entry Read(TutorialID id) const;
    Entry& GetOrCreateEntry(TutorialID id);
};

}

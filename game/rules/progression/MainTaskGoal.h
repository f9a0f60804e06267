#pragma once

#include "game/rules/progression/MainTaskSave.h"
#include "game/rules/progression/MainTaskTable.h"

namespace Tolvane {

// How far the player is with a task. Tasks that need the history count all he ever did; the others begin at 0 when he
// gets them, and ask for at least one level more than he had then.
class MainTaskGoal {
public:
    MainTaskGoal(const MainTaskTableRow& row, const MainTaskSave& save) : row(row), save(save) {}

    int Item() const { return row.ParsedTarget.GetIntParam(0, 0); }
    int Needed() const;
    // The number that grows while he works on it: a count or a level. 0 for tasks that are done in one step.
    int Measured() const;
    int Reached() const;  // of what is needed, as he reads it
    bool IsCompleted() const;
    std::string ProgressText() const;  // "3/5"; empty for tasks that are done in one step

private:
    bool IsCounted() const;
    int HighestEver() const;

    const MainTaskTableRow& row;
    const MainTaskSave& save;
};

}

#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/services/SaveRecords.h"

namespace Tolvane {

// How often in a row the player has failed each level. Record "dynamic_difficulty_v1".
struct DynamicDifficultySave : ISaveObject {
    struct FailEntry {
        std::string LevelKey;
        int FailStreak = 0;
        BOOST_DESCRIBE_CLASS(FailEntry, (), (LevelKey, FailStreak), (), ())
    };
    std::vector<FailEntry> Entries;

    static DynamicDifficultySave& Get();
    int GetFailStreak(std::string_view levelKey) const;
    void SetFailStreak(std::string_view levelKey, int failStreak);
    void IncrementClamped(std::string_view levelKey, int most);
    void Clear(std::string_view levelKey) { SetFailStreak(levelKey, 0); }
    std::vector<FailEntry> SnapshotForDebug() const;  // the levels that he is failing

    BOOST_DESCRIBE_CLASS(DynamicDifficultySave, (), (Entries), (), ())
};

}

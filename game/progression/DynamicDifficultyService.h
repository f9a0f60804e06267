#pragma once

namespace Tolvane {

class LevelData;

// Makes levels easier for those who fail and harder for those who rush through.
class DynamicDifficultyService {
public:
    static int GetFinalEnemyLevel(int baseLevel) { return baseLevel; }
    static void OnLevelEnter(const LevelData* /*level*/) {}
    static void OnRoomStarted() {}
    static void OnRoomCleared() {}
    static void OnLevelCompleted() {}
    static void OnLevelUnloaded() {}
};

}

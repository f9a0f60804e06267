#pragma once

namespace Tolvane {

class LevelData;

// Makes a level easier for those who keep failing it, and a little harder while its rooms are cleared quickly: its
// enemies are of a lower or higher level. The first lesson stays as it is.
class DynamicDifficultyService {
public:
    static int GetFinalEnemyLevel(int baseLevel);

    static void OnLevelEnter(const LevelData* level);
    static void OnRoomStarted();  // before its enemies wake
    static void OnRoomCleared();  // the hero leaves it
    static void OnLevelFailed();  // for good, not by a death that was revived
    static void OnLevelCompleted();
    static void OnLevelUnloaded();
};

}

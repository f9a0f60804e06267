#pragma once

#include <string>

namespace Tolvane {

class LevelData;

// Makes a level easier for those who keep failing it, and a little harder while its rooms are cleared quickly: its
// enemies are of a lower or higher level. The first lesson stays as it is.
class DynamicDifficultyService {
public:
    static int GetFinalEnemyLevel(int baseLevel);
    // By how many percent failures lower the level, and fast rooms raise it.
    static int ResolveFailDownPct(int failStreak);
    static int ResolveFastRoomUpPct(int fastRooms);

    static void OnLevelEnter(const LevelData* level);
    static void OnRoomStarted();  // before its enemies wake
    static void OnRoomCleared();  // the hero leaves it
    static void OnLevelFailed();  // for good, not by a death that was revived
    static void OnLevelCompleted();
    static void OnLevelManuallyExited();  // neither a failure nor a success
    static void OnLevelUnloaded();

    // What it goes by, for developers. In lessons and menus it is not active.
    static bool IsActive();
    static float CurrentMultiplier();
    static int CurrentFailStreak();
    static int CurrentFastRoomStack();
    static std::string CurrentLevelKey();
};

}

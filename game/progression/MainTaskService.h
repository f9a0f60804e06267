#pragma once

namespace Tolvane {

enum class MainTaskEventType {
    LevelCompleted = 1,
    MenuChestOpened = 2,
    ItemEquipped = 3,
    ItemLevelChanged = 4,
    ItemRecycled = 5,
    WeaponLevelChanged = 6,
};

// The chain of goals in the main menu. The rest of the game tells it what the player does.
class MainTaskService {
public:
    // What the two numbers mean depends on the type: an item and its level, a level, how many.
    static void Report(MainTaskEventType type, int primary, int secondary);
};

}

#pragma once

namespace Tolvane {

// What a task asks for. Rows with another number take no part in the chain.
enum class MainTaskTargetType {
    Unknown = 0,
    LevelCompleted = 1,           // row of the level in LevelStatsTable, or a later one
    MenuChestOpened = 2,          // how many
    ItemEquipped = 3,             // item
    ItemLevelReached = 4,         // item, level
    ItemRecycled = 5,             // how many
    AnyWeaponLevelReached = 6,    // level
    TotalWeaponLevelReached = 7,  // sum of all levels
};

constexpr bool IsSupported(MainTaskTargetType type) {
    using enum MainTaskTargetType;
    switch (type) {  // no default: the compiler names what a new type lacks, here and in MainTaskGoal
        case LevelCompleted:
        case MenuChestOpened:
        case ItemEquipped:
        case ItemLevelReached:
        case ItemRecycled:
        case AnyWeaponLevelReached:
        case TotalWeaponLevelReached: return true;
        case Unknown: break;
    }
    return false;
}

}

#pragma once

#include "engine/core/Event.h"
#include "engine/ui/Sprite.h"
#include "game/rules/progression/MainTaskSave.h"
#include "game/rules/progression/MainTaskTable.h"

namespace Tolvane {

using namespace Engine;

enum class MainTaskEventType {
    LevelCompleted = 1,
    MenuChestOpened = 2,
    ItemEquipped = 3,
    ItemLevelChanged = 4,
    ItemRecycled = 5,
    WeaponLevelChanged = 6,
};

struct MainTaskRewardState {
    Ref<Sprite> RewardIcon;
    std::string RewardCountText;
};

// What the main menu shows of the present task.
struct MainTaskRuntimeState {
    bool HasTask = false;
    int TaskId = 0;
    std::string TaskName, ConditionText;
    std::vector<MainTaskRewardState> Rewards;
    bool CanClaim = false, ShowCompletedMark = false;
    MainTaskStatus Status = MainTaskStatus::Claimed;
};

// The chain of goals in the main menu, one at a time. The rest of the game reports what the player does; when he has
// reached the goal he claims the reward, and the next task begins.
class MainTaskService {
public:
    // What the two numbers mean depends on the type: an item and its level, a level, how many.
    static void Report(MainTaskEventType type, int primary, int secondary);

    static MainTaskRuntimeState CurrentState();
    static inline Event<> StateChanged;

    static std::vector<MainTaskRewardDefinition> GetCurrentRewardDefinitionsSnapshot();
    // Pays and goes on to the next task. False, with nothing changed, when there is nothing to claim. Ask for room in
    // the backpack first.
    static bool TryClaimCurrentReward();

    // How a level ("2-3") and an item are called; the number itself when it is unknown, nothing for none.
    static std::string ResolveLevelConditionText(int levelStatsId);
    static std::string ResolveItemName(int itemId);

    // Takes in what the player did before anybody reported it. Every other operation does this by itself.
    static void EnsureInitialized();
};

}

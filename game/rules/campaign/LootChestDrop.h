#pragma once

#include <string>
#include <vector>

#include "game/rules/campaign/ChestRewardGenerator.h"
#include "game/rules/campaign/RewardSplit.h"

namespace Tolvane {

// The parcel that the last cleared level gave, and what it was rolled from.
struct DroppedLootChest {
    int itemId = 0;  // 0: none
    int itemQuality = 0;
    std::vector<std::string> passStringParams;
    CampaignRound round;  // in which it was earned
};

// The parcel for a cleared level: the one that somebody carried there. It goes to an empty slot of the lobby at once.
class LootChestDrop : public RewardSplit {
public:
    static void TryDropLootChest(const LevelData& level);
    static const DroppedLootChest& LastLootChest() { return lastLootChest; }

private:
    static int CarriedParcel();  // 0 for none
    // For the tower's privilege. The lobby shows what is in it, also when the game is closed before.
    static bool OpenAtOnce();
    static std::vector<std::string> CollectLootChestPassStringParams(const LevelData& level);

    static inline DroppedLootChest lastLootChest;
};

}

#pragma once

#include <string_view>
#include <vector>

#include "game/rules/campaign/CampaignPosition.h"

namespace Tolvane {

struct TrialLevelTableRow;

// Who carries which reward of a level: fixed when it is loaded, so that nothing is rolled twice.
class RewardSplit : public CampaignPosition {
public:
    using Rewards = std::vector<DropData>;

    static void DistributeRewardBetweenRooms(const LevelData& level);
    // A floor of the tower gives more at its end.
    static void AppendTrialDropPoolRewardsToLastRoom(int trialCsvId);
    static std::vector<int> ResolveTrialPassBoxLootChestDropPoolIds(const TrialLevelTableRow* row);

    static std::vector<int> SplitIntEqually(int value, int partsAmount);

protected:
    static inline std::vector<Rewards> roomRewards;                          // for the enemies of each room
    static inline std::vector<std::vector<Rewards>> roomChestRewardsByRoom;  // for each chest of each room

private:
    static int AppendTrialPoolToLastRoom(const std::vector<int>& poolIds, DropableItemType dropType,
                                         std::string_view poolLabel, int trialCsvId);
};

}

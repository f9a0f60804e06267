#pragma once

#include <string_view>
#include <vector>

#include "game/rules/campaign/DropData.h"

namespace Tolvane {

// How often the world was played through, in all and since the campaign began anew. Rewards differ with it.
struct CampaignRound {
    int ChallengeSegmentIndex = 0;
    int MainCampaignLoopCount = 0;

    static CampaignRound Saved();
};

// Turns the rewards of a level that only name drop pools into things to pick up. Their text is a list of pools,
// "1001+1002", or one such list for each round, "1001+1002;2001", and may hold placeholders for the round.
class LevelDropPoolStringParser {
public:
    static int GetDropPoolChallengeSegmentIndex() { return CampaignRound::Saved().ChallengeSegmentIndex; }
    static std::vector<int> ParseDropPoolIds(std::string_view stringParam,
                                             CampaignRound round = CampaignRound::Saved());

    static std::vector<DropData> BuildTableSceneDropsFromDropEntry(const DropData& source,
                                                                   CampaignRound round = CampaignRound::Saved());
    // The whole list of a level; entries that need no rolling stay as they are.
    static std::vector<DropData> ExpandDropAndPassEntries(const std::vector<DropData>& source);

    // Lies in a level as one pile, however many there are.
    static bool IsStackableItemTableResourcePickup(int itemTableItemId);
};

}

#include "game/rules/campaign/LevelSave.h"

#include <fmt/format.h>

#include <algorithm>

#include "game/rules/campaign/DynamicDifficultySave.h"
#include "game/services/SaveController.h"

namespace Tolvane {

namespace {

constexpr int RoundsOfThreeWorlds[] = {1, 2, 10}, RoundsOfSixWorlds[] = {1, 2, 2, 2, 3, 3};

// To the same stage. Both campaigns have thirteen rounds of six levels.
void MoveToSixWorlds(LevelSave& save) {
    constexpr int Three = std::size(RoundsOfThreeWorlds), Six = std::size(RoundsOfSixWorlds);
    save.WorldsInCampaign = Six;
    std::string keyBefore = save.CampaignLevelKey();
    int timesPlayedThrough = std::max(save.WorldIndex, 0) / Three, world = std::max(save.WorldIndex, 0) % Three;
    int rounds = std::clamp(save.MainCampaignLoopCount, 0, RoundsOfThreeWorlds[world] - 1);
    while (world > 0) rounds += RoundsOfThreeWorlds[--world];
    while (rounds >= RoundsOfSixWorlds[world]) rounds -= RoundsOfSixWorlds[world++];
    save.WorldIndex = timesPlayedThrough * Six + world;
    save.MainCampaignLoopCount = save.DropPoolChallengeSegmentIndex = rounds;
    std::string key = save.CampaignLevelKey();
    if (key == keyBefore) return;
    auto& failures = DynamicDifficultySave::Get();
    failures.SetFailStreak(key, failures.GetFailStreak(keyBefore));
    SaveController::MarkAsSaveIsRequired();
}

}

LevelSave& LevelSave::Get() {
    auto& save = SaveController::GetSaveObject<LevelSave>("level");
    if (save.WorldsInCampaign == 0) MoveToSixWorlds(save);
    return save;
}

std::string LevelSave::CampaignLevelKey() const {
    return fmt::format("campaign:W{}:L{}:loop{}", WorldIndex, LevelIndex, MainCampaignLoopCount);
}

}

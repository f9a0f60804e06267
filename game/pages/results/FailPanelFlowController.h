#pragma once

#include <vector>

#include "engine/core/Event.h"
#include "game/rules/campaign/LevelRewardSessionService.h"

namespace Tolvane {

using namespace Engine;

class WeaponData;

struct FailPanelRewardState {
    int CollectedCoins = 0, CollectedDiamonds = 0;
    UnpickedRewards Unpicked;
    std::vector<Ref<WeaponData>> CollectedWeapons;
    std::vector<bool> CollectedWeaponIsFragment;  // one for each weapon
    LevelRewardSessionService::ItemCounts CollectedItems;
    int LostParcel = 0;  // 0 for none
};

// The rules of the failure page: what a failed run has brought, and when it is paid.
class FailPanelFlowController {
public:
    FailPanelRewardState BuildState() const;
    void ClaimUnpickedRewards() const;
    // Pays what was collected, however the player leaves: he may also close the game.
    void ClaimCollectedRewards() const;
    // Pays it too, and returns to the menu.
    void ClaimCollectedRewardsAndExit() const;
    static inline Event<> MenuWanted;
};

}

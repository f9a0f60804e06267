#pragma once

#include <string>
#include <vector>

#include "game/level/loot/LevelRewardSessionService.h"
#include "game/ui/framework/UIController.h"

namespace Tolvane {

// What a won run has brought. Everything but the parcel is in the player's hands already.
struct CompletedRun {
    int currentWorld = 1, currentLevel = 1;  // as shown to the player
    int collectedMoney = 0, collectedDiamonds = 0, collectedExperience = 0;
    std::vector<Engine::Ref<WeaponData>> collectedCards;
    std::vector<bool> collectedCardsIsFragment;  // one for each card
    int droppedChestItemId = 0;                  // 0: none
    std::string completeTapStageTitleOverride;   // in place of world and level
    LevelRewardSessionService::ItemCounts collectedItems;
};

// Closes a won run. Tell it what the run has brought, then show it:
//
//     UIController::GetPage<UIComplete>()->SetData({.currentWorld = 2, .currentLevel = 4, .collectedMoney = 860});
//     UIController::ShowPage<UIComplete>();
class UIComplete : public UIPage {
public:
    void SetData(CompletedRun completedRun) { run = std::move(completedRun); }
    void UpdateExperienceLabel(int experienceGained);

    void Init() override;
    void PlayShowAnimation() override;
    void PlayHideAnimation() override;

private:
    CompletedRun run;
    BOOST_DESCRIBE_CLASS(UIComplete, (UIPage), (), (), ())
};

}

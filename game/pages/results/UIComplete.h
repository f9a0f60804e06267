#pragma once

#include <string>
#include <vector>

#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/text/Label.h"
#include "game/interface/cards/PriceTag.h"
#include "game/interface/framework/UIController.h"
#include "game/rules/campaign/LevelRewardSessionService.h"

namespace Tolvane {

using namespace Engine;

class ChestReplacementPanel;
class DroppedChest;
class LostPanel;
class RewardRow;

// What a won run has brought. Everything but the parcel is in the player's hands already.
struct CompletedRun {
    int currentWorld = 1, currentLevel = 1;  // as shown to the player
    int collectedMoney = 0, collectedDiamonds = 0, collectedExperience = 0;
    std::vector<Ref<WeaponData>> collectedCards = {};
    std::vector<bool> collectedCardsIsFragment = {};  // one for each card
    int droppedChestItemId = 0;                       // 0: none
    bool opensParcelForFree = false;                  // the tower's privilege
    std::string completeTapStageTitleOverride = {};   // in place of world and level
    LevelRewardSessionService::ItemCounts collectedItems = {};
};

// Closes a won run. Tell it what the run has brought, then show it:
//
//     UIController::GetPage<UIComplete>()->SetData({.currentWorld = 2, .currentLevel = 4, .collectedMoney = 860});
//     UIController::ShowPage<UIComplete>();
class UIComplete : public UIPage {
public:
    void SetData(CompletedRun completedRun) { run = std::move(completedRun); }
    void UpdateExperienceLabel(int experienceGained);
    void Leave();  // to the lobby

    void Init() override;
    void PlayShowAnimation() override;
    void PlayHideAnimation() override;
    int SortingOrder() const override { return 200; }

    static inline Event<> MenuWanted;

private:
    bool HasParcel() const { return run.droppedChestItemId > 0; }

    // ---- what it shows, one thing after the other ----
    Routine ShowRun();
    void PrepareParts();
    void ChooseButtons();
    void ShowCards();
    void ShowItem(int itemId, int count);  // in the row where it belongs
    void MakeRoom();                       // for all rows
    void SetHeights(float secondLine, float weaponRow);
    Routine CountExperience();
    Routine OfferUnpicked();
    Routine ShowParcel();
    Routine ShowButtons();

    // ---- what was left lying ----
    void OnLostPanelGet();
    void OnLostPanelAbandon();
    void TakeUnpicked();

    // ---- the ways out ----
    void OnContinueButtonClicked();
    void OpenParcelForDiamonds();

    Ref<Label> levelText, experienceGainedText;
    std::vector<Ref<RectTransform>> header;
    std::vector<Ref<CanvasGroup>> rewardParts;
    std::vector<Ref<RectTransform>> growing;  // panel and field
    Ref<RectTransform> middle;                // these, and who stands above them
    std::vector<Ref<SceneObject>> guests;
    Ref<SceneObject> weaponPart;
    Ref<RectTransform> resourceView;
    Ref<RewardRow> resources, weapons;
    Ref<LostPanel> lostPanel;
    Ref<DroppedChest> chest;
    Ref<SceneObject> changeTreasure;
    Ref<ChestReplacementPanel> changePanel;
    Ref<CanvasGroup> buttons;
    Ref<Button> claimButton, newOpenButton, openButton;
    Ref<PriceTag> openCost;

    CompletedRun run;
    std::vector<float> smallHeights;
    float smallResourceHeight = 0;
    float secondLineHeight = 0, weaponRowHeight = 0;
    RoutineHandle growth;
    bool isLeaving = false;
    BOOST_DESCRIBE_CLASS(UIComplete, (UIPage), (), (),
                         (levelText, experienceGainedText, header, rewardParts, growing, middle, guests, weaponPart,
                          resourceView, resources, weapons, lostPanel, chest, changeTreasure, changePanel, buttons,
                          claimButton, newOpenButton, openButton, openCost))
};

}

#pragma once

#include <vector>

#include "engine/ui/Button.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/text/Label.h"
#include "game/interface/framework/LocalizedRichText.h"
#include "game/interface/framework/UIPage.h"
#include "game/rules/tables/TrialLevelTable.h"

namespace Tolvane {

using namespace Engine;

// The tower above the lobby: one floor at a time, up to the one the player stands at. Up to three privileges can be
// bought with tickets: better parcels, a sweep that settles a beaten floor without a fight, and a parcel that opens for
// free. Tickets are paid when a run really begins; the place on the ladder changes only when it is won.
class UITrialTower : public UIPage {
public:
    void Init() override;
    void PlayShowAnimation() override;
    void PlayHideAnimation() override { Object().SetActive(false); }
    int SortingOrder() const override { return 300; }

    // The one that can be seen.
    Button* GetActiveStartBattleButton() const;
    static inline Event<> TrialStartClicked;  // as the run begins

    void OnEnabled() override;
    void OnDisabled() override;

private:
    bool IsSweeping() const { return sweepToggle->IsOn(); }
    int GetChallengeIndexInSorted() const;  // where the player stands
    // The highest floor that can be chosen: the player's own, or the one below it for a sweep; -1 for none.
    int GetPreviewCapIndexInSorted() const;
    const TrialLevelTableRow& FloorAt(int index) const;
    int GetActivePrivilegeCostTotal() const;

    void ResetPreview();
    void ShiftPreview(int step);
    void OnPrevLevelClicked() { ShiftPreview(-1); }
    void OnNextLevelClicked() { ShiftPreview(1); }
    void OnChestBonusToggleChanged(bool isOn);
    void OnSweepToggleChanged(bool isOn);
    void OnAutoChestToggleChanged(bool isOn);
    void OnTrialStartBattleClicked();
    void OnTrialSpoilsTipsClicked();
    void OnCloseClicked();

    void RefreshLevel();
    void RefreshSweepText();
    void RefreshChestProbabilityTexts();
    void RefreshPrivilegeBar();
    void RefreshOwnedTicketCount();
    void OnItemUpdated(int itemId, int count);
    Routine SwitchBoxes(bool isBonus);

    Ref<Label> levelNameText, recommendedPowerText, weaponLevelText, chestLevelText;
    Ref<Button> prevButton, nextButton, closeButton, spoilsButton;
    Ref<Button> startButton, needStartButton;  // without and with tickets
    Ref<LocalizedRichText> needStartText;
    Ref<Label> totalCostText, ticketCountText;
    Ref<Label> sweepText;  // names the floor that would be skipped
    Ref<Toggle> chestBonusToggle, sweepToggle, autoChestToggle;
    std::vector<Ref<Label>> lineCountTexts;   // what each of the three costs
    std::vector<Ref<SceneObject>> treasures;  // the parcels, each with its chance
    std::vector<Ref<Graphic>> treasureGlows;  // seen with the better chances

    std::vector<int> sortedTrialLevelIds;
    int previewIndex = 0;
    RoutineHandle boxSwitch;
    BOOST_DESCRIBE_CLASS(UITrialTower, (UIPage), (), (),
                         (levelNameText, recommendedPowerText, weaponLevelText, chestLevelText, prevButton, nextButton,
                          closeButton, spoilsButton, startButton, needStartButton, needStartText, totalCostText,
                          ticketCountText, sweepText, chestBonusToggle, sweepToggle, autoChestToggle, lineCountTexts,
                          treasures, treasureGlows))
};

}

#pragma once

#include <vector>

#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/text/Label.h"
#include "game/interface/framework/UIController.h"
#include "game/pages/results/FailPanelFlowController.h"
#include "game/pages/start/MainMenuFlowService.h"

namespace Tolvane {

using namespace Engine;

class LostPanel;
class ParcelChoice;
class RewardRow;
class StrengthenHub;

// Closes a failed run: what it has collected, what was left lying, and three ways to become stronger. Each way out pays
// what was collected and returns to the menu.
class UIFailPanel : public UIPage {
public:
    void Init() override;
    void PlayShowAnimation() override;
    void PlayHideAnimation() override;
    int SortingOrder() const override { return 200; }

private:
    Routine ShowRun();
    void ShowCards(const FailPanelRewardState& state);
    void ShowItem(int itemId, int count);  // in the row where it belongs

    void OnClaimLostPanel();
    void OnCloseClicked();
    void OnPurchaseWeaponsNavigateToShop();
    void OnUpgradeWeaponsNavigateToItemDetails();
    void OnMakeWeaponsNavigateToWorkshop();
    void Settle(MainMenuTab nextTab);

    Ref<Label> levelCountText;
    std::vector<Ref<RectTransform>> header;
    std::vector<Ref<CanvasGroup>> rewardParts;
    Ref<RewardRow> resources, weapons;
    Ref<SceneObject> noRespurcesText, noWeaponText;
    Ref<ParcelChoice> lostParcel;
    Ref<LostPanel> lostPanel;
    Ref<StrengthenHub> strengthen;
    Ref<Button> closeBtn;

    FailPanelFlowController flowController;
    bool isSettled = false;
    BOOST_DESCRIBE_CLASS(UIFailPanel, (UIPage), (), (),
                         (levelCountText, header, rewardParts, resources, weapons, noRespurcesText, noWeaponText,
                          lostParcel, lostPanel, strengthen, closeBtn))
};

}

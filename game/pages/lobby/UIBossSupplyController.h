#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Label.h"
#include "game/pages/lobby/MainMenuArea.h"

namespace Tolvane {

using namespace Engine;

// Now and then a boss looks into the lobby with a box of money. Who taps him in time may have it, for an advertisement
// or for diamonds. The time until he comes runs on in levels and on other pages.
class UIBossSupplyController : public MainMenuArea {
public:
    void Init(UIMainMenu& page) override;
    // Whoever starts a level while the boss waits finds him when he is back.
    void OnMenuHidden() override;
    void OnFrame() override;
    bool CoversMenu() const override { return supply->IsActive(); }

    // Guides wait until he has gone.
    bool IsBlockingMainMenuGuide() const { return supplyBtn->Object().IsActive() || supply->IsActive(); }

private:
    enum class ControllerState { WaitingNextSpawn, Spawning, Active, Expiring, PanelOpen, Granting };

    void EnterWaitingNextSpawn();
    void Suspend();
    Routine Visit();
    Routine Stay();  // until his time is over, then he goes
    Routine SlideIn();
    Routine ShrinkAway();
    Routine SlideOut();

    void OnSupplyBtnClicked();
    void ApplyPanelDataBindings();
    Routine OpenPanel();
    void OnReceiveAdClicked();
    void OnReceiveCostClicked();
    void OnPanelCloseClicked();
    // What was granted, 0 for nothing.
    void OnClaimed(int amount);
    void SetReceiveButtonsInteractable(bool isInteractable);
    Routine CloseAfterClaim();
    Routine ClosePanel();
    Routine LeaveWithoutIt();
    Routine WaitOn();

    Ref<Button> supplyBtn;
    Ref<RectTransform> bossSupplyIcon;
    Ref<SceneObject> supply;
    Ref<CanvasGroup> mask;
    Ref<RectTransform> supplyPanle;
    Ref<Image> rewardIcon;
    Ref<Label> countText, tipsText;
    Ref<Button> receiveAward, receiveAward01;
    Ref<Image> costIcon;
    Ref<Label> costText;
    Ref<Button> closeButton, maskButton;

    ControllerState state = ControllerState::WaitingNextSpawn;
    float secondsLeft = 0;  // of his visit; they stand still while the panel is open
    Vector2 buttonPlace, panelPlace;
    RoutineHandle running;
    BOOST_DESCRIBE_CLASS(UIBossSupplyController, (MainMenuArea), (), (),
                         (supplyBtn, bossSupplyIcon, supply, mask, supplyPanle, rewardIcon, countText, tipsText,
                          receiveAward, receiveAward01, costIcon, costText, closeButton, maskButton))
};

}

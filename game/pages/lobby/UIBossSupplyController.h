#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Label.h"
#include "game/pages/lobby/MainMenuArea.h"

namespace Tolvane {

// Now and then a boss looks into the lobby with a box of money. Who taps him in time may have it, for an advertisement
// or for diamonds. The time until he comes runs on in levels and on other pages.
class UIBossSupplyController : public MainMenuArea {
public:
    void Init(UIMainMenu& page) override;
    void OnMenuHidden() override { Suspend(); }
    void OnFrame() override;
    bool CoversMenu() const override { return supply->IsActive(); }

    // Guides wait until he has gone.
    bool IsBlockingMainMenuGuide() const { return supplyBtn->Object().IsActive() || supply->IsActive(); }

private:
    enum class ControllerState { WaitingNextSpawn, Spawning, Active, Expiring, PanelOpen, Granting };

    void EnterWaitingNextSpawn();
    void Suspend();
    Engine::Routine Visit();
    Engine::Routine SlideIn();
    Engine::Routine ShrinkAway();
    Engine::Routine SlideOut();

    void OnSupplyBtnClicked();
    void ApplyPanelDataBindings();
    Engine::Routine OpenPanel();
    void OnReceiveAdClicked();
    void OnReceiveCostClicked();
    void OnPanelCloseClicked();
    // What was granted, 0 for nothing.
    void OnClaimed(int amount);
    void SetReceiveButtonsInteractable(bool isInteractable);
    Engine::Routine CloseAfterClaim();
    Engine::Routine ClosePanel();

    Engine::Ref<Engine::Button> supplyBtn;
    Engine::Ref<Engine::RectTransform> bossSupplyIcon;
    Engine::Ref<Engine::SceneObject> supply;
    Engine::Ref<Engine::CanvasGroup> mask;
    Engine::Ref<Engine::RectTransform> supplyPanle;
    Engine::Ref<Engine::Image> rewardIcon;
    Engine::Ref<Engine::Label> countText, tipsText;
    Engine::Ref<Engine::Button> receiveAward, receiveAward01;
    Engine::Ref<Engine::Image> costIcon;
    Engine::Ref<Engine::Label> costText;
    Engine::Ref<Engine::Button> closeButton, maskButton;

    ControllerState state = ControllerState::WaitingNextSpawn;
    Engine::Vector2 buttonPlace, panelPlace;
    Engine::RoutineHandle running;
    BOOST_DESCRIBE_CLASS(UIBossSupplyController, (MainMenuArea), (), (),
                         (supplyBtn, bossSupplyIcon, supply, mask, supplyPanle, rewardIcon, countText, tipsText,
                          receiveAward, receiveAward01, costIcon, costText, closeButton, maskButton))
};

}

#pragma once

#include <vector>

#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Label.h"
#include "game/interface/framework/UIController.h"
#include "game/interface/widgets/DotsBackground.h"
#include "game/pages/results/GameOverFlowController.h"

namespace Tolvane {

using namespace Engine;

// Offers a way back into the level after the hero has died: for diamonds, for free once, or for an advertisement. Gives
// up by itself after ten seconds.
class UIGameOver : public UIPage {
public:
    void Init() override;
    void PlayShowAnimation() override;
    void PlayHideAnimation() override;
    int SortingOrder() const override { return 200; }

private:
    static constexpr int MaxRevivesPerLevel = 2;
    static inline int reviveCountThisLevel = 0;

    // A level begins: nobody has been revived in it yet.
    static void ResetReviveCount() { reviveCountThisLevel = 0; }
    void ShowOffers();
    void ShowWhatIsAtStake();
    bool IsFreeReviveOffered() const;
    void SetOffersUsable(bool isUsable);

    Routine UnlockOffers();   // a moment later: the thumb is still at the joystick
    Routine UnlockWaysOut();  // when the player has seen what is offered
    Routine ComeIn();
    Routine TakeHerPlace();
    Routine CountDown();
    void ShowCountdown(float part);

    void OnReviveBtnClicked();
    void OnFreeReviveBtnClicked();
    void OnAdReviveBtnClicked();
    void OnAdEnded(bool isWatched);
    void OnGiveUpClicked();

    Ref<Button> reviveBtn, freeReviveBtn, adReviveBtn;
    Ref<Button> continueButton;        // takes the place of "Give up" when no way back is left
    std::vector<Ref<Button>> waysOut;  // that one and "Give up"
    Ref<Label> revivePriceText, reviveTipsText, countdownText;
    Ref<SceneObject> parcelText;  // what there is to go on for
    Ref<Image> countdownFillImage, maskBGImage;
    Ref<DotsBackground> dotsBackground;
    Ref<RectTransform> countdownTransform, reviveTransform;
    Ref<CanvasGroup> clossBtn;
    Ref<RectTransform> figure;  // she who lies there
    std::vector<Ref<SceneObject>> hearts;

    GameOverFlowController flowController{MaxRevivesPerLevel};
    Vector2 revivePanelPlace, figurePlace;
    bool isAdOutstanding = false;
    BOOST_DESCRIBE_CLASS(UIGameOver, (UIPage), (), (),
                         (reviveBtn, freeReviveBtn, adReviveBtn, continueButton, dotsBackground, revivePriceText,
                          reviveTipsText, countdownText, parcelText, countdownFillImage, maskBGImage,
                          countdownTransform, reviveTransform, clossBtn, figure, hearts))
};

}

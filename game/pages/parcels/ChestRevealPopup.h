#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/text/Label.h"
#include "game/interface/cards/CommonItemView.h"
#include "game/interface/framework/LocalizedRichText.h"
#include "game/pages/lobby/MainMenuArea.h"
#include "game/pages/parcels/ParcelFigure.h"
#include "game/pages/parcels/RewardSummary.h"
#include "game/rules/parcels/ChestOpenFlowController.h"

namespace Tolvane {

using namespace Engine;

// Covers the lobby while a parcel is opened: a card for each tap, then all of them together, to be taken once, or twice
// after an advertisement. Its object is on only meanwhile.
class ChestRevealPopup : public MainMenuArea, public IView<ChestOpenRewardFlowModel> {
public:
    // The player gets the rewards when he takes them here, also after the game was closed in between.
    void BeginOpen(int slotIndex, int chestItemId, std::vector<ChestRewardResult> rewards) {
        flow.BeginOpen(slotIndex, chestItemId, std::move(rewards));
    }
    // A parcel that lay in no slot, such as those of the shop.
    void BeginDirectChestOpen(int chestItemId, std::vector<ChestRewardResult> rewards) {
        BeginOpen(-1, chestItemId, std::move(rewards));
    }

    void Init(UIMainMenu& page) override;
    void OnMenuShown() override;
    bool CoversMenu() const override { return flow.IsActive(); }
    void Apply(const ChestOpenRewardFlowModel& model) override;

private:
    void ShowClosedParcel(int chestItemId);
    void ShowReward(const ChestOpenRewardFlowModel& model);
    void ShowSummary(const ChestOpenRewardFlowModel& model);
    void ShowStage(ChestOpenFlowStage shown);
    void PlaceParcel(float wayToSummary);  // 0 to 1
    Routine PopCard();
    Routine GoOnToSummary();

    void OnChestLotteryTapped();
    void OnChestLotteryReceiveClicked();
    void OnChestLotteryClaimClicked();
    void OnAdFinished(bool isWatched);
    // Comes after the list, so that whoever taps his way through the cards takes nothing unseen.
    Routine OfferRewards(bool isDoubled);
    Routine OfferDoubled();
    static Routine FadeIn(Button& button);

    Ref<Button> tapArea, receiveButton, claimButton, confirmButton;
    Ref<Label> titleText;
    Ref<RectTransform> light, parcelStand;
    Ref<ParcelFigure> parcel;
    Ref<SceneObject> baseRoot, summaryRoot, hint;
    Ref<LocalizedRichText> hintText;
    Ref<CommonItemView> rewardCard;
    Ref<CanvasGroup> sparks;
    Ref<RewardSummary> summary;

    ChestOpenFlowController flow{*this};
    RoutineHandle popping, waiting, offering;
    BOOST_DESCRIBE_CLASS(ChestRevealPopup, (MainMenuArea), (), (),
                         (tapArea, receiveButton, claimButton, confirmButton, titleText, light, parcelStand, parcel,
                          baseRoot, summaryRoot, hint, hintText, rewardCard, sparks, summary))
};

}

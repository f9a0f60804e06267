#pragma once

#include <memory>
#include <vector>

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Label.h"
#include "game/interface/framework/UIPage.h"
#include "game/rules/parcels/ChestOpenFlowController.h"
#include "game/services/Pool.h"

namespace Tolvane {

using namespace Engine;

// Shows what was in a parcel, card by card. It gives nothing: whoever opens it has done that.
//
//     UIController::GetPage<UIChestOpen>()->Show(rewards, chestItemId);
class UIChestOpen : public UIPage {
public:
    void Init() override;
    void PlayShowAnimation() override {}
    void PlayHideAnimation() override;
    int SortingOrder() const override { return 280; }

    // Without an item id the parcel keeps its picture and name.
    void Show(std::vector<ChestRewardResult> rewards, int chestItemId);

private:
    void ShowParcel(int chestItemId);
    Routine Reveal(std::vector<ChestRewardResult> rewards, int chestItemId);
    void SpawnRewardItem(const ChestOpenRewardEntryModel& reward);
    void OnClaimClicked();

    Ref<Image> chestIconImage;
    Ref<Label> titleText;
    Ref<SceneObject> rewardContainer, rewardItemTemplate;
    Ref<Button> claimButton;
    std::unique_ptr<Pool> rewardItemsPool;
    BOOST_DESCRIBE_CLASS(UIChestOpen, (UIPage), (), (),
                         (chestIconImage, titleText, rewardContainer, rewardItemTemplate, claimButton))
};

}

#pragma once

#include <functional>
#include <vector>

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Label.h"
#include "game/interface/cards/PriceTag.h"
#include "game/interface/framework/PopUpPanel.h"
#include "game/interface/framework/UIPage.h"

namespace Tolvane {

using namespace Engine;

struct ChestInfoTableRow;
struct PreviewRewardItem;

// What a parcel may hold, and for one that isn't ready the ways to open it. It closes before it calls back; who opened
// it does the rest.
class UIChestPreviewTips : public UIPage {
public:
    // With less time left there is nothing to pay.
    static constexpr float TimeOpenOnlyRemainingSeconds = 60;

    struct Actions {
        std::function<void()> timeOpen;  // start the lock, or open for free in its last moments
        std::function<void()> adOpen, diamondOpen;
    };
    static void OpenChestPreview(int slotIndex, Actions actions);
    static void OpenContents(int chestItemId);  // of one that lies in no slot

    void Init() override;
    void PlayShowAnimation() override;
    void PlayHideAnimation() override;
    int SortingOrder() const override { return 290; }

private:
    static void Open(int chestItemId, int slotIndex, Actions actions);
    void ShowContents();
    static void FillRow(SceneObject& row, const std::vector<PreviewRewardItem>& items);
    // Time goes on while the player reads.
    Routine FollowTime();
    void RefreshChestOpenValues();
    void ShowButtons(bool hasTime, bool hasAd, bool hasDiamonds);

    void Close();
    void CloseAndRun(std::function<void()> action);
    void OnTimeOpenClicked() { CloseAndRun(actions.timeOpen); }
    void OnAdOpenClicked() { CloseAndRun(actions.adOpen); }
    void OnDiamondOpenClicked();

    Ref<PopUpPanel> popUp;
    Ref<RectTransform> panel;
    Ref<Image> titlePlate;
    Ref<Label> titleText;
    Ref<SceneObject> randomRow, guaranteed, guaranteedRow;
    Ref<Label> stateText;
    Ref<Button> closeButton, ground, timeOpen, adOpen, diamondOpen;
    Ref<Label> timeText;
    Ref<PriceTag> price;

    int previewChestItemId = 0, previewSlotIndex = -1;
    Actions actions;
    BOOST_DESCRIBE_CLASS(UIChestPreviewTips, (UIPage), (), (),
                         (popUp, panel, titlePlate, titleText, randomRow, guaranteed, guaranteedRow, stateText,
                          closeButton, ground, timeOpen, adOpen, diamondOpen, timeText, price))
};

}

#pragma once

#include <cstdint>
#include <set>
#include <vector>

#include "engine/ui/Button.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/text/Label.h"
#include "game/interface/framework/PopUpPanel.h"
#include "game/interface/framework/UIPage.h"
#include "game/interface/widgets/UITabGroup.h"
#include "game/rules/inventory/ItemData.h"

namespace Tolvane {

using namespace Engine;

// Takes weapons apart: the player picks them one by one or a whole star tier, sees what they give back, and is asked
// once more when something precious is among them. What is locked or on the weapon bar can't be picked.
//
// It lies below the equipment page: BackpackNavigation leads here.
class UIRecycle : public UIPage {
public:
    void Init() override;
    void PlayShowAnimation() override;
    void PlayHideAnimation() override;
    int SortingOrder() const override { return 110; }

    // What a guide points at, the least of what may go; empty when there is none.
    ItemData* GetFirstUnblockedWeaponItem() const;
    RectTransform* GetFirstUnblockedWeaponRow() const;
    Button* GetRecycleConfirmButton() const { return recycleConfirmButton.Get(); }
    Button* GetRecycleBackButton() const { return recycleBackButton.Get(); }
    Button* GetTipsRecycleButton() const { return tipsRecycleBtn.Get(); }
    bool IsRecycleSecondConfirmShown() const { return isAsking; }

    static inline Event<> OnRecycleSuccess;
    static inline Event<bool> OnSecondConfirmVisibilityChanged;
    static inline Event<ItemData&> RecycleListWeaponClicked;
    static inline Event<> RecycleBackClicked;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void RefreshList();
    void RefreshSelection();
    void RefreshReturnPreview();
    void OnChangeTabSelected(int index);
    void OnWeaponClicked(ItemData& weapon);
    void OnStarTierToggled(int tier, bool isOn);
    void ForgetSelection();
    std::vector<ItemData*> SelectedWeapons() const;

    void OnRecycleConfirmClicked();
    void OnTipsRecycleClicked();
    void OnRecycleBackClicked();
    void ShowRecycleTips(const std::vector<ItemData*>& weapons);
    void HideRecycleTips();
    void ExecuteRecycle(const std::vector<ItemData*>& weapons);
    void PlayRecycleEffect();
    Routine EndRecycleEffect();

    Ref<UITabGroup> changeTabGroup;            // one tab for each kind; none is open at first
    Ref<SceneObject> changeWeaponListContent;  // its first child is the card
    std::vector<Ref<Toggle>> starTierToggles;  // from one star on
    std::vector<Ref<Label>> starTierCountTexts;
    Ref<SceneObject> debrisRewardListContent;
    Ref<Button> recycleConfirmButton, recycleBackButton;
    Ref<SceneObject> recycleEffect;

    // The last question.
    Ref<PopUpPanel> tipsRoot;
    Ref<SceneObject> starTipsPanel, tipsShowPanel;
    Ref<Button> tipsBuyaoBtn, tipsRecycleBtn;
    bool isAsking = false;

    std::vector<Ref<ItemData>> shownWeapons;  // in the order of the cards
    std::set<std::int64_t> selectedIds;
    RoutineHandle listEntrance, rewardEntrance, effectEnd;
    BOOST_DESCRIBE_CLASS(UIRecycle, (UIPage), (), (),
                         (changeTabGroup, changeWeaponListContent, starTierToggles, starTierCountTexts,
                          debrisRewardListContent, recycleConfirmButton, recycleBackButton, recycleEffect, tipsRoot,
                          starTipsPanel, tipsShowPanel, tipsBuyaoBtn, tipsRecycleBtn))
};

}

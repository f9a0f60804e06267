#pragma once

#include "game/ui/framework/UIController.h"
#include "game/ui/menu/MainMenuArea.h"

namespace Tolvane {

// The lobby: the first page after login and after every run. It holds the areas together and carries the tabs at the
// lower edge, whose pages slide in over it.
class UIMainMenu : public UIPage {
public:
    enum Tab { NoTab = -1, ShopTab, EquipTab, MainTab, RewardTab };

    void Init() override;
    void PlayShowAnimation() override;
    void PlayHideAnimation() override;

    // As if the player pressed the tab.
    void SelectShopTab() { OnTabClicked(ShopTab); }
    void SelectEquipmentTab() { OnTabClicked(EquipTab); }
    bool IsMainTabSelected() const { return currentTab == MainTab; }
    bool IsTabSliding() const { return isTabSliding; }

    // Every area draws the player's numbers anew.
    void RefreshDisplayValues(bool isAnimated = false);
    // Something lies over the lobby, so its buttons wait.
    bool IsCovered() const;
    // An area of the page, for those who offer something of their own: Area<MainMenuTopBar>().
    template <class T>
    T* Area() const {
        return GetComponentInChildren<T>(Engine::Include::Inactive);
    }

    // A short text in a bubble above a control, for a moment.
    void ShowBottomRewardStyleTip(Engine::RectTransform& target, std::string_view textId, std::string_view fallback = {},
                                  float extraOffsetY = 0);

    // At the end of every show.
    static inline Engine::Event<> MainMenuShown;

private:
    void OnTabClicked(Tab tab);

    std::vector<Engine::Ref<MainMenuArea>> areas;
    Tab currentTab = NoTab;
    bool isTabSliding = false;
    BOOST_DESCRIBE_CLASS(UIMainMenu, (UIPage), (), (), ())
};

}

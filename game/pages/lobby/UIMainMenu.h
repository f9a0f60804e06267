#pragma once

#include <optional>

#include "game/interface/framework/SlidingPage.h"
#include "game/interface/framework/UIController.h"
#include "game/pages/lobby/MainMenuArea.h"

namespace Tolvane {

using namespace Engine;

class MainMenuTabBar;
class MainMenuTabPage;
class TutorialDialogBoxBehaviour;
class UIRedDot;

// The lobby: the first page after login and after every run. It holds the areas together and carries the tabs at the
// lower edge. Pages of other tabs slide in while the lobby's own content slides out.
class UIMainMenu : public UIPage {
public:
    static constexpr float SlideSeconds = SlidingPage::SlideSeconds;

    void Init() override;
    void PlayShowAnimation() override;
    void PlayHideAnimation() override;

    // As if the player pressed the tab.
    void SelectShopTab() { OnTabClicked(MainMenuTab::Shop); }
    void SelectEquipmentTab() { OnTabClicked(MainMenuTab::Equip); }
    // To the weapon that the player has tried, without sliding there.
    void ApplyTrialVictoryDirectShopEntry();
    bool IsMainTabSelected() const { return currentTab == MainMenuTab::Main; }
    bool IsTabSliding() const { return isTabSliding; }

    // Every area draws the player's numbers anew.
    void RefreshDisplayValues(bool isAnimated = false);
    // Something lies over the lobby, so its buttons wait.
    bool IsCovered() const;
    // The lobby's own tab is open and nothing moves or lies over it: something new may come up by itself.
    bool IsFree() const;
    // An area of the page, for those who offer something of their own: Area<MainMenuTopBar>().
    template <class T>
    T* Area() const {
        return GetComponentInChildren<T>(Include::Inactive);
    }

    // A short text in a bubble above a control, for a moment.
    void ShowBottomRewardStyleTip(RectTransform& target, const std::string& textId, const std::string& fallback = {},
                                  float extraOffsetY = 0);

    // What a guide points at.
    RectTransform& GetEquipTabRect() const;
    RectTransform& GetMainBtnTabRect() const;
    void SetBottomEquipTabButtonEnabled(bool isEnabled);
    // The open tab stands a little out of the bar, over a page that lies above the lobby.
    void SetBottomBarInFront(bool isInFront);

    // At the end of every show.
    static inline Event<> MainMenuShown;
    // By the player, just before it opens.
    static inline Event<MainMenuTab> TabChosen;

private:
    void OnTabClicked(MainMenuTab tab);
    void OnProgressOrLanguageChanged();
    MainMenuTab ChooseFirstTab();
    void OpenAtOnce(MainMenuTab tab);
    static void ShowPageOfTab(MainMenuTabPage& page);
    Routine SlideBetween(MainMenuTab from, MainMenuTab to);
    // Sides are -1 for the left and 1 for the right.
    Routine SlideContentIn(int fromSide);
    Routine SlideContentOut(int toSide);
    void PlaceContent(float x);
    void ShowContent(bool isVisible);
    static MainMenuTabPage* PageOf(MainMenuTab tab);

    Routine HideTipLater();
    void HideTip();

    Ref<MainMenuTabBar> tabBar;
    Ref<UIRedDot> equipRedDot;
    std::vector<Ref<RectTransform>> content;  // slides away when another tab opens

    std::vector<Ref<MainMenuArea>> areas;
    std::optional<MainMenuTab> currentTab;
    bool isTabSliding = false;
    Ref<TutorialDialogBoxBehaviour> tip;
    RoutineHandle tipLifetime;
    BOOST_DESCRIBE_CLASS(UIMainMenu, (UIPage), (), (), (tabBar, equipRedDot, content))
};

}

/*
 * Collects the areas of the page in Init and from then on passes each show, hide and refresh to
 * all of them in the order found.
 */
#include "game/ui/menu/UIMainMenu.h"

#include <algorithm>

#include "engine/scene/ComponentType.h"
#include "game/ui/framework/PageParts.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UIMainMenu)

void UIMainMenu::Init() {
    // Inactive areas are collected too, or those switched off at this moment would miss every
    // later call.
    for (MainMenuArea* area : GetComponentsInChildren<MainMenuArea>(Include::Inactive)) {
        area->Init(*this);
        areas.push_back(area);
    }
}

void UIMainMenu::PlayShowAnimation() {
    Object().SetActive(true);
    currentTab = MainTab;
    // The numbers are drawn before the areas hear of the show, and listeners of MainMenuShown come
    // last, when both are done.
    RefreshDisplayValues(true);
    for (const Ref<MainMenuArea>& area : areas) area->OnMenuShown();
    MainMenuShown.Raise();
}

void UIMainMenu::PlayHideAnimation() {
    for (const Ref<MainMenuArea>& area : areas) area->OnMenuHidden();
}

void UIMainMenu::RefreshDisplayValues(bool isAnimated) {
    // Built once for each refresh, so all areas draw from the same state.
    MainMenuDisplayState state = MainMenuFlowService::BuildDisplayState();
    for (const Ref<MainMenuArea>& area : areas) area->RefreshDisplay(state, isAnimated);
}

bool UIMainMenu::IsCovered() const {
    return std::ranges::any_of(areas, [](const Ref<MainMenuArea>& area) { return area->CoversMenu(); });
}

void UIMainMenu::ShowBottomRewardStyleTip(RectTransform&, std::string_view, std::string_view, float) {}

void UIMainMenu::OnTabClicked(Tab) {}

}

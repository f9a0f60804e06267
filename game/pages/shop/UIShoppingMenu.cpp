#include "game/pages/shop/UIShoppingMenu.h"

#include "engine/scene/ComponentType.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/services/SaveController.h"
#include "game/services/platform/AdsManager.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UIShoppingMenu)

void UIShoppingMenu::Init() {
    content->Init();
    UIMainMenu::MainMenuShown.Add(this, [] { ShoppingMenuFeatureController::SyncShopLeafRedDotsStatic(); });
}

void UIShoppingMenu::PlayShowAnimation() {
    const auto& campaign = LevelSave::Get();
    bool opensAtWeapons = campaign.TrialVictoryShopScrollPending || campaign.ShopWeaponPurchaseScrollCenterPending;
    if (!opensAtWeapons) ResetScrollToTop();
    content->RefreshView();
    content->ApplyTrialVictoryShopPresentationIfNeeded(*list);
    Arrive();
}

void UIShoppingMenu::PlayHideAnimation() {
    ShoppingMenuFeatureController::NotifyTrialVictoryHighlightEnded();
    // Nobody expects an advertisement for something here on another page.
    AdsManager::StopWaiting();
    Leave();
}

void UIShoppingMenu::ResetScrollToTop() {
    list->StopMovement();
    list->SetVerticalPosition(1);
}

}

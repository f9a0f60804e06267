/*
 * Opens the Shop tab at its top or at the weapons, and leaves the drawing of the cards to the
 * controller it holds.
 */
#include "game/pages/shop/UIShoppingMenu.h"

#include "engine/scene/ComponentType.h"
#include "engine/ui/Sight.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/rules/campaign/LevelSave.h"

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
    // With either flag set the list stays where it is, as the presentation step below may move it
    // to the weapons.
    if (!opensAtWeapons) ResetScrollToTop();
    content->RefreshView();
    content->ApplyTrialVictoryShopPresentationIfNeeded(*list);
    Arrive();
    Sight::ForgetUntilPause(Object());  // whoever taps on since the last page buys nothing
}

void UIShoppingMenu::PlayHideAnimation() {
    ShoppingMenuFeatureController::NotifyTrialVictoryHighlightEnded();
    Leave();
}

void UIShoppingMenu::ResetScrollToTop() {
    // Movement is stopped first, or a list still gliding could drift away from the top again.
    list->StopMovement();
    list->SetVerticalPosition(1);
}

}

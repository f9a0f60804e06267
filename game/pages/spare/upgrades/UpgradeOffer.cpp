/*
 * Draws the upgrade marks, the price and the buy button from a State, and takes the payment for an
 * upgrade.
 */
#include "game/pages/spare/upgrades/UpgradeOffer.h"

#include "engine/scene/ComponentType.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/inventory/RoleItemTrackRuntime.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UpgradeOffer)

void UpgradeOffer::Show(const State& state) {
    for (int i = 0; i < static_cast<int>(upgradesStatesImages.size()); ++i) {
        // With taken = 2 and all = 5, the first five marks show and two of them are lit; marks
        // beyond all are hidden.
        upgradesStatesImages[i]->Object().SetActive(i < state.all);
        upgradesStatesImages[i]->SetColor(i < state.taken ? upgradeStateActiveColor : upgradeStateInactiveColor);
    }
    upgradesMaxObject->SetActive(!state.next);
    upgradesBuyButton->Object().SetActive(state.next.has_value());
    if (!state.next) return;
    price->Show(ItemAmount{CurrencyController::ItemIdOf(state.next->currencyType), state.next->amount});
    upgradesText->SetTextId(state.word);
    bool canPay = CurrencyController::HasAmount(*state.next);
    upgradesBuyButton->SetInteractable(canPay);
    if (auto* gamepadButton = upgradesBuyButton->GetComponent<UIGamepadButton>())
        gamepadButton->SetFocus(state.isSelected && canPay);
}

bool UpgradeOffer::TryPay(const CurrencyAmount& price) {
    if (!CurrencyController::HasAmount(price)) return false;
    // The returned object stays alive until the function ends, so it still exists while the price
    // is taken.
    auto reason = RoleItemTrackRuntime::UseAction(EventAction::Upgrade);
    CurrencyController::Substract(price);
    return true;
}

}

/*
 * Ties the shared inventory model to a view. While the page is visible, a change of items or of
 * the tab copies the balances into the model and applies it to the view. Dismiss resets the page's
 * state, after which such changes no longer reach the view.
 */
#include "game/rules/inventory/InventoryFlowController.h"

#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"

namespace Tolvane {

InventoryFlowController::InventoryFlowController(IView<InventoryFlowModel>& view)
    : model(InventoryFlowRuntime::Model()), view(view) {
    model.ItemsChanged.Add(this, &InventoryFlowController::RefreshDisplay);
}

void InventoryFlowController::Open(InventoryTab initialTab) {
    // Has to be set first, as SelectTab does nothing on a hidden page.
    model.IsVisible = true;
    SelectTab(initialTab);
}

void InventoryFlowController::SelectTab(InventoryTab tab) {
    if (!model.IsVisible) return;
    model.SelectedTab = tab;
    RefreshDisplay();
}

void InventoryFlowController::RefreshDisplay() {
    if (!model.IsVisible) return;
    model.Coins = CurrencyController::Get(CurrencyType::Coins);
    model.Diamonds = CurrencyController::Get(CurrencyType::Diamonds);
    view.Apply(model);
}

void InventoryFlowController::Dismiss() { model.Reset(); }

int InventoryFlowController::GetRemainingExpandableSlotCount(InventoryTab tab) const {
    return InventoryFlowModel::MaxSlotCapacity - model.GetSlotCapacity(tab);
}

bool InventoryFlowController::TryExpandCapacity(InventoryTab tab, int purchaseCount) {
    int cost = model.GetCapacityUpgradeDiamondCost(tab, purchaseCount);
    // A cost of 0 means nothing to buy: the tab is at its maximum or the count is below 1.
    if (cost == 0 || !CurrencyController::HasAmount(CurrencyType::Diamonds, cost)) return false;
    CurrencyController::Substract(CurrencyType::Diamonds, cost);
    model.ExpandCapacity(tab, purchaseCount);
    return true;
}

}

/*
 * Keeps balances as ordinary piles of the shared inventory model, so a change sends the same
 * notices as other items.
 */
#include "game/rules/inventory/CurrencyController.h"

#include <algorithm>

#include "game/rules/inventory/InventoryFlowRuntime.h"

namespace Tolvane {

int CurrencyController::Get(CurrencyType type) { return InventoryFlowRuntime::Model().GetItemCount(ItemIdOf(type)); }

void CurrencyController::Add(CurrencyType type, int amount) {
    if (amount > 0) InventoryFlowRuntime::Model().UpdateItem(ItemIdOf(type), amount);
}

// With 30 there and 50 asked, 30 go.
void CurrencyController::Substract(CurrencyType type, int amount) {
    int taken = std::min(amount, Get(type));
    if (taken > 0) InventoryFlowRuntime::Model().UpdateItem(ItemIdOf(type), -taken);
}

}

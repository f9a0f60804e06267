/*
 * Builds currency rewards and tells which item ids are really money, so that rolled coins and
 * diamonds don't end up as items.
 */
#include "game/rules/campaign/DropData.h"

namespace Tolvane {

DropData DropData::OfCurrency(Tolvane::CurrencyType type, int amount) {
    DropData drop;
    drop.CurrencyType = type;
    drop.Amount = amount;
    return drop;
}

std::optional<CurrencyType> ItemTableGameCurrencyItemIds::TryGetCurrencyType(int itemTableItemId) {
    if (itemTableItemId == CoinsItemId) return CurrencyType::Coins;
    if (itemTableItemId == DiamondsItemId) return CurrencyType::Diamonds;
    return std::nullopt;
}

}

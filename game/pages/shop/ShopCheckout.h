#pragma once

#include <functional>
#include <optional>

#include "engine/ui/RectTransform.h"
#include "game/rules/inventory/InventoryFlowModel.h"
#include "game/rules/shop/ShopItemConfigTable.h"
#include "game/services/platform/EventAction.h"

namespace Tolvane {

using namespace Engine;

// Something that the player gets.
struct ShopGoods {
    ItemAmount item = {};
    int level = 1;                                                // of a weapon or of gear
    std::function<void()> giver = {};                             // gives it instead: a parcel that is opened, the pass
    std::optional<InventoryTab> tabThatNeedsRoom = std::nullopt;  // an item knows its own
    EventAction reason = EventAction::ShopBuy;
    std::string paySku = {};  // its name in a store, where it is sold for money

    // The gain flies from there to its counter; without a start nothing is seen.
    Ref<RectTransform> start = nullptr;
    int iconCount = 0;  // 0: as many as usual
    float singleIconHoldSeconds = 0;
};

// The one road to everything the shop gives, for a price, for an advertisement or for nothing.
//
//     ShopCheckout::TryBuy({.item = row.Goods()}, row.Price(), [] { save.WeaponCard02Purchased = true; });
//
// Nothing is taken before it is certain that the player gets the goods. Price, goods and what the shop notes in the
// same frame reach the disk together, so a game that is killed has all of it or nothing.
class ShopCheckout {
public:
    // What follows runs once the player has paid and has the goods. Coins and diamonds are paid at once. A build with a
    // store replaces this function: it asks for the goods' paySku, and when the store has answered, which may be long
    // after the page was closed, it lets the player Receive the goods and runs what follows.
    static void TryBuy(const ShopGoods& goods, ItemAmount price, const std::function<void()>& whatFollows = {});

    // For what is claimed, and before an advertisement begins. A full backpack is told to the player.
    static bool CanReceive(const ShopGoods& goods);
    static void Receive(const ShopGoods& goods);

    // For what is no goods, such as new deals. The player is told what he lacks.
    static bool TrySpendItemPrice(ItemAmount price);

    // Only the picture, for what was granted already.
    static void PlayRewardFly(const ShopGoods& goods);
};

}

/*
 * Carries out purchases: checks the goods and the room for them, takes the price, hands the goods
 * over and lets their picture fly to the counter. TryBuy joins these steps in that order, while
 * callers that take no price use CanReceive and Receive themselves. Inventory changes go through
 * the one shared model.
 */
#include "game/pages/shop/ShopCheckout.h"

#include "engine/core/Log.h"
#include "engine/scene/Resources.h"
#include "engine/ui/Sight.h"
#include "game/interface/framework/FloatTips.h"
#include "game/interface/framework/InventoryCapacityGuard.h"
#include "game/pages/lobby/MainMenuRewardFly.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/pages/shop/UIShoppingMenu.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/inventory/RoleItemTrackRuntime.h"
#include "game/services/AudioController.h"

namespace Tolvane {

using namespace Engine;

namespace {

// The same card is another offer now: whoever taps on neither pays again nor starts an advertisement.
void LetPlayerLookAgain() {
    if (auto* shop = UIController::GetPage<UIShoppingMenu>()) Sight::ForgetUntilPause(shop->Object());
}

// Only weapons and gear take up places.
std::optional<InventoryTab> TabThatNeedsRoom(const ShopGoods& goods) {
    const ItemTableRow* item = ItemTable::Get(goods.item.itemId);
    // Other goods name their tab themselves; if they name none, no room is checked.
    if (!InventoryFlowModel::IsWeaponOrInstancedEquipmentBigType(item)) return goods.tabThatNeedsRoom;
    return InventoryFlowModel::ResolveInventoryTab(item);
}

}

void ShopCheckout::TryBuy(const ShopGoods& goods, ItemAmount price, const std::function<void()>& whatFollows) {
    // The order matters: room is checked before the price is taken, so a full backpack costs
    // nothing.
    if (!CanReceive(goods) || !TrySpendItemPrice(price)) return;
    Receive(goods);
    if (whatFollows) whatFollows();
}

bool ShopCheckout::CanReceive(const ShopGoods& goods) {
    // A giver needs no item; without one, both an amount and a known item are required.
    if (!goods.giver && (!goods.item.IsSomething() || !ItemTable::Get(goods.item.itemId))) {
        Log::Warning("[ShoppingMenu] there are no goods {}+{}", goods.item.itemId, goods.item.amount);
        return false;
    }
    std::optional<InventoryTab> tab = TabThatNeedsRoom(goods);
    if (!tab) return true;
    return *tab == InventoryTab::Weapons ? InventoryCapacityGuard::CheckWeaponsTabOrPrompt()
                                         : InventoryCapacityGuard::CheckEquipmentTabOrPrompt();
}

void ShopCheckout::Receive(const ShopGoods& goods) {
    LetPlayerLookAgain();
    if (goods.giver) return goods.giver();
    // Held in a local until the function ends, so it is still alive while the item is added.
    auto reason = RoleItemTrackRuntime::UseAction(goods.reason);
    // Levels below 1 are raised to 1.
    InventoryFlowRuntime::Model().AddItem(goods.item.itemId, goods.item.amount, std::max(goods.level, 1));
    PlayRewardFly(goods);
}

bool ShopCheckout::TrySpendItemPrice(ItemAmount price) {
    // An empty price is refused, not treated as free; what costs nothing has to go through
    // Receive.
    if (!price.IsSomething()) return false;
    InventoryFlowModel& inventory = InventoryFlowRuntime::Model();
    if (inventory.GetItemCount(price.itemId) < price.amount) {
        FloatTips::ShowNotEnough(price.itemId);
        return false;
    }
    auto reason = RoleItemTrackRuntime::UseAction(EventAction::ShopBuy);
    inventory.UpdateItem(price.itemId, -price.amount);
    AudioController::PlaySound(AudioController::AudioClips().coinAppear);  // the goods are heard later, as they arrive
    // Needed here as well as in Receive, because a price can be spent without any goods following.
    LetPlayerLookAgain();
    return true;
}

void ShopCheckout::PlayRewardFly(const ShopGoods& goods) {
    auto* menu = UIController::GetPage<UIMainMenu>();
    auto* fly = menu ? menu->Area<MainMenuRewardFly>() : nullptr;
    const ItemTableRow* item = ItemTable::Get(goods.item.itemId);
    // The picture is only decoration: without menu, start or known item it is left out, and the
    // goods stay granted.
    if (!fly || !goods.start || !item) return;
    fly->PlayExternalRewardFlyAnimation({.start = goods.start,
                                         .itemId = goods.item.itemId,
                                         .icon = Resources::Load<Sprite>(item->Icon),
                                         .iconCount = goods.iconCount,
                                         .singleIconHoldSeconds = goods.singleIconHoldSeconds,
                                         .targetOffset = {}});
}

}

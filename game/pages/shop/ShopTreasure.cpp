/*
 * Offers parcels on panels, each to be bought or had for an advertisement. PrepareTreasure stands
 * before both ways: it yields goods, with their contents already rolled where the parcel is opened
 * at once, or nothing, and then nothing is paid or watched. The number of advertisements left and
 * the end of the cooldown lie in the save and are reached through Counters. RefreshTreasureSection
 * draws the goods and ends in RefreshTreasureTimersOnly, which draws what depends on these
 * counters.
 */
#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/scene/Resources.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/pages/parcels/ChestRevealPopup.h"
#include "game/pages/parcels/UIChestPreviewTips.h"
#include "game/pages/shop/ShoppingMenuFeatureController.h"
#include "game/rules/campaign/ChestRewardGenerator.h"

namespace Tolvane {

using namespace Engine;

namespace {

const ShopItemConfigRow* GetTreasureRow(int order) {
    return ShopItemConfigTable::GetByShopAndOrder(ShopId::TreasureBox, order);
}

// What the save knows of a panel.
struct Counters {
    // Both members refer to fields of the save, so writing to them through a local Counters
    // changes the save itself. The struct must not outlive the save it was made from.
    int& remainingAds;
    std::int64_t& cooldownEnd;
};
// Order 1 has the first pair of fields; any other order gets the second. TreasureSlot splits the
// panels the same way, and the two must stay in step.
Counters CountersOf(ShoppingMenuSave& save, int order) {
    if (order == 1) return {save.TreasureShowPanelRemainingAds, save.TreasureShowPanelAdCooldownEndUtcTicks};
    return {save.TreasureShowPanel01RemainingAds, save.TreasureShowPanel01AdCooldownEndUtcTicks};
}

// The first parcel of the panel's quality; 0 without one.
int ResolveTreasureChestItemId(int order) {
    // A panel's order is also the quality it asks for: panel 2 takes the first item in table order
    // that is a ChestBox of quality 2. Items without a drop pool are passed over, since nothing
    // could be rolled from them.
    const std::vector<const ItemTableRow*>& items = ItemTable::EnumerateRows();
    auto found = std::ranges::find_if(items, [&](const ItemTableRow* item) {
        return item->BigType == BigType::ChestBox && item->Quality == order &&
               !ItemTable::ParseFunctionValueDropPoolIds(item->FunctionValue).empty();
    });
    return found == items.end() ? 0 : (*found)->ItemId;
}

}

ShoppingMenuFeatureController::RewardedAdCountdownSlot ShoppingMenuFeatureController::TreasureSlot(int order) {
    return order == 1 ? RewardedAdCountdownSlot::TreasureShowPanel : RewardedAdCountdownSlot::TreasureShowPanel01;
}

void ShoppingMenuFeatureController::InitTreasure() {
    for (int order = 1; order <= static_cast<int>(treasure.size()); ++order) {
        // The parcel is resolved at the click, with the same function that PrepareTreasure uses,
        // so the preview shows the parcel that would be opened.
        treasure[order - 1].lookButton->Clicked.Add(
            this, [order] { UIChestPreviewTips::OpenContents(ResolveTreasureChestItemId(order)); });
        treasure[order - 1].buyButton->Clicked.Add(this, [this, order] { OnTreasureBuyClicked(order); });
        treasure[order - 1].adButton->Clicked.Add(this, [this, order] { OnTreasureAdClicked(order); });
    }
}

void ShoppingMenuFeatureController::ResetTreasureCounters() {
    for (int order = 1; order <= static_cast<int>(treasure.size()); ++order) {
        const ShopItemConfigRow* row = GetTreasureRow(order);
        Counters counters = CountersOf(Save(), order);
        // A panel without a row gets 0 advertisements, which keeps its advertisement button
        // closed.
        counters.remainingAds = row ? row->DayAdTimes : 0;
        counters.cooldownEnd = 0;
    }
}

void ShoppingMenuFeatureController::RefreshTreasureSection() {
    for (int order = 1; order <= static_cast<int>(treasure.size()); ++order) {
        const ShopItemConfigRow* row = GetTreasureRow(order);
        // A panel without a row keeps its icon, name and price; its advertisement button is still
        // brought up to date below.
        if (!row) continue;
        const TreasurePanel& panel = treasure[order - 1];
        const ItemTableRow* item = ItemTable::Get(row->Goods().itemId);
        // With ItemShow unset the panel keeps the icon it already has.
        if (item && row->ItemShow) panel.icon->SetSprite(Resources::Load<Sprite>(item->Icon));
        panel.nameText->SetText(ItemTable::GetLocalizedNameByItemId(row->Goods().itemId));
        panel.buyPrice->Show(row->Price());
    }
    RefreshTreasureTimersOnly();
}

void ShoppingMenuFeatureController::RefreshTreasureTimersOnly() {
    for (int order = 1; order <= static_cast<int>(treasure.size()); ++order) {
        const TreasurePanel& panel = treasure[order - 1];
        Counters counters = CountersOf(Save(), order);
        RewardedAdCountdownSlot slot = TreasureSlot(order);
        bool isWaiting = IsAdInProgress(slot), isCooling = IsCooldownActive(counters.cooldownEnd);
        // Used up is tested before cooling, because after the last advertisement the end of the
        // cooldown brings nothing. With 2 a day, the first leaves 1 and shows the cooldown, the
        // second leaves 0 and shows the time left in the cycle.
        if (isWaiting) panel.adTime->Show(GetRewardedAdCountdownText(slot), PriceTag::AdPicture);
        else if (counters.remainingAds <= 0) panel.adTime->Show(TimeLeftInCycle());
        else if (isCooling) panel.adTime->Show(FormatMs(counters.cooldownEnd - Clock::UtcTicks()), PriceTag::AdPicture);
        else panel.adTime->Show(FreeText(counters.remainingAds), PriceTag::AdPicture);
        panel.adButton->SetInteractable(!isWaiting && !isCooling && counters.remainingAds > 0);
    }
}

// A parcel is rolled before anything is paid, and lies in the save from the moment it is: the player sees it opened now
// or, should the game end meanwhile, at his next visit.
std::optional<ShopGoods> ShoppingMenuFeatureController::PrepareTreasure(int order) const {
    const ShopItemConfigRow* row = GetTreasureRow(order);
    if (!row) return std::nullopt;
    // A row without IsUse gives the item itself, unopened, so there is nothing to roll.
    if (!row->IsUse) return ShopGoods{.item = row->Goods(), .start = &treasure[order - 1].icon->Transform()};
    auto* menu = UIController::GetPage<UIMainMenu>();
    auto* popup = menu ? menu->Area<ChestRevealPopup>() : nullptr;
    int chestItemId = ResolveTreasureChestItemId(order);
    std::vector<ChestRewardResult> rewards;
    if (chestItemId > 0) rewards = ChestRewardGenerator::Generate(chestItemId);
    // Returning nothing here stops both callers before a price is asked or an advertisement
    // begins.
    if (!popup || rewards.empty()) {
        Log::Warning("[ShoppingMenu] 无法打开商店宝箱：生成奖励为空。order={}, chest={}", order, chestItemId);
        return std::nullopt;
    }
    // The rolled rewards are copied into the giver, so the player gets exactly this roll and no
    // new one. These goods name no item, so the inventory tab that needs room is given instead.
    return ShopGoods{.giver = [=] { popup->BeginDirectChestOpen(chestItemId, rewards); },
                     .tabThatNeedsRoom = InventoryTab::Weapons};
}

void ShoppingMenuFeatureController::OnTreasureBuyClicked(int order) {
    std::optional<ShopGoods> goods = PrepareTreasure(order);
    // The row can be used without a test: PrepareTreasure gives no goods when it is missing.
    if (goods) ShopCheckout::TryBuy(*goods, GetTreasureRow(order)->Price(), [this] { RefreshView(); });
}

void ShoppingMenuFeatureController::OnTreasureAdClicked(int order) {
    Counters counters = CountersOf(Save(), order);
    // Tested before PrepareTreasure, so no parcel is rolled for a click that leads nowhere.
    if (counters.remainingAds <= 0 || IsCooldownActive(counters.cooldownEnd)) return;
    std::optional<ShopGoods> goods = PrepareTreasure(order);
    // Room is checked before the advertisement, so that nobody watches one for goods that cannot
    // be taken in.
    if (!goods || !ShopCheckout::CanReceive(*goods)) return;
    // Copies the goods out of the local optional, which is gone by the time the advertisement
    // ends, and fetches the counters from the save again.
    auto receive = [order, goods = *goods] {
        Counters used = CountersOf(Save(), order);
        // The claim is counted and the cooldown set before the goods are given, so whatever
        // Receive sets off finds the counters already lowered.
        used.remainingAds = std::max(used.remainingAds - 1, 0);
        used.cooldownEnd = CooldownEnd(*GetTreasureRow(order));
        ShopCheckout::Receive(goods);
        EndClaim();
    };
    StartRewardedAdFlow(TreasureSlot(order), receive,
                        order == 1 ? EventAction::AdShopNormalChest : EventAction::AdShopLegendaryChest);
}

}

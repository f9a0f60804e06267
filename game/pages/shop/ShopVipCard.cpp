/*
 * Sells the monthly card and hands out its rewards, with the rules themselves left to
 * VipMonthlyCard. The remaining days decide the whole view: at 0 the buy button shows, above 0 the
 * claim button. RefreshVipSection remembers the days it has drawn in shownVipDays, and
 * RefreshVipDynamicStateIfNeeded compares against them to see whether a full redraw is needed. A
 * claim with weapons or equipment in it first opens a list, and the flight of the icons waits
 * until that is closed.
 */
#include "engine/core/Utf8.h"
#include "engine/scene/Resources.h"
#include "game/interface/framework/UIController.h"
#include "game/interface/widgets/UIGetItemList.h"
#include "game/pages/shop/ShoppingMenuFeatureController.h"
#include "game/rules/shop/VipMonthlyCard.h"
#include "game/rules/tables/LanguageTable.h"

namespace Tolvane {

using namespace Engine;

namespace {

// "Pass ({0} days)" is only "Pass" for whoever has none.
std::string GetVipDisplayTitle(std::string title, int days) {
    if (days > 0) return LanguageTable::ApplyFormat(title, {std::to_string(days)});
    // Looks back from the placeholder for an opening bracket, plain or full-width. In "Pass ({0}
    // days)" the placeholder is at 6 and the bracket at 5, so "Pass " is left and then trimmed. A
    // bracket not found gives the largest possible number, so the minimum picks the other one;
    // with neither, the whole title stays.
    std::size_t bracket = std::min(title.rfind("(", title.find("{0}")), title.rfind("（", title.find("{0}")));
    return std::string(Utf8::Trim(title.substr(0, bracket)));
}

std::string GetNamesAndAmounts(const std::vector<ItemAmount>& items) {
    std::string list;
    // The separator comes before every entry but the first, so the list neither starts nor ends
    // with a comma.
    for (const ItemAmount& item : items)
        list += (list.empty() ? "" : ", ") + ItemTable::GetLocalizedNameByItemId(item.itemId) + " " +
                LanguageTable::Format("ui-count-times", item.amount);
    return list;
}

void ShowPicture(Image& image, ItemAmount item) {
    // An item without a picture leaves the image as it is.
    if (std::string picture = PriceTag::PictureOf(item.itemId); !picture.empty())
        image.SetSprite(Resources::Load<Sprite>(picture));
}

}

void ShoppingMenuFeatureController::InitVipCard() {
    vip.buyButton->Clicked.Add(this, &ShoppingMenuFeatureController::OnBuyVipClicked);
    vip.receiveAwardButton->Clicked.Add(this, &ShoppingMenuFeatureController::OnVipReceiveAwardClicked);
}

void ShoppingMenuFeatureController::RefreshVipSection() {
    // Comes before the days are read, so that title, buttons and shownVipDays all rest on the
    // state after the sync.
    VipMonthlyCard::SyncVipActiveState();
    shownVipDays = VipMonthlyCard::GetVipRemainingDays();
    const MonthlyCardConfigRow* card = VipMonthlyCard::GetVipMonthlyCardRow();
    std::string pattern = vip.titleTemplate->GetTemplateText(LanguageTable::GetCurrentLanguageColumnName());
    vip.title->SetText(GetVipDisplayTitle(pattern, shownVipDays));

    bool hasReachedLimit = VipMonthlyCard::HasReachedVipBuyLimit();
    vip.buyButton->Object().SetActive(shownVipDays == 0);
    vip.buyButton->SetInteractable(card && !hasReachedLimit);
    // The limit takes the place of the price, also when a card row exists. Without limit and row
    // the old text stays, and the button is closed.
    if (hasReachedLimit) vip.buyPrice->Show(LanguageTable::Get("ui_shop_vip_buy_limit_reached"));
    else if (card) vip.buyPrice->Show(card->Price());
    if (card) RefreshVipGains();

    bool isWaiting = VipMonthlyCard::IsRewardWaiting();
    vip.receiveAwardButton->Object().SetActive(shownVipDays > 0);
    // The button stays visible but closed between two claims, with the text below telling that the
    // reward was taken.
    vip.receiveAwardButton->SetInteractable(isWaiting);
    vip.receiveAwardText->SetText(LanguageTable::Get(isWaiting ? "ui_Complete_Claim" : "UI_btn_Claimed"));
}

// What the next claim brings: the first one after a purchase is larger than the others.
void ShoppingMenuFeatureController::RefreshVipGains() {
    // Needs an existing card row, as it is used without a test; RefreshVipSection looks for one
    // before it calls this.
    const MonthlyCardConfigRow& card = *VipMonthlyCard::GetVipMonthlyCardRow();
    // With no days left the larger gains are shown as well, since they are what a purchase would
    // bring. After the first claim of a running card the view changes to the daily reward.
    bool isFirst = shownVipDays == 0 || !Save().VipFirstReceiveAwardClaimed;
    vip.gainsAtFirst->SetActive(isFirst);
    vip.gainsEachTime->SetActive(!isFirst && !card.DailyReward.empty());
    std::string gains = GetNamesAndAmounts(card.DailyReward);
    // While a reward waits the text names it alone; otherwise it also holds the time until the
    // next one, and so has to be renewed as time passes.
    vip.eachTimeText->SetText(VipMonthlyCard::IsRewardWaiting()
                                  ? LanguageTable::Format("label_pass_each_time", gains)
                                  : LanguageTable::Format("label_pass_next_time", TimeLeftInCycle(), gains));
    if (!card.DailyReward.empty()) ShowPicture(*vip.eachTimePicture, card.DailyReward[0]);
    // Ends at the shorter of the two lists: three items and two pictures fill two pictures. With
    // ItemShow unset the pictures stay as they are.
    for (std::size_t i = 0; card.ItemShow && i < card.BuyItemConfig.size() && i < vip.pictures.size(); ++i)
        ShowPicture(*vip.pictures[i], card.BuyItemConfig[i]);
}

void ShoppingMenuFeatureController::RefreshVipDynamicStateIfNeeded() {
    // A change of days, say from 12 to 11 or from 1 to 0, touches title and buttons and needs the
    // full redraw. Otherwise a running card renews just its gains, and without a card nothing is
    // done.
    if (VipMonthlyCard::GetVipRemainingDays() != shownVipDays) RefreshVipSection();
    else if (shownVipDays > 0) RefreshVipGains();
}

void ShoppingMenuFeatureController::OnBuyVipClicked() {
    const MonthlyCardConfigRow* card = VipMonthlyCard::GetVipMonthlyCardRow();
    if (!card) return;
    // The goods name no item, because the giver grants the card as a whole.
    ShopCheckout::TryBuy({.giver = &VipMonthlyCard::GrantVipMonthlyCard, .paySku = card->PaySKU}, card->Price(),
                         &EndPurchase);
}

void ShoppingMenuFeatureController::OnVipReceiveAwardClicked() {
    EnsureCycleState();
    std::vector<ItemAmount> rewards = VipMonthlyCard::ClaimReward();
    // Nothing to claim: the view is redrawn and no list or flight follows.
    if (rewards.empty()) return RefreshView();
    UIGetItemList::Entries pieces;
    for (const ItemAmount& reward : rewards) {
        // Collects what the list is to show. These entries stay in the rewards too, so their icons
        // fly as well once the list is closed.
        if (InventoryFlowModel::IsWeaponOrInstancedEquipmentBigType(ItemTable::Get(reward.itemId)))
            pieces.emplace_back(reward.itemId, reward.amount);
    }
    // Holds its own copy of the rewards, since it may run only when the list closes, after this
    // handler has returned.
    auto end = [this, rewards] {
        for (const ItemAmount& reward : rewards)
            ShopCheckout::PlayRewardFly({.item = reward, .start = vip.gains, .iconCount = reward.amount == 1 ? 1 : 0});
        EndClaim();
    };
    auto* list = UIController::GetPage<UIGetItemList>();
    // Without such a piece, or without the page to show it, the flight and EndClaim follow at
    // once, so the claim is brought to its end either way.
    if (pieces.empty() || !list) return end();
    // What is a thing of its own is shown first; the rest flies when the player has seen it.
    RefreshView();
    // The reward was already claimed above, so the view was redrawn first and does not offer it
    // again behind the list. The flight is left to the closing of the list.
    UIController::ShowPage<UIGetItemList>();
    list->Show(pieces);
    list->SetPendingCloseCallback(end);
}

}

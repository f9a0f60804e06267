/*
 * Gives its owner a yes or no, either after a rewarded advertisement or, when the provider type is
 * Disable, after taking currency. Init subscribes to presses and inventory changes and draws the
 * first state; Clear ends both subscriptions and hides the object. The mode is asked afresh at
 * every redraw and press. Drawing and paying both go through PriceNow and CanPay, and either way
 * of earning ends in Complete.
 */
#include "game/interface/widgets/RewardedVideoButton.h"

#include "engine/scene/ComponentType.h"
#include "engine/scene/Resources.h"
#include "game/rules/campaign/LevelRewardSessionService.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/shop/RewardedAd.h"
#include "game/rules/tables/ItemTable.h"
#include "game/rules/tables/LocalizedNumberFormatter.h"
#include "game/services/SaveController.h"
#include "game/services/platform/AdsManager.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(RewardedVideoButton)

void RewardedVideoButton::Init(SimpleBoolCallback callback, CurrencyAmount price) {
    completeCallback = std::move(callback);
    currencyPrice = price;
    button = GetComponent<Engine::Button>();
    if (button) button->Clicked.Add(this, &RewardedVideoButton::OnButtonClicked);
    InventoryFlowRuntime::Model().ItemUpdated.Add(this, &RewardedVideoButton::OnItemUpdated);
    isInitialised = true;
    Redraw();
}

void RewardedVideoButton::SetPrice(CurrencyAmount price) {
    currencyPrice = price;
    // Before Init the price is only kept, since Init would replace it and draws by itself.
    if (isInitialised) Redraw();
}

void RewardedVideoButton::Clear() {
    isInitialised = false;
    completeCallback = nullptr;
    currencyPrice = {};
    InventoryFlowRuntime::Model().ItemUpdated.Remove(this, &RewardedVideoButton::OnItemUpdated);
    // Every listener of Clicked goes, so whoever added one of his own has to add it again.
    if (button) button->Clicked.RemoveAll();
    Object().SetActive(false);
}

bool RewardedVideoButton::IsPaid() const { return AdsManager::RewardedVideoType == AdProvider::Disable; }

CurrencyAmount RewardedVideoButton::PriceNow() const {
    CurrencyAmount price = GetCurrentPrice ? GetCurrentPrice() : currencyPrice;
    // An amount below 1 falls back to the set price, currency included: with 20 diamonds set, a
    // returned 0 still costs 20 diamonds.
    return price.amount > 0 ? price : currencyPrice;
}

bool RewardedVideoButton::CanPay(const CurrencyAmount& price) const {
    // The callback isn't told the currency, so its answer has to fit the one in PriceNow. A
    // balance equal to the price is enough.
    return (GetEffectiveBalance ? GetEffectiveBalance() : CurrencyController::Get(price.currencyType)) >= price.amount;
}

void RewardedVideoButton::Redraw() {
    if (adsContentObject) adsContentObject->SetActive(!IsPaid());
    if (currencyContentObject) currencyContentObject->SetActive(IsPaid());
    if (IsPaid()) ShowPrice();
    else if (backgroundImage && activeBackgroundSprite) backgroundImage->SetSprite(activeBackgroundSprite.Get());
}

void RewardedVideoButton::ShowPrice() {
    CurrencyAmount price = PriceNow();
    if (currencyText) currencyText->SetText(LocalizedNumberFormatter::Format(price.amount));
    const ItemTableRow* currency = ItemTable::Get(CurrencyController::ItemIdOf(price.currencyType));
    if (currencyIconImage && currency && !currency->Icon.empty())
        currencyIconImage->SetSprite(Resources::Load<Sprite>(currency->Icon));
    bool canPay = CanPay(price);
    Sprite* background = (canPay ? activeBackgroundSprite : blockedBackgroundSprite).Get();
    if (backgroundImage && background) backgroundImage->SetSprite(background);
    if (button) button->SetInteractable(canPay);
}

void RewardedVideoButton::OnItemUpdated(int itemId, int) {
    // Asks PriceNow, not currencyPrice, because GetCurrentPrice may name another currency.
    if (IsPaid() && itemId == CurrencyController::ItemIdOf(PriceNow().currencyType)) Redraw();
}

void RewardedVideoButton::OnButtonClicked() {
    if (IsPaid()) return Complete(Pay());
    // The page may be gone when the advertisement ends.
    RewardedAd::Watch(
        [self = Ref(this)](bool isWatched) {
            if (self) self->Complete(isWatched);
        },
        std::nullopt, rewardedAdSlotAlias);
}

bool RewardedVideoButton::Pay() {
    CurrencyAmount price = PriceNow();
    // The price is read once, so the amount checked is the amount spent. A refused payment saves
    // nothing.
    if (!CanPay(price) || !LevelRewardSessionService::Spend(price.currencyType, price.amount)) return false;
    SaveController::Save(true, false);
    return true;
}

void RewardedVideoButton::Complete(bool isEarned) {
    // A copy, since the owner may clear the button in it.
    if (SimpleBoolCallback callback = completeCallback) callback(isEarned);
}

}

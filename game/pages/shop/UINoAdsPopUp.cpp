/*
 * Sells freedom from advertisements through a pop-up in the lobby. Show and OnRemoveAdsClicked
 * both read the offer from the same table row. The grant is static and looks up the lobby when it
 * runs, so it needs no pop-up to be open when the purchase completes.
 */
#include "game/pages/shop/UINoAdsPopUp.h"

#include "engine/scene/ComponentType.h"
#include "game/interface/framework/FloatTips.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/pages/shop/ShopCheckout.h"
#include "game/rules/shop/PlayerPrivilegeService.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/services/AudioController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UINoAdsPopUp)

namespace {

const ShopItemConfigRow& Offer() {
    // Stands in when the table has no such row; being static, it outlives the call, so the
    // returned reference stays valid.
    static const ShopItemConfigRow none;
    const ShopItemConfigRow* offer = ShopItemConfigTable::GetByShopAndOrder(ShopId::NoAds, 1);
    return offer ? *offer : none;
}

}

void UINoAdsPopUp::Init(UIMainMenu& page) {
    MainMenuArea::Init(page);
    entry->Clicked.Add(this, &UINoAdsPopUp::Show);
    bigCloseButton->Clicked.Add(this, &UINoAdsPopUp::ClosePopupUI);
    smallCloseButton->Clicked.Add(this, &UINoAdsPopUp::ClosePopupUI);
    removeAdsButton->Clicked.Add(this, &UINoAdsPopUp::OnRemoveAdsClicked);
}

void UINoAdsPopUp::ApplyNoAdsEntryVisibility() {
    entry->Object().SetActive(!PlayerPrivilegeService::HasSkipAdsPrivilege());
}

void UINoAdsPopUp::Show() {
    price->Show(Offer().Price());
    popUp->Open();
    AudioController::PlayPanelOpenSound();
    OnPopupWindowOpened.Raise(this);
}

void UINoAdsPopUp::ClosePopupUI() {
    popUp->Close();
    OnPopupWindowClosed.Raise(this);
}

void UINoAdsPopUp::OnRemoveAdsClicked() {
    // The panel can still be pressed while it closes.
    if (PlayerPrivilegeService::HasSkipAdsPrivilege()) return;
    ShopCheckout::TryBuy({.giver = &ApplyNoAdsGrant, .paySku = Offer().PaySKU}, Offer().Price());
}

void UINoAdsPopUp::ApplyNoAdsGrant() {
    // The privilege comes first, because ApplyNoAdsEntryVisibility reads it to hide the lobby
    // button.
    PlayerPrivilegeService::GrantPermanentSkipAdsPrivilege();
    FloatTips::Show(LanguageTable::Get("text_PurchaseSuccessful"));
    auto* menu = UIController::GetPage<UIMainMenu>();
    auto* popUp = menu ? menu->Area<UINoAdsPopUp>() : nullptr;
    if (!popUp) return;
    popUp->ApplyNoAdsEntryVisibility();
    // Closing only an open pop-up keeps OnPopupWindowClosed from being raised without need.
    if (popUp->CoversMenu()) popUp->ClosePopupUI();
}

}

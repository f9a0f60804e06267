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

ItemAmount NoAdsPrice() {
    const ShopItemConfigRow* offer = ShopItemConfigTable::GetByShopAndOrder(ShopId::NoAds, 1);
    return offer ? offer->Price() : ItemAmount();
}

}

void UINoAdsPopUp::Init(UIMainMenu& page) {
    MainMenuArea::Init(page);
    entry->Clicked.Add(this, &UINoAdsPopUp::Show);
    bigCloseButton->Clicked.Add(this, &UINoAdsPopUp::ClosePanel);
    smallCloseButton->Clicked.Add(this, &UINoAdsPopUp::ClosePanel);
    removeAdsButton->Clicked.Add(this, &UINoAdsPopUp::OnRemoveAdsClicked);
}

void UINoAdsPopUp::ApplyNoAdsEntryVisibility() {
    entry->Object().SetActive(!PlayerPrivilegeService::HasSkipAdsPrivilege());
}

void UINoAdsPopUp::Show() {
    price->Show(NoAdsPrice());
    popUp->Open();
    AudioController::PlayPanelOpenSound();
    OnPopupWindowOpened.Raise(this);
}

void UINoAdsPopUp::ClosePanel() {
    popUp->Close();
    OnPopupWindowClosed.Raise(this);
}

void UINoAdsPopUp::OnRemoveAdsClicked() {
    // The panel can still be pressed while it closes.
    if (PlayerPrivilegeService::HasSkipAdsPrivilege()) return;
    if (!ShopCheckout::TryBuy({.giver = &PlayerPrivilegeService::GrantPermanentSkipAdsPrivilege}, NoAdsPrice())) return;
    FloatTips::Show(LanguageTable::Get("text_PurchaseSuccessful"));
    ApplyNoAdsEntryVisibility();
    ClosePanel();
}

}

/*
 * Sells more room in the backpack for the tab that is open. ShowBackpackExpandPopup starts at one
 * purchase, the plus and minus buttons change expansion.purchaseCount without checking it, and
 * RefreshBackpackExpandPopup brings the count back into range, then redraws texts and buttons from
 * it. So whatever changes the count has to refresh right after. Confirming hands the count to the
 * flow controller and says how it went.
 */
#include <algorithm>

#include "game/interface/framework/FloatTips.h"
#include "game/pages/equipment/UIInventoryMain.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/services/AudioController.h"

namespace Tolvane {

using namespace Engine;

void UIInventoryMain::InitExpansion() {
    expansion.btnMinus->Clicked.Add(this, &UIInventoryMain::OnBackpackExpandMinusClicked);
    expansion.btnAddIcon->Clicked.Add(this, &UIInventoryMain::OnBackpackExpandPlusClicked);
    expansion.btnClose->Clicked.Add(this, &UIInventoryMain::HideBackpackExpandPopup);
    expansion.btnAddConfirm->Clicked.Add(this, &UIInventoryMain::OnBackpackExpandConfirmClicked);
    HideBackpackExpandPopup();
}

void UIInventoryMain::ShowBackpackExpandPopup() {
    expansion.purchaseCount = 1;
    // It lies over the cards alone: the tabs stay in reach, and it follows them.
    HideClickTips(true);
    scroll->SetVerticalPosition(1);
    // Asked before the popup is switched on, so that opening it again while it is open restarts
    // the count without the sound.
    if (!expansion.addTips->IsActive()) AudioController::PlayPanelOpenSound();
    expansion.addTips->SetActive(true);
    RefreshBackpackExpandPopup();
}

void UIInventoryMain::RefreshBackpackExpandPopup() {
    if (!expansion.addTips->IsActive()) return;
    const InventoryFlowModel& model = flow->Model();
    InventoryTab tab = ResolveCurrentInventoryTab();
    int remaining = flow->GetRemainingExpandableSlotCount(tab);
    int& count = expansion.purchaseCount;
    // The lower bound comes first, so the limit wins: with 0 left the count becomes 0 and buying
    // is off; with 3 left, 5 becomes 3 and 0 becomes 1.
    count = std::min(std::max(count, 1), remaining);
    int added = count * InventoryFlowModel::CapacityExpandUnit;
    int cost = model.GetCapacityUpgradeDiamondCost(tab, count);

    expansion.addText->SetText(LanguageTable::Format("ui_Pack_Expand", added));
    expansion.addTipsCountText->SetText(LocalizedNumberFormatter::Format(model.GetUsedSlotCount(tab)) + "/" +
                                        LocalizedNumberFormatter::Format(model.GetSlotCapacity(tab) + added));
    expansion.addDiamondCountText->SetText(LocalizedNumberFormatter::Format(cost));
    expansion.btnMinus->SetInteractable(count > 1);
    expansion.btnAddIcon->SetInteractable(count < std::max(remaining, 1));
    expansion.btnAddConfirm->SetInteractable(count > 0 && CurrencyController::HasAmount(CurrencyType::Diamonds, cost));
}

void UIInventoryMain::OnBackpackExpandMinusClicked() {
    --expansion.purchaseCount;
    RefreshBackpackExpandPopup();
}

void UIInventoryMain::OnBackpackExpandPlusClicked() {
    ++expansion.purchaseCount;
    RefreshBackpackExpandPopup();
}

void UIInventoryMain::OnBackpackExpandConfirmClicked() {
    InventoryTab tab = ResolveCurrentInventoryTab();
    int count = expansion.purchaseCount;
    if (flow->TryExpandCapacity(tab, count)) {
        FloatTips::Show(LanguageTable::Get("ui_Pack_Expansion_successful") + " +" +
                        LocalizedNumberFormatter::Format(count));
        expansion.purchaseCount = 1;
    } else {
        // The refusal carries no reason, so it is worked out here: with purchases left it is put
        // down to the diamonds, otherwise to the limit.
        bool hasRoomToBuy = flow->GetRemainingExpandableSlotCount(tab) > 0;
        FloatTips::Show(LanguageTable::Get(hasRoomToBuy ? "ui_NotEnoughDiamonds" : "ui_Pack_ExpandMax"));
    }
    RefreshBackpackExpandPopup();
}

}

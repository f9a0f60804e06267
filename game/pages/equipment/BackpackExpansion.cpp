/*
 * Sells backpack slots in units of CapacityExpandUnit for the selected tab. Show starts with one
 * unit, the plus and minus buttons change purchaseCount through Add, and Refresh clamps it and
 * redraws texts, price and buttons from the inventory model. Confirming buys through the inventory
 * flow and refreshes again. Init comes first, as it connects the buttons.
 */
#include "game/pages/equipment/BackpackExpansion.h"

#include <algorithm>

#include "engine/ui/Sight.h"
#include "game/interface/framework/FloatTips.h"
#include "game/pages/equipment/UIInventoryMain.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/rules/tables/LocalizedNumberFormatter.h"
#include "game/services/AudioController.h"

namespace Tolvane {

using namespace Engine;

void BackpackExpansion::Init(UIInventoryMain& owner) {
    SetPage(owner);
    btnMinus->Clicked.Add(&owner, [this] { Add(-1); });
    btnAddIcon->Clicked.Add(&owner, [this] { Add(1); });
    btnClose->Clicked.Add(&owner, [this] { Hide(); });
    btnAddConfirm->Clicked.Add(&owner, [this] { OnConfirmClicked(); });
    Hide();
}

void BackpackExpansion::Show() {
    purchaseCount = 1;
    Tips().HideClickTips(true);
    List().SetVerticalPosition(1);
    // Show may be called while the panel is open; it then starts over without a second sound.
    if (!addTips->IsActive()) AudioController::PlayPanelOpenSound();
    // Must come before Refresh, which returns at once while the panel is inactive.
    addTips->SetActive(true);
    Sight::ForgetUntilPause(btnAddConfirm->Object());  // whoever taps on since the last page buys nothing
    Refresh();
}

void BackpackExpansion::Refresh() {
    if (!addTips->IsActive()) return;
    const InventoryFlowModel& model = Flow().Model();
    InventoryTab tab = model.SelectedTab;
    if (tab == InventoryTab::Resources) return Hide();
    int remaining = Flow().GetRemainingExpandableSlotCount(tab);
    // The upper limit is applied last, so it wins: 4 wanted with 3 left gives 3, and with none
    // left the count becomes 0, which disables the confirm button. std::clamp would not do here,
    // as its bounds would be reversed at 0.
    purchaseCount = std::min(std::max(purchaseCount, 1), remaining);
    int added = purchaseCount * InventoryFlowModel::CapacityExpandUnit;
    int cost = model.GetCapacityUpgradeDiamondCost(tab, purchaseCount);

    std::string tabName = LanguageTable::Get(tab == InventoryTab::Weapons ? "ui_Equip_Weapons" : "ui_Equip_Equipments");
    addText->SetText(LanguageTable::Format("ui_Pack_Expand", added, tabName));
    // Places in use against the capacity after the purchase: 40 used of 50, with 5 more chosen,
    // reads 40/55.
    addTipsCountText->SetText(LocalizedNumberFormatter::Format(model.GetUsedSlotCount(tab)) + "/" +
                              LocalizedNumberFormatter::Format(model.GetSlotCapacity(tab) + added));
    addDiamondCountText->SetText(LocalizedNumberFormatter::Format(cost));
    btnMinus->SetInteractable(purchaseCount > 1);
    btnAddIcon->SetInteractable(purchaseCount < std::max(remaining, 1));
    btnAddConfirm->SetInteractable(purchaseCount > 0 && CurrencyController::HasAmount(CurrencyType::Diamonds, cost));
}

void BackpackExpansion::Add(int count) {
    // May step out of range for a moment; Refresh brings it back.
    purchaseCount += count;
    Refresh();
}

void BackpackExpansion::OnConfirmClicked() {
    InventoryTab tab = Flow().Model().SelectedTab;
    int count = purchaseCount;
    if (Flow().TryExpandCapacity(tab, count)) {
        FloatTips::Show(LanguageTable::Get("ui_Pack_Expansion_successful") + " +" +
                        LocalizedNumberFormatter::Format(count));
        purchaseCount = 1;
        Sight::ForgetUntilPause(btnAddConfirm->Object());  // the next places cost more
    } else {
        // The refusal carries no reason, so it is told from what is left to buy: if units remain,
        // the diamonds must be short.
        bool hasRoomToBuy = Flow().GetRemainingExpandableSlotCount(tab) > 0;
        FloatTips::Show(LanguageTable::Get(hasRoomToBuy ? "ui_NotEnoughDiamonds" : "ui_Pack_ExpandMax"));
    }
    Refresh();
}

}

/*
 * Compares a tab's used slots with its capacity and, when none is left, opens a window whose two
 * buttons lead to more room or to clearing some out.
 */
#include "game/interface/framework/InventoryCapacityGuard.h"

#include "game/interface/framework/UIBtnsConfirmTips.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/tables/LanguageTable.h"

namespace Tolvane {

bool InventoryCapacityGuard::HasEmptySlot(InventoryTab tab) {
    const InventoryFlowModel& model = InventoryFlowRuntime::Model();
    // With 20 of 20 used it is full, and a count above the capacity is full as well.
    return model.GetUsedSlotCount(tab) < model.GetSlotCapacity(tab);
}

bool InventoryCapacityGuard::CheckOrPrompt(InventoryTab tab) {
    if (HasEmptySlot(tab)) return true;
    ShowBackpackFullPrompt(tab);
    return false;
}

void InventoryCapacityGuard::ShowBackpackFullPrompt(InventoryTab tab, std::function<void()> onConfirm,
                                                    std::function<void()> onCancel) {
    // The lambda reads OpenInventoryPage only when the button is pressed. The function for
    // cancelling is copied on the next line, so it must be set before the prompt opens.
    if (!onConfirm) onConfirm = [tab] { OpenInventoryPage(tab); };
    if (!onCancel) onCancel = tab == InventoryTab::Equipment ? OpenTakeApartPage : OpenRecyclePage;
    UIBtnsConfirmTips::Open(
        {.description = LanguageTable::Get("ui-bag-full-expand-or-recycle", "背包已满先扩容或者回收物品"),
         .onConfirm = std::move(onConfirm),
         .onCancel = std::move(onCancel),
         .title = {},
         .okText = LanguageTable::Get("ui_Pack_Expand1", "扩容"),
         .cancelText = LanguageTable::Get("ui-Recycle-Recycle"),
         .closesBeside = true});
}

}

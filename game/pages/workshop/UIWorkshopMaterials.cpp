/*
 * Fills the two lists of the recipe page, the backpack and the bench, and acts on presses in them.
 * A press in the backpack goes through WorkshopMaterials::Press, which refuses it, asks for an
 * amount or says how many to commit at once. A press on the bench takes the slot off again. Each
 * change to the bench is followed by ApplyRecipeDetail. The cards know only their index, so
 * packRows and bench.Slots have to match what is drawn.
 */
#include <algorithm>

#include "engine/ui/layout/Layout.h"
#include "game/interface/framework/FloatTips.h"
#include "game/interface/framework/RepeatedChild.h"
#include "game/pages/workshop/UIWorkshop.h"
#include "game/pages/workshop/WorkshopAmountPanel.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/tables/LanguageTable.h"

namespace Tolvane {

using namespace Engine;

namespace {

// Call it after RepeatedChild::Show has provided the cells; each needs a WorkshopItemView.
WorkshopItemView& ViewOf(const SceneObject& cells, std::size_t index) {
    return *cells.Child(static_cast<int>(index)).GetComponent<WorkshopItemView>();
}

// An id of 0 has no piece of gear behind it, and the card keeps its count. It has to come after
// SetData, which switches the card back to the count.
void ShowPowerOfGear(WorkshopItemView& view, std::int64_t instanceId) {
    const ItemData* gear = instanceId ? InventoryFlowRuntime::Model().GetItemData(instanceId) : nullptr;
    if (gear) view.ShowPowerOf(*gear);
}

}

void UIWorkshop::RefreshPackCentralInventoryDisplay() {
    // Kept in a member because the presses look their row up by index later.
    packRows = WorkshopMaterials::List(InventoryFlowRuntime::Model(), *recipe, bench);
    SceneObject& cells = packList->Content()->Object();
    RepeatedChild::Show(cells, static_cast<int>(packRows.size()));
    for (std::size_t i = 0; i < packRows.size(); ++i) {
        const WorkshopPackRow& row = packRows[i];
        WorkshopItemView& view = ViewOf(cells, i);
        // Blocked rows get the callback too, so that the press can show the reason for the
        // refusal.
        view.SetData(
            row.ItemId, row.Count, WorkshopItemView::DisplayType::Backpack, [this, i] { OnPackWorkshopItemClicked(i); },
            !row.BlockedTextId.empty());
        ShowPowerOfGear(view, row.InstanceId);
    }
}

void UIWorkshop::RefreshNeedItemListDisplay() {
    SceneObject& cells = needList->Content()->Object();
    RepeatedChild::Show(cells, static_cast<int>(bench.Slots.size()));
    for (std::size_t i = 0; i < bench.Slots.size(); ++i) {
        const WorkshopCommittedSlot& slot = bench.Slots[i];
        WorkshopItemView& view = ViewOf(cells, i);
        view.SetData(slot.ItemId, slot.Count, WorkshopItemView::DisplayType::Committed,
                     [this, i] { OnNeedWorkshopItemClicked(i); });
        ShowPowerOfGear(view, slot.InstanceId);
    }
    // The wanted items are shown only in place of an empty bench, and only for recipes that list
    // theirs.
    wanted->Object().SetActive(bench.Slots.empty() && recipe->TakesListedItems());
    wanted->Show(*recipe);
    RefreshCraftMakePanelUi();
}

void UIWorkshop::OnPackWorkshopItemClicked(std::size_t index) {
    // Guards against a press on a card whose row is gone since it was drawn.
    if (index >= packRows.size()) return;
    // A copy, because refilling the list replaces packRows, and the amount panel may answer long
    // after this call.
    WorkshopPackRow row = packRows[index];
    WorkshopPress press = WorkshopMaterials::Press(InventoryFlowRuntime::Model(), *recipe, bench, row);
    if (!press.RefusalTextId.empty()) {
        std::string name = ItemTable::GetLocalizedNameByItemId(press.MissingItemId);
        return FloatTips::Show(LanguageTable::Format(press.RefusalTextId, name, press.Missing));
    }
    // Nothing is put down yet; that happens in CommitChosenAmount once the player confirms.
    if (press.AsksUpTo > 0)
        return amountPanel->Open(row.ItemId, press.AsksUpTo,
                                 [this, row](int amount) { CommitChosenAmount(row, amount); });
    WorkshopMaterials::Commit(bench, *recipe, row, press.Commits);
    ApplyRecipeDetail();
    // What was just put down is seen on a full bench too.
    Layout::LayOutNow(*needList->Content());
    // Set after the layout, so that the position refers to a content that already includes the new
    // card.
    needList->SetPosition({1, 0});
    OnMaterialCommitted.Raise();
}

void UIWorkshop::OnNeedWorkshopItemClicked(std::size_t index) {
    if (index >= bench.Slots.size()) return;
    // The whole slot goes, whatever its count.
    bench.Slots.erase(bench.Slots.begin() + static_cast<std::ptrdiff_t>(index));
    ApplyRecipeDetail();
}

void UIWorkshop::CommitChosenAmount(const WorkshopPackRow& row, int amount) {
    // The budget is asked anew, since the row and its limit date from when the panel opened. With
    // 8 chosen and 5 still possible, 5 are put down; with nothing left the bench stays as it is.
    amount = std::min(amount, WorkshopMaterials::GetRemainingCommitBudget(InventoryFlowRuntime::Model(), *recipe, bench,
                                                                          row.NeedType1LineIndex));
    if (amount <= 0) return;
    WorkshopMaterials::Commit(bench, *recipe, row, amount);
    ApplyRecipeDetail();
}

}

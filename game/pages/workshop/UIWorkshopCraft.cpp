/*
 * Takes a craft from the tap to the items it yields. StartCraftFlow checks for room and obstacles
 * and may ask for consent, StartBar notes the number of batches and starts the routine, and
 * FinishCraftAfterCooldown checks again before it settles. The routine's handle tells whether a
 * craft is under way, and the noted number of batches shows at the end whether the bench still
 * holds what was started.
 */
#include <algorithm>
#include <utility>

#include "engine/core/Motion.h"
#include "game/interface/framework/FloatTips.h"
#include "game/interface/framework/InventoryCapacityGuard.h"
#include "game/interface/framework/UIBtnsConfirmTips.h"
#include "game/interface/widgets/UIGetItemList.h"
#include "game/pages/workshop/UIWorkshop.h"
#include "game/pages/workshop/WorkshopTitleHeader.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/tables/GlobeTable.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/rules/workshop/WorkshopCraft.h"

namespace Tolvane {

using namespace Engine;

namespace {

constexpr float UsualSeconds = 4.5f, ShortestShare = 0.05f;

}

void UIWorkshop::OnMakeCraftClicked() {
    WorkshopCraftButtonClicked.Raise();
    StartCraftFlow();
}

void UIWorkshop::StartCraftFlow() {
    // A second start would overwrite the noted batches and run two bars at once.
    if (makeCdRoutine.IsRunning()) return;
    // Room is only asked for when the craft adds gear; other recipes go on with a full equipment
    // tab.
    if (WorkshopCraft::AddsGear(*recipe, bench) && !InventoryCapacityGuard::CheckEquipmentTabOrPrompt()) return;
    if (TellObstacle()) return;
    // With rare gear on the bench the bar starts only from the confirm callback below.
    if (!TakesApartWhatIsRare()) return StartBar();
    UIBtnsConfirmTips::Warn({.description = LanguageTable::Get("WorkShop-Decompose-sure"),
                             .onConfirm = [this] { StartBar(); },
                             .onCancel = {},
                             .title = {},
                             .okText = LanguageTable::Get(WorkshopRecipes::ActionTextId(recipe->MakeType)),
                             .cancelText = {}});
}

// Only gear counts: quality 2 passes without a question, 3 or more asks, and other materials never
// do. Slots whose item has no row in the table are passed over.
bool UIWorkshop::TakesApartWhatIsRare() const {
    constexpr int Rare = 3;
    return recipe->MakeType == WorkshopMakeType::Decompose &&
           std::ranges::any_of(bench.Slots, [](const WorkshopCommittedSlot& slot) {
               const ItemTableRow* row = ItemTable::Get(slot.ItemId);
               return row && row->BigType == BigType::Equipment && row->Quality >= Rare;
           });
}

void UIWorkshop::StartBar() {
    pendingCraftBatchCount = bench.ResolveBatchCount(*recipe);
    makeCd->SetActive(true);
    makeCdRoutine = StartRoutine(CoMakeCraftCooldown());
    RefreshCraftMakePanelUi();
}

// Returns true if something stands in the way, and has then already told the player. An empty text
// id means that nothing does.
bool UIWorkshop::TellObstacle() const {
    WorkshopObstacle obstacle = WorkshopCraft::FindObstacle(InventoryFlowRuntime::Model(), *recipe, bench);
    if (obstacle.TextId.empty()) return false;
    FloatTips::Show(
        LanguageTable::Format(obstacle.TextId, ItemTable::GetLocalizedNameByItemId(obstacle.MissingItemId)));
    return true;
}

Routine UIWorkshop::CoMakeCraftCooldown() {
    // The table holds thousandths: 500 gives 0.5 and a bar of 2.25 seconds. A value of 0 is lifted
    // to 0.05, which leaves 0.225 seconds.
    float share = static_cast<float>(GlobeTable::GetValue(GlobeTable::CraftDuration, 0)) / 1000;  // of the usual time
    co_await Motion::Play(UsualSeconds * std::max(share, ShortestShare),
                          [this](float part) { cdSlider->SetValue(part); });
    FinishCraftAfterCooldown();
}

void UIWorkshop::FinishCraftAfterCooldown() {
    makeCd->SetActive(false);
    // This runs inside the routine that the handle stands for, so the handle is cleared by hand to
    // let the next craft start.
    makeCdRoutine = {};
    // The bench can be changed until the last moment.
    if (bench.ResolveBatchCount(*recipe) != pendingCraftBatchCount) {
        FloatTips::Show(LanguageTable::Get("WorkShopCraftConsumeFailed"));
        return RefreshCraftMakePanelUi();
    }
    // The inventory may have changed while the bar ran, so the check is repeated before anything
    // is taken.
    if (TellObstacle()) return RefreshCraftMakePanelUi();
    // The bench is emptied before settling, so that a redraw caused by the inventory change does
    // not show materials already used.
    WorkshopBench used = std::exchange(bench, {});
    WorkshopYield yield = WorkshopCraft::Settle(InventoryFlowRuntime::Model(), *recipe, used);
    header->Refresh();
    ApplyRecipeDetail();
    if (yield.Items.empty()) return;
    UIController::ShowPage<UIGetItemList>();
    if (auto* obtained = UIController::GetPage<UIGetItemList>()) obtained->Show(yield.Items);
    OnCraftSuccess.Raise(yield.Items);
}

void UIWorkshop::OnCancelMakeCdClicked() {
    WorkshopCraftCancelled.Raise();
    // Nothing has to be given back, and the bench stays as it is, ready for another try.
    StopMakeCdAndHide();
    RefreshCraftMakePanelUi();
}

void UIWorkshop::StopMakeCdAndHide() {
    // Also called whenever the page is enabled, when there may be no bar to stop.
    makeCdRoutine.Stop();
    makeCd->SetActive(false);
}

}

/*
 * Opens the bench for one recipe, keeps its details on screen and tells guides what can be made.
 * OpenForRecipe sets the recipe and an empty bench before it shows the page. While the page is
 * enabled, changes of the inventory lead to ApplyRecipeDetail, which redraws product, backpack and
 * bench; disabling it ends that and empties the bench.
 */
#include "game/pages/workshop/UIWorkshop.h"

#include "engine/scene/ComponentType.h"
#include "engine/ui/layout/Layout.h"
#include "game/pages/lobby/WorkshopCraftRedDotSync.h"
#include "game/pages/workshop/WorkshopAmountPanel.h"
#include "game/pages/workshop/WorkshopTitleHeader.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/tables/LanguageTable.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UIWorkshop)

void UIWorkshop::OpenForRecipe(WorkshopMakeType makeType, int configRowId) {
    const WorkShopFunctionRow* recipe = WorkshopRecipes::Find(makeType, configRowId);
    auto* page = UIController::GetPage<UIWorkshop>();
    if (!recipe || !page)
        return Log::Warning("[UIWorkshop] 未找到配方 ID={} MakeType={}", configRowId, static_cast<int>(makeType));
    // Raised only once both recipe and page are found; a failed call changes nothing and just
    // logs.
    WorkshopRecipeOpened.Raise(makeType, configRowId);
    UIController::HidePage<UIWorkshopMain>();
    // Emptied here too, since a page still open for another recipe has not gone through
    // OnDisabled.
    page->bench = {};
    page->recipe = recipe;
    UIController::ShowPage(*page);
    page->header->Refresh();
    page->ApplyRecipeDetail();
    // The backpack may have been scrolled for another recipe.
    Layout::LayOutNow(*page->packList->Content());
    // Leftover momentum would carry the list away again, so it is halted before the jump to the
    // top, which is 1.
    page->packList->StopMovement();
    page->packList->SetVerticalPosition(1);
}

void UIWorkshop::Init() {
    returnButton->Clicked.Add(this, &UIWorkshop::OnReturnToWorkshopMainClicked);
    makePanel.makeButton->Clicked.Add(this, &UIWorkshop::OnMakeCraftClicked);
    // The free button skips OnMakeCraftClicked, so it does not raise WorkshopCraftButtonClicked.
    makePanel.freeMakeButton->Clicked.Add(this, &UIWorkshop::StartCraftFlow);
    cancelButton->Clicked.Add(this, &UIWorkshop::OnCancelMakeCdClicked);
    Object().SetActive(false);
}

void UIWorkshop::OnEnabled() {
    // A bar left from an earlier visit must not finish on the new bench.
    StopMakeCdAndHide();
    amountPanel->CloseAtOnce();
    InventoryFlowRuntime::Model().ItemsChanged.Add(this, &UIWorkshop::ApplyRecipeDetail);
}

// Whoever leaves takes his materials with him.
void UIWorkshop::OnDisabled() {
    InventoryFlowRuntime::Model().ItemsChanged.RemoveEvery(this, &UIWorkshop::ApplyRecipeDetail);
    // The recipe stays set here, so TryGetSelectedRecipe still has an answer after the page has
    // closed.
    bench = {};
}

void UIWorkshop::ApplyRecipeDetail() {
    // The inventory can change before a recipe has been chosen.
    if (!recipe) return;
    nameText->SetText(LanguageTable::Get(recipe->Name));
    for (const Ref<Label>& text : makePanel.makeTexts)
        text->SetText(LanguageTable::Get(WorkshopRecipes::ActionTextId(recipe->MakeType)));
    // Built from the id for display alone; it is not an item of the inventory and is gone when
    // this method ends.
    ItemData shown(WorkshopRecipes::ShownProduct(*recipe).ItemId);
    product->Refresh(&shown);
    bool isRandom = recipe->IsRandomDrop == 1;
    rangeIcon->SetActive(isRandom);
    if (isRandom) product->SetCaption("");  // the picture is an example, its name would be a promise
    RefreshPackCentralInventoryDisplay();
    RefreshNeedItemListDisplay();
}

void UIWorkshop::OnReturnToWorkshopMainClicked() {
    WorkshopReturnClicked.Raise();
    UIController::HidePage<UIWorkshop>();
    UIController::ShowPage<UIWorkshopMain>();
}

// ---- for guides ----

bool UIWorkshop::IsGuideCraftRecipeReady(WorkshopMakeType makeType, int configRowId) {
    if (makeType != WorkshopMakeType::Craft) return false;
    const WorkShopFunctionRow* recipe = WorkshopRecipes::Find(makeType, configRowId);
    // An unknown recipe, or a product without a row in the table, ends up as null and counts as
    // not ready.
    const ItemTableRow* product = recipe ? ItemTable::Get(recipe->ShowItemIcon.ItemId) : nullptr;
    return product && product->BigType == BigType::Equipment &&
           WorkshopCraftRedDotSync::TryCanCraftOnce(InventoryFlowRuntime::Model(), *recipe, recipe->UnlockLevel);
}

std::optional<std::pair<WorkshopMakeType, int>> UIWorkshop::TryGetSelectedRecipe() const {
    if (!recipe) return std::nullopt;
    return std::pair(recipe->MakeType, recipe->Id);
}

RectTransform* UIWorkshop::GetFirstAvailableMaterialRowRect() const {
    // The first child is the template and doubles as the first row, so if it is inactive the
    // backpack has nothing to offer.
    SceneObject& first = packList->Content()->Object().Child(0);
    return first.IsActive() ? RectTransform::Of(first) : nullptr;
}

}

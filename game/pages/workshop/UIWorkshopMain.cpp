/*
 * Lists the recipes of the workshop in two tabs, with a section for each type, and finds the first
 * craft that is ready for guides. Both opening the page and choosing a tab lead to
 * RebuildWorkshopList, which gathers the recipes, fills the sections and scrolls to the top.
 */
#include "game/pages/workshop/UIWorkshopMain.h"

#include "engine/scene/ComponentType.h"
#include "engine/ui/layout/Layout.h"
#include "game/interface/framework/RedDotManager.h"
#include "game/interface/framework/RepeatedChild.h"
#include "game/interface/framework/UIRedDot.h"
#include "game/pages/workshop/UIWorkshop.h"
#include "game/pages/workshop/WorkshopMainItemView.h"
#include "game/pages/workshop/WorkshopSection.h"
#include "game/pages/workshop/WorkshopTitleHeader.h"
#include "game/rules/workshop/WorkShopSave.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UIWorkshopMain)

namespace {

// The values are the indices that the tab group reports, so they must match the order of its tabs.
enum Tab { MakeTab = 0, ConvertTab = 1 };

// The order here is the order of the sections on screen. An index other than ConvertTab gets the
// types of the first tab.
std::vector<WorkshopMakeType> TypesOf(int tabIndex) {
    using enum WorkshopMakeType;
    if (tabIndex == ConvertTab) return {Decompose, Upgrade, ItemRecombine};
    return {Craft, EquipmentRecombine};
}

}

void UIWorkshopMain::Init() {
    tabGroup->OnSelectionChanged.Add(this, &UIWorkshopMain::RebuildWorkshopList);
    returnButton->Clicked.Add(this, &UIWorkshopMain::OnReturnToInventoryClicked);
    tabRedDot->InitRedDotPath(RedDotPath::WorkshopTab);
    Object().SetActive(false);
}

void UIWorkshopMain::Open() {
    UIController::ShowPage<UIWorkshopMain>();
    // Raised after the page is shown; ShowTakeApart comes through here as well.
    Opened.Raise();
}

void UIWorkshopMain::ShowTakeApart() {
    UIController::HidePage<UIWorkshop>();
    Open();
    // Selected after opening, so the list is first built for the tab chosen earlier and built
    // again if the tab changes.
    if (auto* page = UIController::GetPage<UIWorkshopMain>()) page->tabGroup->SelectTabIfChanged(ConvertTab);
}

void UIWorkshopMain::PlayShowAnimation() {
    // The tab from the last visit is kept, but its list is built anew.
    RebuildWorkshopList(tabGroup->SelectedIndex());
    OnWorkshopLevelChanged.Raise(WorkShopSave::Get().Level);
}

void UIWorkshopMain::RebuildWorkshopList(int tabIndex) {
    // Refreshing the header also yields the level, which the sections need below.
    int level = header->Refresh();
    // Types without recipes are left out, so the places stay without gaps: if Decompose has none,
    // Upgrade takes section 0.
    std::vector<std::pair<WorkshopMakeType, std::vector<const WorkShopFunctionRow*>>> shown;
    for (WorkshopMakeType type : TypesOf(tabIndex))
        if (auto recipes = WorkshopRecipes::OfType(type); !recipes.empty()) shown.emplace_back(type, recipes);
    // The sections must exist in the right number before the loop reaches for them by index.
    RepeatedChild::Show(*sections, static_cast<int>(shown.size()));
    for (int i = 0; const auto& [type, recipes] : shown)
        sections->Child(i++).GetComponent<WorkshopSection>()->Show(type, recipes, level);
    ForceWorkshopListScrollToTop();
}

void UIWorkshopMain::ForceWorkshopListScrollToTop() {
    // New sections change the height of the content, so it is laid out before the position is set.
    Layout::LayOutNow(*list->Content());
    list->StopMovement();
    list->SetVerticalPosition(1);
}

void UIWorkshopMain::OnReturnToInventoryClicked() {
    WorkshopMainReturnClicked.Raise();
    UIController::HidePage<UIWorkshopMain>();
}

// ---- for guides ----

WorkshopMainItemView* UIWorkshopMain::FindFirstReadyCraftRow() const {
    // Rows are tried in the order of the children. One without a recipe or with a hidden make
    // button is passed over, even if the materials are there.
    for (auto* row : GetComponentsInChildren<WorkshopMainItemView>())
        if (const WorkShopFunctionRow* recipe = row->Recipe();
            recipe && row->MakeButton().Object().IsActive() &&
            UIWorkshop::IsGuideCraftRecipeReady(recipe->MakeType, recipe->Id))
            return row;
    return nullptr;
}

Button* UIWorkshopMain::GetFirstUnlockedCraftMakeButton() const {
    const WorkshopMainItemView* row = FindFirstReadyCraftRow();
    return row ? &row->MakeButton() : nullptr;
}

int UIWorkshopMain::GetFirstUnlockedCraftConfigRowId() const {
    const WorkshopMainItemView* row = FindFirstReadyCraftRow();
    // 0 stands for no ready row.
    return row ? row->Recipe()->Id : 0;
}

}

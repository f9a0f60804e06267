/*
 * Fills one row of the workshop's list from a recipe and the workshop level, and opens the
 * recipe's own page on a press. SetData sets each part anew, so a row can be used again for
 * another recipe. Before the first SetData there is no recipe, and a press does nothing.
 */
#include "game/pages/workshop/WorkshopMainItemView.h"

#include "engine/scene/ComponentType.h"
#include "game/interface/framework/RedDotManager.h"
#include "game/pages/workshop/UIWorkshop.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/rules/workshop/WorkShopSave.h"
#include "game/rules/workshop/WorkshopRecipes.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(WorkshopMainItemView)

void WorkshopMainItemView::OnCreated() { makeButton->Clicked.Add(this, &WorkshopMainItemView::OnMakeButtonClicked); }

void WorkshopMainItemView::SetData(const WorkShopFunctionRow& shownRecipe, int workshopLevel) {
    // Only the pointer is kept, so the table row has to outlive this view.
    recipe = &shownRecipe;
    WorkshopNeedStack product = WorkshopRecipes::ShownProduct(*recipe);
    ItemData shown(product.ItemId);
    card->Refresh(&shown);
    card->SetCountText(product.Count > 0 ? LocalizedNumberFormatter::Format(product.Count) : "");
    bool isRandom = recipe->IsRandomDrop == 1;
    rangeIcon->SetActive(isRandom);
    if (isRandom) card->SetCaption("");  // only an example, as on the recipe's own page
    nameText->SetText(LanguageTable::Get(recipe->Name));
    makeText->SetText(LanguageTable::Get(WorkshopRecipes::ActionTextId(recipe->MakeType)));

    // Reaching the level is enough: with UnlockLevel 5, level 4 is locked and level 5 is open.
    bool isLocked = workshopLevel < recipe->UnlockLevel;
    // The flag serves as the index: 0 for open, 1 for locked.
    ground->SetIndex(isLocked);
    lockRoot->SetActive(isLocked);
    unlockText->SetText(LanguageTable::Format("WorkRoomUnlockConditionsFmt", recipe->UnlockLevel));
    makeButton->Object().SetActive(!isLocked);
    needs->Object().SetActive(!isLocked);
    // Show both draws the needs and tells whether they are met, which picks the bright or the
    // quiet ground.
    makeGround->SetIndex(needs->Show(*recipe) ? 0 : 1);
    // A recipe with UnlockLevel 0 is not unlocked by any level, so it never counts as new.
    newRoot->SetActive(!isLocked && recipe->UnlockLevel > 0 &&
                       WorkShopSave::Get().IsNewRecipeBadgeActive(recipe->MakeType, recipe->Id));
    // Other types have to clear the path, as the row may have carried a Craft recipe before.
    if (recipe->MakeType == WorkshopMakeType::Craft)
        redDot->InitRedDotPath(RedDotPath::WithNumber(RedDotPath::Workshop, recipe->Id));
    else redDot->ClearRedDotPath();
}

void WorkshopMainItemView::OnMakeButtonClicked() {
    if (recipe) UIWorkshop::OpenForRecipe(recipe->MakeType, recipe->Id);
}

}

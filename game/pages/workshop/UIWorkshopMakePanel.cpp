/*
 * Fills the part of the recipe page that starts the making: hints on what to put down, a button
 * with or without a price, the experience and the number of products. RefreshCraftMakePanelUi
 * works it all out from the recipe and the bench, takes its texts from the two Describe methods
 * and leaves the cost to ShowPrice. Nothing here changes the bench, so the panel has to be
 * refreshed after each change to it; RefreshNeedItemListDisplay does that as its last step.
 */
#include <algorithm>

#include "engine/scene/Resources.h"
#include "game/pages/workshop/UIWorkshop.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/rules/workshop/WorkshopCraft.h"

namespace Tolvane {

using namespace Engine;

namespace {

const Color ShortColor = Color::Hex("#FF8A8A");

std::string GetBigTypeLanguageNameForWorkshopTip(BigType type) {
    switch (type) {
        case BigType::Item: return LanguageTable::Get("ui_Equip_Items");
        case BigType::Weapon: return LanguageTable::Get("ui_Equip_Weapons");
        case BigType::Fragment: return LanguageTable::Get("item_Parts");
        case BigType::Part: return LanguageTable::Get("item_Components");
        case BigType::Equipment: return LanguageTable::Get("ui_Equip_Equipments");
        case BigType::HeroCard: return LanguageTable::Get("item_RoleCards");
        default: return LanguageTable::Get("item_MaterialKits");
    }
}

}

void UIWorkshop::RefreshCraftMakePanelUi() {
    // 0 batches means that the bench does not yet hold what a single making takes.
    int batches = bench.ResolveBatchCount(*recipe);
    bool isReady = batches > 0, hasMoney = !recipe->NeedMoney.empty();
    // When this is false, both hints and both buttons stay hidden, whatever lies on the bench.
    bool canBeMade = recipe->MakeType != WorkshopMakeType::ItemRecombine &&
                     WorkshopBench::GetCraftRequiredTotalUnitCount(*recipe) > 0;
    makePanel.tips->SetActive(canBeMade && bench.Slots.empty());
    makePanel.tipsText->SetText(DescribeWhatToChoose());
    // An empty bench without a full batch shows this together with the tips above; once something
    // is put down only this one is left, until a batch is complete.
    makePanel.selectShow->SetActive(canBeMade && !isReady);
    makePanel.selectShowText->SetText(DescribeSelectionState());
    // The two buttons differ only in hasMoney, so at most one of them is seen.
    makePanel.makeButton->Object().SetActive(canBeMade && isReady && hasMoney);
    makePanel.freeMakeButton->Object().SetActive(canBeMade && isReady && !hasMoney);
    // While the routine runs the button stays in view but takes no press.
    bool isCooling = makeCdRoutine.IsRunning();
    makePanel.makeButton->SetInteractable(!isCooling);
    makePanel.freeMakeButton->SetInteractable(!isCooling);

    // An unfinished bench still shows what one batch would give. With Exp 5, 3 batches show 15,
    // and 0 batches show 5.
    int times = std::max(batches, 1);
    expText->SetText(LanguageTable::Format("WorkShop-AddExp", recipe->Exp * times));
    int products = WorkshopRecipes::ShownProduct(*recipe).Count * times;
    product->SetCountText(products > 0 ? LanguageTable::Format("ui-count-times", products) : "");
    if (hasMoney) ShowPrice(times);
}

void UIWorkshop::ShowPrice(int batches) {
    // The recipe must have a cost, since front() on an empty list is undefined; the caller checks
    // hasMoney first. Only the first cost is drawn.
    const WorkshopNeedStack& cost = recipe->NeedMoney.front();
    const ItemTableRow* row = ItemTable::Get(cost.ItemId);
    makePanel.moneyIcon->SetSprite(row ? Resources::Load<Sprite>(row->Icon) : nullptr);
    // A cost without a count is taken as 1, so 3 batches of it show 3.
    makePanel.moneyText->SetText(LanguageTable::Format("ui-count-times", batches * std::max(cost.Count, 1)));
    bool isShort = WorkshopCraft::FindShortMoney(InventoryFlowRuntime::Model(), *recipe, bench, batches) != 0;
    makePanel.moneyText->SetColor(isShort ? ShortColor : Color::White);
}

std::string UIWorkshop::DescribeWhatToChoose() const {
    int required = WorkshopBench::GetCraftRequiredTotalUnitCount(*recipe);
    // Asked before the make type, so a part upgrade gets its own text whichever type it has.
    if (WorkshopRecipes::IsPartUpgrade(*recipe))
        return LanguageTable::Format("WorkShop-Select-Param", required,
                                     GetBigTypeLanguageNameForWorkshopTip(BigType::Part));
    if (recipe->MakeType == WorkshopMakeType::Decompose)
        return recipe->BigType == BigType::Equipment ? LanguageTable::Get("WorkShop-Decompose-tips")
                                                     : LanguageTable::Format("WorkShop-SelectParts", required);
    if (recipe->MakeType == WorkshopMakeType::EquipmentRecombine)
        return LanguageTable::Format("WorkShop-Merge-tips-add", required);
    return LanguageTable::Format("WorkShop-SelectMaterialKits", required);
}

std::string UIWorkshop::DescribeSelectionState() const {
    if (recipe->MakeType == WorkshopMakeType::EquipmentRecombine) {
        // The text is seen only while the bench gives no batch. A full group of one quality at
        // such a time means that something has to come off; without one, more has to be added.
        bool hasTooMany = bench.GroupByQuality(recipe->TypeItemNumbers).Batches > 0;
        return LanguageTable::Get(hasTooMany ? "WorkShop-Merge-tips-remove" : "WorkShop-Merge-tips-continue");
    }
    return LanguageTable::Format("WorkShop-SelectParts-State", bench.GetCraftCommittedTotalUnitCount(),
                                 bench.CountTowards(*recipe));
}

}

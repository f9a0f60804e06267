/*
 * Keeps the currency labels in step with the inventory while the view is enabled, and draws level
 * and experience from the values it is handed. Inventory changes and the full refresh in
 * ShowCurrencies both end in OnItemUpdated, which picks the label by item id. The experience bar
 * is an image whose width ApplyFillRatio changes.
 */
#include "game/interface/framework/UICurrencyView.h"

#include <algorithm>

#include "engine/scene/ComponentType.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/tables/LanguageTable.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UICurrencyView)

void UICurrencyView::OnCreated() {
    if (!leveFill) return;
    // With the pivot on the left edge, a change of width moves only the right end. The width it
    // has now counts as full.
    leveFill->Transform().SetPivotInPlace({0, 0.5f});
    leveFillMaxWidth = leveFill->Transform().Width();
}

void UICurrencyView::OnEnabled() {
    InventoryFlowRuntime::Model().ItemUpdated.Add(this, &UICurrencyView::OnItemUpdated);
    LanguageTable::LanguageChanged.Add(this, &UICurrencyView::ShowCurrencies);
    // Catches up on changes that were missed while the view was disabled.
    ShowCurrencies();
}

void UICurrencyView::ShowCurrencies() {
    for (CurrencyType type : {CurrencyType::Coins, CurrencyType::Diamonds})
        OnItemUpdated(CurrencyController::ItemIdOf(type), CurrencyController::Get(type));
}

void UICurrencyView::OnDisabled() {
    InventoryFlowRuntime::Model().ItemUpdated.Remove(this, &UICurrencyView::OnItemUpdated);
    LanguageTable::LanguageChanged.Remove(this, &UICurrencyView::ShowCurrencies);
}

// Items other than the two currencies find no label and are ignored.
void UICurrencyView::OnItemUpdated(int itemId, int count) {
    Label* label = itemId == CurrencyController::ItemIdOf(CurrencyType::Coins)      ? goldCountText.Get()
                   : itemId == CurrencyController::ItemIdOf(CurrencyType::Diamonds) ? diamondCountText.Get()
                                                                                    : nullptr;
    if (label) label->SetText(LocalizedNumberFormatter::Format(count));
}

void UICurrencyView::SetLevel(int level) {
    if (levelText) levelText->SetText(std::to_string(level));
}

void UICurrencyView::SetExpFraction(int current, int max) {
    if (expCountText) expCountText->SetText(LanguageTable::Format("ui-count-fraction", current, max));
}

void UICurrencyView::ApplyFillRatio(float ratio) {
    if (!leveFill) return;
    leveFill->Object().SetActive(ratio > 0);
    const Sprite* sprite = leveFill->CurrentSprite();
    // With borders of 12 and 12 and a full width of 200, a ratio of 0.05 gives 24 instead of 10.
    // Ratios above 1 are not cut off here.
    float minWidth = sprite ? sprite->Borders().left + sprite->Borders().right : 0;
    leveFill->Transform().SetWidth(std::max(leveFillMaxWidth * ratio, minWidth));
}

void UICurrencyView::SetFillImmediate(int currentExp, int nextLevelExp) {
    // 30 of 120 gives 0.25. A next level of 0 or less gives an empty bar instead of a division by
    // zero.
    ApplyFillRatio(nextLevelExp > 0 ? Clamp01(static_cast<float>(currentExp) / static_cast<float>(nextLevelExp)) : 0);
}

}

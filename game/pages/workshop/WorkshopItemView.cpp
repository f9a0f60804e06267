/*
 * Draws a material as a card with its count or power and a sign for what a press does, and passes
 * presses on to whoever filled it. SetData resets the whole view, so ShowPowerOf has to follow it,
 * not precede it.
 */
#include "game/pages/workshop/WorkshopItemView.h"

#include "engine/scene/ComponentType.h"
#include "engine/ui/Button.h"
#include "game/interface/cards/EquipItemView.h"
#include "game/rules/tables/LocalizedNumberFormatter.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(WorkshopItemView)

void WorkshopItemView::OnCreated() {
    // The button is optional; a view without one only shows.
    if (auto* button = GetComponent<Button>()) button->Clicked.Add(this, &WorkshopItemView::OnClicked);
}

void WorkshopItemView::SetData(int itemId, int itemCount, DisplayType displayType, std::function<void()> onClicked,
                               bool isBlocked) {
    ItemData shown(itemId);
    card->Refresh(&shown);
    card->SetCountText(LocalizedNumberFormatter::Format(itemCount));
    countRoot->SetActive(true);
    // The cell may have shown a piece of gear before.
    powerRoot->SetActive(false);
    closeRoot->SetActive(displayType == DisplayType::Committed);
    // An open backpack card gets the plus and a blocked one the padlock; Plain gets no sign at
    // all.
    addRoot->SetActive(displayType == DisplayType::Backpack && !isBlocked);
    lockRoot->SetActive(displayType == DisplayType::Backpack && isBlocked);
    clickCallback = std::move(onClicked);
}

void WorkshopItemView::ShowPowerOf(const ItemData& gear) {
    countRoot->SetActive(false);
    powerRoot->SetActive(true);
    powerText->SetText(EquipItemView::PowerOf(gear));
}

// Runs a copy, since SetData may replace clickCallback during the call and would destroy the
// function while it runs.
void WorkshopItemView::OnClicked() {
    // The operation may fill the card anew.
    if (std::function<void()> tell = clickCallback) tell();
}

}

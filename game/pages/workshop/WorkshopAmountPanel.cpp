/*
 * Lets the player choose an amount on a slider from 0 to the most allowed, and hands it to the
 * callback given to Open. Confirming and closing both take the callback out, so one opening is
 * answered at most once.
 */
#include "game/pages/workshop/WorkshopAmountPanel.h"

#include <utility>

#include "engine/core/Numbers.h"
#include "engine/scene/ComponentType.h"
#include "game/pages/workshop/WorkshopItemView.h"
#include "game/rules/tables/LocalizedNumberFormatter.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(WorkshopAmountPanel)

void WorkshopAmountPanel::OnCreated() {
    slider->Changed.Add(this, &WorkshopAmountPanel::ShowAmount);
    confirmButton->Clicked.Add(this, &WorkshopAmountPanel::OnConfirmClicked);
    for (const Ref<Button>& wayOut : {closeButton, ground})
        wayOut->Clicked.Add(this, &WorkshopAmountPanel::OnCloseClicked);
}

// A callback that is still waiting from an earlier opening is replaced without being told.
void WorkshopAmountPanel::Open(int itemId, int most, std::function<void(int amount)> onConfirmed) {
    confirmed = std::move(onConfirmed);
    panel->Open();
    item->SetData(itemId, most, WorkshopItemView::DisplayType::Plain);
    slider->SetWholeNumbers(true);
    slider->SetRange(0, static_cast<float>(most));
    slider->SetValue(static_cast<float>(most));
    // Written directly too, in case the slider already stood at this value and reports no change.
    ShowAmount(slider->Value());
}

void WorkshopAmountPanel::CloseAtOnce() {
    confirmed = nullptr;
    panel->CloseAtOnce();
}

void WorkshopAmountPanel::ShowAmount(float amount) { countText->SetText(LocalizedNumberFormatter::Format(amount)); }

void WorkshopAmountPanel::OnConfirmClicked() {
    // While the panel shrinks away its buttons can still be pressed.
    auto tell = std::exchange(confirmed, nullptr);
    int amount = Numbers::ToInteger(slider->Value());
    panel->Close();
    // Told after Close, so that a callback that opens the panel again does not have it closed
    // behind its back.
    if (tell && amount > 0) tell(amount);
}

void WorkshopAmountPanel::OnCloseClicked() {
    confirmed = nullptr;
    panel->Close();
}

}

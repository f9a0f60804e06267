#include "game/pages/parcels/ChestReplacementPanel.h"

#include "engine/scene/ComponentType.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "game/interface/framework/PageParts.h"
#include "game/interface/framework/PopUpPanel.h"
#include "game/rules/parcels/ChestSlotController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(ChestReplacementPanel)

namespace {

constexpr float SelectedScale = 1.1f, UnselectedAlpha = 0.4f;

}

void ChestReplacementPanel::Init() {
    PageParts parts(*this);
    parts.OnClick("Change", this, &ChestReplacementPanel::OnConfirmClicked);
    parts.OnClick("Close", this, &ChestReplacementPanel::OnCloseClicked);
    for (int i = 0; i < ChestSlotController::MAX_SLOTS; ++i)
        slots[static_cast<std::size_t>(i)]->GetComponent<Button>()->Clicked.Add(this, [this, i] { Select(i); });
}

void ChestReplacementPanel::Open() {
    newParcel->Show(ChestSlotController::ChestWithoutSlot());
    for (int i = 0; i < ChestSlotController::MAX_SLOTS; ++i) slots[static_cast<std::size_t>(i)]->ShowSlot(i);
    Select(ChestSlotController::FindLeastChest());
    GetComponent<PopUpPanel>()->Open();
}

void ChestReplacementPanel::Select(int index) {
    selectedSlot = index;
    for (int i = 0; i < ChestSlotController::MAX_SLOTS; ++i) {
        const ParcelChoice& slot = *slots[static_cast<std::size_t>(i)];
        float scale = i == index ? SelectedScale : 1;
        slot.Object().SetLocalScale({scale, scale, 1});
        slot.GetComponent<CanvasGroup>()->SetAlpha(i == index ? 1 : UnselectedAlpha);
    }
}

void ChestReplacementPanel::OnConfirmClicked() {
    ChestSlotController::PutInPlaceOf(selectedSlot);
    GetComponent<PopUpPanel>()->Close();
    Settled.Raise();
}

void ChestReplacementPanel::OnCloseClicked() {
    GetComponent<PopUpPanel>()->Close();
    Closed.Raise();
}

}

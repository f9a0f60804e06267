#include "game/pages/parcels/ChestReplacementPanel.h"

#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"
#include "engine/ui/Button.h"
#include "game/interface/framework/PageParts.h"
#include "game/interface/framework/PopUpPanel.h"
#include "game/rules/parcels/ChestSlotController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(ChestReplacementPanel)

void ChestReplacementPanel::Init() {
    PageParts parts(*this);
    parts.OnClick("Change", this, &ChestReplacementPanel::OnConfirmClicked);
    parts.OnClick("Close", this, &ChestReplacementPanel::OnGoWithoutClicked);
    for (int i = 0; i < ChestSlotController::MAX_SLOTS; ++i)
        slots[static_cast<std::size_t>(i)]->GetComponent<Button>()->Clicked.Add(this, [this, i] { Select(i); });
}

void ChestReplacementPanel::Open() {
    newParcel->Show(ChestSlotController::ChestWithoutSlot());
    for (int i = 0; i < ChestSlotController::MAX_SLOTS; ++i) slots[static_cast<std::size_t>(i)]->ShowSlot(i);
    GetComponent<PopUpPanel>()->Open();
    Select(ChestSlotController::FindLeastChest());
}

void ChestReplacementPanel::Select(int index) {
    selectedSlot = index;
    for (int i = 0; i < ChestSlotController::MAX_SLOTS; ++i)
        slots[static_cast<std::size_t>(i)]->SetMakingRoom(i == index);
    coming.Stop();
    const ParcelChoice& goal = *slots[static_cast<std::size_t>(index)];
    coming = StartRoutine(BringNewParcelTo(RectTransform::Of(goal.Object())->AnchoredPosition().x));
}

Routine ChestReplacementPanel::BringNewParcelTo(float place) {
    constexpr float Seconds = 0.2f;
    RectTransform& parcel = *RectTransform::Of(newParcel->Object());
    Vector2 start = parcel.AnchoredPosition();
    co_await Motion::PlayUnscaled(Seconds, [&parcel, start, place](float part) {
        parcel.SetAnchoredPosition({Lerp(start.x, place, Motion::EaseOut(part)), start.y});
    });
}

void ChestReplacementPanel::OnConfirmClicked() {
    ChestSlotController::PutInPlaceOf(selectedSlot);
    Settle();
}

void ChestReplacementPanel::OnGoWithoutClicked() {
    ChestSlotController::GoWithoutIt();
    Settle();
}

void ChestReplacementPanel::Settle() {
    GetComponent<PopUpPanel>()->Close();
    Settled.Raise();
}

}

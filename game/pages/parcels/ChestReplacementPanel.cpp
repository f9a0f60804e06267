/*
 * Lets the player choose which slot gives way to a parcel that found no place, and hands the
 * decision to ChestSlotController. Init wires the buttons once; Open fills in the parcels and
 * selects the least one, so selectedSlot is set anew each time before a button can use it. Replace
 * and OnGoWithoutClicked change the slots first and then meet in Settle, which closes the panel
 * and raises Settled.
 */
#include "game/pages/parcels/ChestReplacementPanel.h"

#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"
#include "engine/ui/Button.h"
#include "game/interface/framework/PageParts.h"
#include "game/interface/framework/PopUpPanel.h"
#include "game/interface/framework/UIBtnsConfirmTips.h"
#include "game/rules/parcels/ChestSlotController.h"
#include "game/rules/tables/LanguageTable.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(ChestReplacementPanel)

void ChestReplacementPanel::Init() {
    PageParts parts(*this);
    parts.OnClick("Change", this, &ChestReplacementPanel::OnConfirmClicked);
    parts.OnClick("GoWithout", this, &ChestReplacementPanel::OnGoWithoutClicked);
    // Goes straight to the pop-up and past Settle, so Settled isn't raised and the slots stay as
    // they are.
    parts.OnClick("Close", GetComponent<PopUpPanel>(), &PopUpPanel::Close);
    for (int i = 0; i < ChestSlotController::MAX_SLOTS; ++i)
        slots[static_cast<std::size_t>(i)]->GetComponent<Button>()->Clicked.Add(this, [this, i] { Select(i); });
}

void ChestReplacementPanel::Open() {
    newParcel->Show(ChestSlotController::ChestWithoutSlot());
    hint->SetTextId(ChestSlotController::IsNewOneBetter() ? "label_replace_better" : "label_replace_which");
    for (int i = 0; i < ChestSlotController::MAX_SLOTS; ++i) slots[static_cast<std::size_t>(i)]->ShowSlot(i);
    GetComponent<PopUpPanel>()->Open();
    Select(ChestSlotController::FindLeastChest());
}

// The index goes into slots unchecked, so it must be from 0 to MAX_SLOTS - 1.
void ChestReplacementPanel::Select(int index) {
    selectedSlot = index;
    for (int i = 0; i < ChestSlotController::MAX_SLOTS; ++i)
        slots[static_cast<std::size_t>(i)]->SetMakingRoom(i == index);
    // Without this, two routines would pull the new parcel to different places after a quick
    // change of mind.
    coming.Stop();
    const ParcelChoice& goal = *slots[static_cast<std::size_t>(index)];
    coming = StartRoutine(BringNewParcelTo(RectTransform::Of(goal.Object())->AnchoredPosition().x));
}

// Starts from wherever the parcel stands, even halfway through an earlier move, and keeps its
// height. The x is taken over from the chosen slot, so both must be anchored alike to line up.
Routine ChestReplacementPanel::BringNewParcelTo(float place) {
    constexpr float Seconds = 0.2f;
    RectTransform& parcel = *RectTransform::Of(newParcel->Object());
    Vector2 start = parcel.AnchoredPosition();
    co_await Motion::PlayUnscaled(Seconds, [&parcel, start, place](float part) {
        parcel.SetAnchoredPosition({Lerp(start.x, place, Motion::EaseOut(part)), start.y});
    });
}

// Some press the one that they love best, to keep it.
void ChestReplacementPanel::OnConfirmClicked() {
    // Only giving up a parcel better than the new one needs a second answer. Declining it moves
    // the selection back to the least one.
    if (!ChestSlotController::IsBetterThanNewOne(selectedSlot)) return Replace();
    UIBtnsConfirmTips::Warn({.description = LanguageTable::Get("replace_larger_parcel"),
                             .onConfirm = [this] { Replace(); },
                             .onCancel = [this] { Select(ChestSlotController::FindLeastChest()); },
                             .title = {},
                             .okText = LanguageTable::Get("label_give_up"),
                             .cancelText = {}});
}

void ChestReplacementPanel::Replace() {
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

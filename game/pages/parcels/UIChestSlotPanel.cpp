/*
 * Connects the parcel slots of the lobby with the rules behind them, from the tap to the reveal
 * and from a new parcel to its place. A tap on a ready slot goes straight to ExecuteSlotClick, and
 * the others reach it through the callbacks given to the preview. The slots are redrawn on every
 * change the controller reports and once a second for the clocks. New parcels are looked for when
 * the main tab opens and after a replacement has settled, and then fly into their slot.
 */
#include "game/pages/parcels/UIChestSlotPanel.h"

#include <cmath>

#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"
#include "game/interface/framework/FloatTips.h"
#include "game/interface/framework/InventoryCapacityGuard.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/pages/parcels/ChestRevealPopup.h"
#include "game/pages/parcels/ChestSlotView.h"
#include "game/pages/parcels/UIChestPreviewTips.h"
#include "game/rules/parcels/ChestSlotPanelController.h"
#include "game/rules/shop/RewardedAd.h"
#include "game/rules/tables/LanguageTable.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UIChestSlotPanel)

void UIChestSlotPanel::Init(UIMainMenu& page) {
    MainMenuArea::Init(page);
    // The lambda copies the slot number, since the loop variable has changed or gone by the time
    // of a tap.
    for (int slot = 0; slot < static_cast<int>(slots.size()); ++slot)
        slots[slot]->TapArea().Clicked.Add(this, [this, slot] { OnSlotClicked(slot); });
    ChestSlotController::OnSlotsChanged.Add(this, &UIChestSlotPanel::RefreshAllSlots);
    changePanel->Init();
    changePanel->Settled.Add(this, &UIChestSlotPanel::ShowNewParcel);
}

void UIChestSlotPanel::OnEnabled() {
    // Tick waits a second before its first refresh, so the slots are brought up to date here.
    RefreshAllSlots();
    StartRoutine(Tick());
}

// A flight cut off by leaving would otherwise leave its picture on the page and a slot marked as
// arriving.
void UIChestSlotPanel::OnDisabled() { EndFlight(); }

void UIChestSlotPanel::RefreshAllSlots() {
    for (int slot = 0; slot < static_cast<int>(slots.size()); ++slot) slots[slot]->Refresh(slot);
}

Routine UIChestSlotPanel::Tick() {
    while (true) {
        co_await UnscaledSeconds(1);
        RefreshAllSlots();
    }
}

// ---- opening ----

void UIChestSlotPanel::OnSlotClicked(int slotIndex) {
    if (ChestSlotController::IsReady(slotIndex)) {
        // Space is checked before the click is handled, so a parcel stays closed while there is no
        // room.
        if (InventoryCapacityGuard::CheckWeaponsTabOrPrompt()) ExecuteSlotClick(slotIndex);
        return;
    }
    UIChestPreviewTips::OpenChestPreview(slotIndex, {.timeOpen = [this, slotIndex] { TimeOpen(slotIndex); },
                                                     .adOpen = [this, slotIndex] { AdOpen(slotIndex); },
                                                     .diamondOpen = [this, slotIndex] { DiamondOpen(slotIndex); }});
}

// The state is asked for again, because the preview refreshes only once a second and may lag
// behind. An idle parcel starts its lock only if no other is running. A running one opens free
// below 60 seconds, not at exactly 60, and the space check stands before the completing call so
// that a full inventory leaves the lock as it was.
void UIChestSlotPanel::TimeOpen(int slotIndex) {
    if (!ChestSlotController::IsOpening(slotIndex)) {
        if (!ChestSlotController::HasActiveOpeningSlot(slotIndex)) ExecuteSlotClick(slotIndex);
        return;
    }
    // The last moments are a present.
    if (ChestSlotController::GetRemainingSeconds(slotIndex) < UIChestPreviewTips::TimeOpenOnlyRemainingSeconds &&
        InventoryCapacityGuard::CheckWeaponsTabOrPrompt() && ChestSlotController::CompleteOpeningWithoutCost(slotIndex))
        ExecuteSlotClick(slotIndex);
}

void UIChestSlotPanel::AdOpen(int slotIndex) {
    if (!InventoryCapacityGuard::CheckWeaponsTabOrPrompt()) return;
    RewardedAd::Watch(
        [panel = Ref<UIChestSlotPanel>(this), slotIndex](bool isWatched) {
            // The ad ends later, when the panel may be gone, hence the Ref. It is tested last so
            // that a watched ad completes the parcel in any case; only the click that follows
            // needs the panel.
            if (isWatched && ChestSlotController::CompleteOpeningWithoutCost(slotIndex) && panel)
                panel->ExecuteSlotClick(slotIndex);
        },
        EventAction::AdSettlementChestDouble);
}

void UIChestSlotPanel::DiamondOpen(int slotIndex) {
    // Checked before paying, so no diamonds are spent on a parcel that could not be opened.
    if (!InventoryCapacityGuard::CheckWeaponsTabOrPrompt()) return;
    // The lock may have run out while the preview was open. Being ready is tested first, and then
    // nothing is paid.
    if (ChestSlotController::IsReady(slotIndex) || ChestSlotController::SkipWithDiamonds(slotIndex))
        ExecuteSlotClick(slotIndex);
}

// Used to start a lock as well as to open a parcel; the result tells which of them happened. The
// popup begins only for a parcel that was really opened, and it takes the rewards over by move, so
// they must not be read from the result afterwards.
void UIChestSlotPanel::ExecuteSlotClick(int slotIndex) {
    ChestSlotInteractionResult result = ChestSlotPanelController::HandleSlotClick(slotIndex);
    if (result.ShowVipChestTimeDiscountTip) FloatTips::Show(LanguageTable::Get("ui_privilege_main_chest_time_50"));
    if (result.ShowVipChestDiamondDiscountTip)
        FloatTips::Show(LanguageTable::Get("ui_privilege_main_chest_diamond_50"));
    if (result.ActionType == ChestSlotActionType::OpenReadyChest)
        if (auto* reveal = Menu().Area<ChestRevealPopup>())
            reveal->BeginOpen(slotIndex, result.ChestItemId, std::move(result.Rewards));
}

// ---- a new parcel ----

void UIChestSlotPanel::OnMainTabOpened() {
    // OnMenuShown leads here too, and then another tab may be the selected one.
    if (!Menu().IsMainTabSelected()) return;
    ShowNewParcel();
    // Coming back to the tab repeatedly must not leave several searches waiting for the same
    // parcel.
    findingPlace.Stop();
    if (ChestSlotController::ChestWithoutSlot() > 0) findingPlace = StartRoutine(FindPlaceForParcel());
}

Routine UIChestSlotPanel::FindPlaceForParcel() {
    // An open parcel comes first, and may leave a place.
    co_await NextFrame();
    co_await Until([this] { return Menu().IsFree(); });
    // The slots are looked at only after the wait, so a place that came free meanwhile counts.
    // With none empty, the player is asked unless even the least parcel held is better than the
    // new one, which is then given up without a question.
    if (int slotIndex = ChestSlotController::FindEmptySlot(); slotIndex >= 0) {
        ChestSlotController::PutInPlaceOf(slotIndex);
        ShowNewParcel();
    } else if (!ChestSlotController::IsBetterThanNewOne(ChestSlotController::FindLeastChest())) changePanel->Open();
    else ChestSlotController::GoWithoutIt();
}

void UIChestSlotPanel::ShowNewParcel() {
    int added = ChestSlotController::ConsumeLastAddedChestSlot();
    // Both are consumed even when the first is enough. An added parcel goes before a replaced one,
    // and two negative numbers mean there is nothing to fly.
    int replaced = ChestSlotController::ConsumeLastReplacedChestSlot();
    int slotIndex = added >= 0 ? added : replaced;
    if (slotIndex >= 0) StartRoutine(FlyChestFromMapToSlot(slotIndex));
}

Routine UIChestSlotPanel::FlyChestFromMapToSlot(int slotIndex) {
    constexpr float Seconds = 0.6f, ThrowHeight = 120, StartScale = 0.3f, PopSeconds = 0.25f, PopHeight = 0.3f;
    ChestSlotView& slot = *slots[slotIndex];
    // Marked before the wait, so the slot counts as arriving for as long as the flight is still to
    // come.
    slot.SetArriving(true);
    slot.Refresh(slotIndex);
    // Offers and open parcels come first. They are shown in this frame.
    co_await NextFrame();
    co_await Until([this] { return !Menu().IsCovered(); });

    SceneObject& page = Menu().Object();
    RectTransform& goal = slot.Icon().Transform();
    SceneObject& parcel = SceneObject::Create("FlyChestIcon", &page);
    // Kept in a member so that EndFlight can remove the picture from outside this routine and
    // IsParcelComing can tell that it is under way.
    flyingParcel = &parcel;
    RectTransform& rect = RectTransform::Ensure(parcel);
    rect.SetSize(goal.Size());
    auto& image = parcel.AddComponent<Image>();
    image.SetSprite(slot.Icon().CurrentSprite());
    // The picture lies over the page and must not catch taps meant for what is below it.
    image.SetCatchesHits(false);
    // The picture is a child of the page, so both ends of the flight are needed in the page's own
    // coordinates.
    Vector3 end = page.WorldToLocal(goal.WorldCenter());
    Vector2 from = FlightStart(), way = Vector2{end.x, end.y} - from;
    co_await Motion::Play(Seconds, [&](float part) {
        // A straight way with an arc on top: the arc adds 90 at a quarter, 120 half way and
        // nothing at either end.
        rect.SetAnchoredPosition(from + way * part + Vector2{0, 4 * ThrowHeight * part * (1 - part)});
        parcel.SetLocalScale(StartScale + (1 - StartScale) * part);
    });
    // The arriving mark has to go before the slots are redrawn, and both before the icon pops in
    // the place where the picture landed.
    EndFlight();
    RefreshAllSlots();

    co_await Motion::Play(PopSeconds,
                          [&](float part) { goal.Object().SetLocalScale(1 + PopHeight * std::sin(Pi * part)); });
}

Vector2 UIChestSlotPanel::FlightStart() const {
    const SceneObject& page = Menu().Object();
    const SceneObject* map = page.FindDeep("Map");
    const SceneObject* icon = map ? map->FindChild("MapIcon") : nullptr;
    // Without the map or its icon the flight still takes place, from a default position.
    if (!icon) return {};
    Vector3 middle = page.WorldToLocal(RectTransform::Of(*icon)->WorldCenter());
    return {middle.x, middle.y};
}

// Also runs when nothing is flying, since every OnDisabled calls it. It clears the mark on all
// slots and so does not need to know which one was the goal.
void UIChestSlotPanel::EndFlight() {
    if (flyingParcel) Destroy(flyingParcel.Get());
    for (const Ref<ChestSlotView>& slot : slots) slot->SetArriving(false);
}

}

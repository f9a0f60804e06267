/*
 * Opens the tips for a pressed card, keeps the list behind them in place and closes them again.
 * ShowClickTips records mode, item and slot, fills the panel, lifts the list for items to be put
 * on and places the panel; the buttons then act on that record. HoldList stores where the list was
 * and how it moved, and ReleaseList gives the movement back. CloseTips touches the panel and the
 * record alone, so callers decide what becomes of the list: BringListBack slides it home,
 * ReleaseList leaves it to the finger.
 */
#include <algorithm>

#include "engine/core/Motion.h"
#include "engine/core/Time.h"
#include "engine/input/Input.h"
#include "game/interface/framework/RepeatedChild.h"
#include "game/pages/equipment/UIInventoryMain.h"
#include "game/pages/equipment/details/EquipAttrView.h"
#include "game/pages/equipment/details/ItemDetailsAttrView.h"
#include "game/pages/equipment/details/ItemDetailsInfoWindow.h"
#include "game/rules/tables/LanguageTable.h"

namespace Tolvane {

using namespace Engine;

void UIInventoryMain::InitTips() {
    tips.putOnButton->Clicked.Add(this, &UIInventoryMain::OnPutOnClicked);
    tips.removeButton->Clicked.Add(this, &UIInventoryMain::OnRemoveWeaponFromHudClicked);
    tips.panel->Object().SetActive(false);
}

void UIInventoryMain::OnEquipItemClicked(SceneObject& card, ItemData& item) {
    // Whatever isn't gear gets the weapon mode; CanChangeWhatTipsShow then turns the button off
    // for items without a weapon.
    ShowClickTips(card, item,
                  ItemRowIsRoleWearEquipment(item) ? ClickTipsWeaponBarMode::PutOnEquipmentFromInventory
                                                   : ClickTipsWeaponBarMode::PutOnFromInventory);
    InventoryWeaponSlotClicked.Raise(item);
}

void UIInventoryMain::ShowClickTips(SceneObject& card, ItemData& item, ClickTipsWeaponBarMode mode, int targetSlot) {
    constexpr int FramesToPutOn = 6, FramesToRemove = 2;  // a press that opened the tips doesn't close them
    constexpr float FirstLift = 50;
    bool isPuttingOn = mode == ClickTipsWeaponBarMode::PutOnFromInventory ||
                       mode == ClickTipsWeaponBarMode::PutOnEquipmentFromInventory;
    tips.mode = mode;
    tips.currentItem = &item;
    tips.targetSlot = targetSlot;
    // Opened in frame 100 for putting on, they can't be closed by CloseTipsOnOutsideInput up to
    // frame 106; for taking off, up to 102.
    tips.staysUntilFrame = Time::Frame() + (isPuttingOn ? FramesToPutOn : FramesToRemove);
    tips.panel->Object().SetActive(true);
    ShowItemOnTips(item);
    tips.putOnButton->Object().SetActive(isPuttingOn);
    tips.removeButton->Object().SetActive(!isPuttingOn);
    (isPuttingOn ? tips.putOnButton : tips.removeButton)->SetInteractable(CanChangeWhatTipsShow());
    // Both would go on moving the list under the new tips. The lift below comes before placing,
    // because PlaceTipsAt reads the position of a card that moves with the list.
    tips.rising.Stop();
    tips.returning.Stop();
    if (isPuttingOn) LiftList(FirstLift);
    PlaceTipsAt(card);
}

void UIInventoryMain::ShowItemOnTips(ItemData& item) {
    tips.card->Refresh(&item);
    const ItemTableRow* row = ItemTable::Get(item.ItemId);
    int quality = row ? row->Quality : 1;
    tips.nameText->SetText(row ? LanguageTable::Get(row->TextId) : "");
    tips.qualityText->SetText(LanguageTable::Get(fmt::format("ui_quality_{}", quality)));
    tips.qualityMark->SetIndex(quality - 1);
    if (WeaponOf(item)) {
        ItemDetailsInfoWindow::ShowStatistics(
            item, tips.lines->GetComponentsInChildren<ItemDetailsAttrView>(Include::Inactive));
        return;
    }
    std::vector<TermEntry> terms = item.Terms();
    // With more terms than lines the rest is left out: 7 terms on 5 lines show the first 5.
    RepeatedChild::Show(*tips.lines, std::min(static_cast<int>(terms.size()), tips.lines->ChildCount()));
    for (int i = 0; i < tips.lines->ChildCount(); ++i)
        if (tips.lines->Child(i).IsActiveSelf())
            tips.lines->Child(i).GetComponent<EquipAttrView>()->Refresh(terms[static_cast<std::size_t>(i)]);
}

bool UIInventoryMain::CanChangeWhatTipsShow() const {
    switch (tips.mode) {
        case ClickTipsWeaponBarMode::PutOnFromInventory: return WeaponOf(*tips.currentItem) != nullptr;
        case ClickTipsWeaponBarMode::PutOnEquipmentFromInventory: return true;
        case ClickTipsWeaponBarMode::RemoveFromHudBar:
            return WeaponsController::CanRemoveWeaponFromHudSlot(tips.targetSlot);
        case ClickTipsWeaponBarMode::RemoveEquipmentFromRoleShow:
            return !EquipmentWearSlots::IsSlotEmpty(tips.targetSlot);
        case ClickTipsWeaponBarMode::None: break;
    }
    return false;
}

// ---- where they stand ----

// Over the pressed card, inside the list's room. What is too low rises, and the list with it.
void UIInventoryMain::PlaceTipsAt(const SceneObject& card) {
    constexpr float Margin = 24;
    tips.panel->Object().SetPosition(RectTransform::Of(card)->WorldCenter());
    Vector2 place = tips.panel->AnchoredPosition() + tips.positionOffset;
    tips.panel->SetAnchoredPosition(place);
    const RectTransform& page = *RectTransform::Of(Object());
    Engine::Rect room = Insets::All(Margin).Inside(page.BoundsOf(*scroll->Viewport())),
                 rect = page.BoundsOf(*tips.panel);
    // With room from 24 to 696, a panel from 600 to 760 goes 64 to the left. One whose top is 30
    // too high goes down by 30.
    place.x += std::max(room.x - rect.x, 0.0f) - std::max(rect.Right() - room.Right(), 0.0f);
    place.y -= std::max(rect.Top() - room.Top(), 0.0f);
    tips.panel->SetAnchoredPosition(place);
    // How far the bottom falls short of the margin: a page bottom of -960, a margin of 200 and a
    // panel bottom of -900 give 140 to rise.
    float missing = page.LocalRect().y + tips.bottomMargin - rect.y;
    if (missing > 0) tips.rising = StartRoutine(RaiseListAndTips(missing));
    else tips.listYWhenPlaced = ListY();
}

// ---- the list behind them ----

void UIInventoryMain::SetListY(float y) {
    RectTransform& list = *scroll->Content();
    list.SetAnchoredPosition({list.AnchoredPosition().x, y});
}

// From now on it stays where it is put, beyond its ends too.
void UIInventoryMain::HoldList() {
    // A second call must not store anything: the list may be lifted already and its movement is
    // Unrestricted, so the place and movement to return to would be lost.
    if (tips.listYBefore) return;
    tips.listYBefore = ListY();
    tips.usualMovement = scroll->MovementType();
    scroll->SetMovementType(ScrollView::Movement::Unrestricted);
    scroll->StopMovement();
}

void UIInventoryMain::ReleaseList() {
    if (!tips.listYBefore) return;
    tips.listYBefore.reset();
    scroll->SetMovementType(tips.usualMovement);
}

void UIInventoryMain::LiftList(float way) {
    HoldList();
    // Counts what it has risen already, so going from card to card doesn't lift it further and
    // further. Held at 100 and now at 130, a lift of 50 adds 20 and ends at 150; at 160 it adds
    // nothing.
    float done = std::max(ListY() - *tips.listYBefore, 0.0f);
    SetListY(ListY() + std::max(way - done, 0.0f));
}

Routine UIInventoryMain::RaiseListAndTips(float way) {
    HoldList();
    Vector2 place = tips.panel->AnchoredPosition();
    auto rise = [this, way, place, start = ListY()](float part) {
        float risen = way * Motion::EaseOut(part);
        SetListY(start + risen);
        tips.panel->SetAnchoredPosition(place + Vector2{0, risen});
    };
    co_await Motion::PlayUnscaled(0.22f, rise);
    // The reference for CloseTipsOnOutsideInput, which waits until the rise is over; otherwise the
    // rise itself would look like a finger on the list.
    tips.listYWhenPlaced = ListY();
}

void UIInventoryMain::BringListBack() {
    tips.rising.Stop();
    tips.returning.Stop();
    tips.returning = StartRoutine(ReturnList());
}

Routine UIInventoryMain::ReturnList() {
    float from = ListY(), to = tips.listYBefore.value_or(0);
    auto move = [this, from, to, last = from](float part) mutable {
        if (ListY() != last) {  // a finger has it
            ReleaseList();
            return tips.returning.Stop();
        }
        SetListY(Lerp(from, to, Motion::EaseOut(part)));
        // Read back rather than taken from the sum above, so that a value the list holds slightly
        // differently isn't mistaken for a finger.
        last = ListY();
    };
    co_await Motion::PlayUnscaled(0.24f, move);
    ReleaseList();
}

void UIInventoryMain::ResetScrollForTips() {
    tips.rising.Stop();
    tips.returning.Stop();
    // Forgets the held place, so that a later ReturnList ends at 0 too and not where the list was
    // before.
    ReleaseList();
    scroll->StopMovement();
    SetListY(0);
}

// ---- closing ----

void UIInventoryMain::CloseTipsOnOutsideInput() {
    if (tips.mode == ClickTipsWeaponBarMode::None || Time::Frame() <= tips.staysUntilFrame || tips.rising) return;
    constexpr float SlipOfTheFinger = 5;
    // A drag of more than 5 closes the tips and leaves the list where it is. A press beside them
    // goes through HideClickTips, which lets the list slide back.
    if (std::abs(ListY() - tips.listYWhenPlaced) > SlipOfTheFinger && !IsPuttingOn()) {
        CloseTips();
        ReleaseList();  // it belongs to the finger now
    } else if (Input::WasPrimaryPressed() && !IsOnTipsOrCard(Input::PrimaryPosition())) {
        HideClickTips(false);
    }
}

// A press on another card opens the tips for that one.
bool UIInventoryMain::IsOnTipsOrCard(Vector2 screenPoint) const {
    auto isHit = [&](const Component& part) {
        return part.Object().IsActive() &&
               RectTransform::Of(part.Object())->ContainsScreenPoint(screenPoint, Canvas()->CurrentCamera());
    };
    return isHit(*tips.panel) || std::ranges::any_of(GetComponentsInChildren<EquipItemView>(),
                                                     [&](const EquipItemView* card) { return isHit(*card); });
}

void UIInventoryMain::HideClickTips(bool force) {
    // Unforced, this leaves a card in flight or a choice in progress alone; forced callers, such
    // as a drag between slots, break it off.
    if (!force && IsPuttingOn()) return;
    ResetPutOn();
    CloseTips();
    BringListBack();
}

void UIInventoryMain::CloseTips() {
    tips.mode = ClickTipsWeaponBarMode::None;
    tips.currentItem = nullptr;
    tips.targetSlot = -1;
    tips.panel->Object().SetActive(false);
}

}

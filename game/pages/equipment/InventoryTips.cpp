/*
 * Opens a panel over a pressed card, fills it with what the piece can do and offers one button, to
 * put it on or to take it off. ShowClickTips sets the mode, the piece and the slot together, and
 * the later steps read them until CloseTips clears them. The list behind can be held and lifted
 * for the panel. Lifting and returning both write its position, so the one is stopped before the
 * other starts.
 */
#include "game/pages/equipment/InventoryTips.h"

#include <algorithm>

#include "engine/core/Motion.h"
#include "engine/core/Time.h"
#include "engine/input/Input.h"
#include "engine/ui/EventSystem.h"
#include "game/interface/bubbles/TutorialDialogBoxBehaviour.h"
#include "game/interface/framework/RepeatedChild.h"
#include "game/interface/framework/UIController.h"
#include "game/pages/equipment/UIInventoryMain.h"
#include "game/pages/equipment/UIPowerChangeTips.h"
#include "game/pages/equipment/details/EquipAttrView.h"
#include "game/pages/equipment/details/ItemDetailsAttrView.h"
#include "game/pages/equipment/details/ItemDetailsInfoWindow.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/world/weapons/WeaponsController.h"

namespace Tolvane {

using namespace Engine;

void InventoryTips::Init(UIInventoryMain& owner) {
    SetPage(owner);
    putOnButton->Clicked.Add(&owner, [this] { PutOn().OnPutOnClicked(); });
    removeButton->Clicked.Add(&owner, [this] { OnRemoveClicked(); });
    panel->Object().SetActive(false);
}

void InventoryTips::OnEquipItemClicked(SceneObject& pressedCard, ItemData& item) {
    ShowClickTips(pressedCard, item,
                  PuttingOn::ItemRowIsRoleWearEquipment(item) ? ClickTipsWeaponBarMode::PutOnEquipmentFromInventory
                                                              : ClickTipsWeaponBarMode::PutOnFromInventory);
    UIInventoryMain::InventoryWeaponSlotClicked.Raise(item);
}

void InventoryTips::ShowClickTips(SceneObject& pressedCard, ItemData& item, ClickTipsWeaponBarMode newMode, int slot) {
    constexpr int FramesToPutOn = 6, FramesToRemove = 2;  // a press that opened the tips doesn't close them
    bool isPuttingOn = newMode == ClickTipsWeaponBarMode::PutOnFromInventory ||
                       newMode == ClickTipsWeaponBarMode::PutOnEquipmentFromInventory;
    mode = newMode;
    currentItem = &item;
    targetSlot = slot;
    // Opened for putting on in frame 100, the panel ignores outside input through frame 106 and
    // heeds it from 107; for taking off these are 102 and 103.
    staysUntilFrame = Time::Frame() + (isPuttingOn ? FramesToPutOn : FramesToRemove);
    UIController::HidePage<UIPowerChangeTips>();  // it would lie over the name
    panel->Object().SetActive(true);
    ShowItemOnTips(item);
    powerChange->SetActive(false);
    swapNote->SetActive(false);
    if (isPuttingOn) ShowWhatPuttingOnDoes(item);
    putOnButton->Object().SetActive(isPuttingOn);
    removeButton->Object().SetActive(!isPuttingOn);
    (isPuttingOn ? putOnButton : removeButton)->SetInteractable(CanChangeWhatTipsShow());
    // A lift begun for the previous card would go on moving the panel from its old place, and a
    // return would pull the list from under the new one.
    rising.Stop();
    returning.Stop();
    if (isPuttingOn) HoldList();
    PlaceTipsAt(pressedCard);
}

// A piece without a table row is shown with quality 1 and no name. Weapons list their statistics
// and return early; other pieces list their terms.
void InventoryTips::ShowItemOnTips(ItemData& item) {
    card->Refresh(&item);
    const ItemTableRow* row = ItemTable::Get(item.ItemId);
    int quality = row ? row->Quality : 1;
    nameText->SetText(row ? LanguageTable::Get(row->TextId) : "");
    qualityText->SetText(LanguageTable::Get(fmt::format("ui_quality_{}", quality)));
    qualityMark->SetIndex(quality - 1);
    if (PuttingOn::WeaponOf(item)) {
        ItemDetailsInfoWindow::ShowStatistics(item,
                                              lines->GetComponentsInChildren<ItemDetailsAttrView>(Include::Inactive));
        return;
    }
    std::vector<TermEntry> terms = item.Terms();
    // Fine gear has more of them than there is room for; what is special comes first.
    std::ranges::stable_partition(terms, [](const TermEntry& term) { return term.Kind == TermEntryKind::Buff; });
    // With 7 terms and 5 children 5 are asked for, with 3 terms 3. The index into the terms below
    // stays in range as long as the active children are the first ones.
    RepeatedChild::Show(*lines, std::min(static_cast<int>(terms.size()), lines->ChildCount()));
    for (int i = 0; i < lines->ChildCount(); ++i)
        if (lines->Child(i).IsActiveSelf())
            lines->Child(i).GetComponent<EquipAttrView>()->Refresh(terms[static_cast<std::size_t>(i)]);
}

// A gain of 120 reads "+120", a loss of 35 "-35", and no change "+0" in the colour of a gain.
// Without a decided slot there is no value, and the line stays hidden. The note about a swap is
// for weapons alone.
void InventoryTips::ShowWhatPuttingOnDoes(const ItemData& item) {
    static const Color more = Color::Hex("#1F9A45"), less = Color::Hex("#D9203A");
    std::optional<std::int64_t> change = PuttingOn::PowerChangeBy(item);
    powerChange->SetActive(change.has_value());
    powerChangeText->SetText(change ? fmt::format("{:+}", *change) : "");
    powerChangeText->SetColor(change.value_or(0) < 0 ? less : more);
    swapNote->SetActive(PuttingOn::WeaponOf(item) && PuttingOn::WhatGivesWayTo(item));
}

void InventoryTips::OnRemoveClicked() {
    bool isTakenOff = mode == ClickTipsWeaponBarMode::RemoveFromHudBar ? Slots().TryRemoveWeaponFromHudSlot(targetSlot)
                      : mode == ClickTipsWeaponBarMode::RemoveEquipmentFromRoleShow
                          ? Slots().TryRemoveRoleEquipmentFromSlot(targetSlot)
                          : false;
    if (isTakenOff) HideClickTips(false);
}

// Needs mode, piece and slot to be set already, as ShowClickTips does. Pieces that are neither
// gear to wear nor weapons also come as PutOnFromInventory, and for them the button is dead.
bool InventoryTips::CanChangeWhatTipsShow() const {
    switch (mode) {
        case ClickTipsWeaponBarMode::PutOnFromInventory: return PuttingOn::WeaponOf(*currentItem) != nullptr;
        case ClickTipsWeaponBarMode::PutOnEquipmentFromInventory: return true;
        case ClickTipsWeaponBarMode::RemoveFromHudBar: return WeaponsController::CanRemoveWeaponFromHudSlot(targetSlot);
        case ClickTipsWeaponBarMode::RemoveEquipmentFromRoleShow: return !EquipmentWearSlots::IsSlotEmpty(targetSlot);
        case ClickTipsWeaponBarMode::None: break;
    }
    return false;
}

// ---- where they stand ----

// Over the pressed card, inside the list's room. What is too low rises, and the list with it.
void InventoryTips::PlaceTipsAt(const SceneObject& pressedCard) {
    constexpr float Margin = 24;
    panel->Object().SetPosition(RectTransform::Of(pressedCard)->WorldCenter());
    Vector2 place = panel->AnchoredPosition() + positionOffset;
    panel->SetAnchoredPosition(place);
    const RectTransform& whole = *RectTransform::Of(Page().Object());
    Rect room = Insets::All(Margin).Inside(whole.BoundsOf(*List().Viewport())), rect = whole.BoundsOf(*panel);
    // Pushed right by what sticks out on the left, and left by what sticks out on the right: with
    // its right edge at 800 and room up to 696 it moves 104 to the left.
    place.x += std::max(room.x - rect.x, 0.0f) - std::max(rect.Right() - room.Right(), 0.0f);
    place.y -= std::max(rect.Top() - room.Top(), 0.0f);
    panel->SetAnchoredPosition(place);
    // With the page's lower edge at -800, a margin of 40 and the panel's lower edge at -900, 140
    // is missing, and list and panel rise by that.
    float missing = whole.LocalRect().y + bottomMargin - rect.y;
    if (missing > 0) rising = Page().StartRoutine(RaiseListAndTips(missing));
    else listYWhenPlaced = ListY();
}

// ---- the list behind them ----

void InventoryTips::SetListY(float y) {
    RectTransform& list = *List().Content();
    list.SetAnchoredPosition({list.AnchoredPosition().x, y});
}

// From now on it stays where it is put, beyond its ends too.
void InventoryTips::HoldList() {
    // When a second card is pressed while the list is held, the first place must be kept:
    // otherwise the lifted place would be remembered, and Unrestricted as the usual movement.
    if (listYBefore) return;
    listYBefore = ListY();
    usualMovement = List().MovementType();
    List().SetMovementType(ScrollView::Movement::Unrestricted);
    List().StopMovement();
}

void InventoryTips::ReleaseList() {
    if (!listYBefore) return;
    listYBefore.reset();
    List().SetMovementType(usualMovement);
}

Routine InventoryTips::RaiseListAndTips(float way) {
    HoldList();
    Vector2 place = panel->AnchoredPosition();
    // Both move by the same distance, so the panel keeps its place beside the card. The list is
    // held first, or its usual limits could pull it back.
    auto rise = [this, way, place, start = ListY()](float part) {
        float risen = way * Motion::EaseOut(part);
        SetListY(start + risen);
        panel->SetAnchoredPosition(place + Vector2{0, risen});
    };
    co_await Motion::PlayUnscaled(0.22f, rise);
    listYWhenPlaced = ListY();
}

void InventoryTips::BringListBack() {
    rising.Stop();
    returning.Stop();
    returning = Page().StartRoutine(ReturnList());
}

Routine InventoryTips::ReturnList() {
    float from = ListY(), to = listYBefore.value_or(0);
    auto move = [this, from, to, last = from](float part) mutable {
        // Each step expects the list where the last one put it; another place means that something
        // else moves it, and the return gives up. The list is released before the stop, since a
        // stopped routine doesn't reach its own end.
        if (ListY() != last) {  // a finger has it
            ReleaseList();
            return returning.Stop();
        }
        SetListY(Lerp(from, to, Motion::EaseOut(part)));
        last = ListY();
    };
    co_await Motion::PlayUnscaled(0.24f, move);
    ReleaseList();
}

void InventoryTips::ResetScrollForTips() {
    rising.Stop();
    returning.Stop();
    // Forgets the remembered place as well, so that a later BringListBack goes to the start.
    ReleaseList();
    List().StopMovement();
    SetListY(0);
}

// ---- closing ----

void InventoryTips::CloseTipsOnOutsideInput() {
    // While the list is rising, its movement is the tips' own and must not close them;
    // listYWhenPlaced is measured when the rise is over.
    if (mode == ClickTipsWeaponBarMode::None || Time::Frame() <= staysUntilFrame || rising) return;
    constexpr float SlipOfTheFinger = 5;
    // Placed at 200, the tips survive 204 and close at 206. HideClickTips would start a return
    // against the finger, so CloseTips is used here.
    if (std::abs(ListY() - listYWhenPlaced) > SlipOfTheFinger && !PutOn().IsPuttingOn()) {
        CloseTips();
        ReleaseList();  // it belongs to the finger now
    } else if (Input::WasPrimaryPressed() && !IsOnTipsOrCard(Input::PrimaryPosition())) {
        HideClickTips(false);
    }
}

// A press on another card opens the tips for that one, and one on the words of a guide means a button on them.
bool InventoryTips::IsOnTipsOrCard(Vector2 screenPoint) const {
    const SceneObject* pressed = EventSystem::PressedAt(screenPoint);
    if (pressed && pressed->GetComponent<TutorialDialogBoxBehaviour>()) return true;
    auto isHit = [&](const Component& part) {
        return part.Object().IsActive() &&
               RectTransform::Of(part.Object())->ContainsScreenPoint(screenPoint, Page().Canvas()->CurrentCamera());
    };
    return isHit(*panel) || std::ranges::any_of(Page().GetComponentsInChildren<EquipItemView>(),
                                                [&](const EquipItemView* shown) { return isHit(*shown); });
}

void InventoryTips::HideClickTips(bool force) {
    if (!force && PutOn().IsPuttingOn()) return;
    PutOn().ResetPutOn();
    CloseTips();
    BringListBack();
}

// Touches neither the list nor a card in flight: PuttingOn keeps its own reference to the piece.
void InventoryTips::CloseTips() {
    mode = ClickTipsWeaponBarMode::None;
    currentItem = nullptr;
    targetSlot = -1;
    panel->Object().SetActive(false);
}

}

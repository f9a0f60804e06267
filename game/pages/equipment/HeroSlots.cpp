/*
 * Shows what sits in the weapon slots and the gear slots, and turns presses and drags on them into
 * changes of equipment. Init finds the cards and hooks up the drags, so it has to run before
 * Apply, OfWeapon or OfGear, which index those cards. What is equipped is kept by
 * WeaponsController and EquipmentWearSlots: a change is written there, and RefreshDisplay on the
 * flow follows it. A drag ends as a tap, a removal or, on the weapon bar alone, a swap.
 */
#include "game/pages/equipment/HeroSlots.h"

#include "engine/input/Input.h"
#include "game/interface/framework/RedDotManager.h"
#include "game/interface/framework/UIRedDot.h"
#include "game/pages/equipment/UIInventoryMain.h"
#include "game/pages/equipment/UIPowerChangeTips.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/rules/weapons/FightValueHelper.h"
#include "game/services/AudioController.h"
#include "game/world/weapons/WeaponsController.h"

namespace Tolvane {

using namespace Engine;

namespace {

// Gives -1 for text that cannot be read as a number, so callers only test for a negative slot.
int SlotOf(const std::string& identifier) {
    int slot = -1;
    return Engine::ParseText(identifier, slot) ? slot : -1;
}

bool IsDroppedOnItself(const SceneObject& dragged) {
    const Canvas* canvas = Canvas::Of(dragged);
    return RectTransform::Of(dragged)->ContainsScreenPoint(Input::PrimaryPosition(), canvas->CurrentCamera());
}

// The finger slipped: a card let go above its own place was tapped.
void Tap(EquipItemView& card) {
    AudioController::PlayButtonSound();
    card.Click();
}

}

// Meant to run once: the views are appended, so a second run would put four more behind the first
// four. The page is set first because the handlers reach the tips and the flow through it.
void HeroSlots::Init(UIInventoryMain& owner) {
    SetPage(owner);
    weaponDragManager->DragCompletedWithIdentifiers.Add(
        &owner, [this](SceneObject* dragged, SceneObject*, DragResult from, DragResult to) {
            OnWeaponSlotDragCompleted(*dragged, from, to);
        });
    roleEquipDragManager->DragCompletedWithIdentifiers.Add(
        &owner, [this](SceneObject* dragged, SceneObject*, DragResult from, DragResult to) {
            OnRoleEquipSlotDragCompleted(*dragged, from, to);
        });
    for (const Ref<Button>& place : emptyGearPlaces) place->Clicked.Add(&owner, [this] { OnEmptyGearPlaceClicked(); });
    for (int slot = 0; slot < SlotCount; ++slot) {
        // The card of an empty slot is switched off, so the search has to include inactive
        // objects.
        auto cardIn = [slot](const auto& rects) {
            return rects[static_cast<std::size_t>(slot)]->template GetComponentInChildren<EquipItemView>(
                Include::Inactive);
        };
        roleShowEquipViews.emplace_back(cardIn(roleShowEquipRects));
        EquipItemView* weapon = weaponBarViews.emplace_back(cardIn(weaponBarRects)).Get();
        weapon->GetComponentInChildren<UIRedDot>(Include::Inactive)
            ->InitRedDotPath(RedDotPath::WithNumber(RedDotPath::EquipSlot, slot));
    }
}

// Expects 0 to 3 and checks nothing. A -1 would turn into a huge index here, which is why the drag
// handlers leave on a negative slot first.
HeroSlots::Slot HeroSlots::OfWeapon(int hudSlot) const {
    auto index = static_cast<std::size_t>(hudSlot);
    return {*weaponBarRects[index], *weaponBarViews[index]};
}

HeroSlots::Slot HeroSlots::OfGear(int roleSlot) const {
    auto index = static_cast<std::size_t>(roleSlot);
    return {*roleShowEquipRects[index], *roleShowEquipViews[index]};
}

// ---- what the hero has on him ----

void HeroSlots::Apply() {
    ApplyWeaponBarSlots();
    ApplyRoleShowEquipSlots();
    RefreshRoleShowPlayerPowerText();
}

void HeroSlots::ApplyWeaponBarSlots() {
    for (int slot = 0; slot < SlotCount; ++slot) {
        EquipItemView& view = *weaponBarViews[static_cast<std::size_t>(slot)];
        const WeaponData* weapon = WeaponsController::GetWeaponDataAtHudSlot(slot);
        bool isShown = WeaponsController::IsHudSlotWeaponVisibleInInventoryWeaponBar(slot);
        // Three cases: a shown weapon with an inventory item gets a card that can be pressed; one
        // without an item is drawn from the weapon itself at its display level, with no press
        // handler passed; a slot that is not shown is cleared.
        if (ItemData* item = WeaponsController::TryResolveInventoryItemForWeaponBarDisplay(weapon); isShown && item)
            view.Refresh(item,
                         [=, this](SceneObject& card, ItemData& pressed) { OnWeaponCardClicked(slot, card, pressed); });
        else if (isShown) view.RefreshForTipsFromWeapon(weapon, weapon->DisplayLevel());
        else view.Clear();
        view.Object().SetActive(isShown);
    }
}

void HeroSlots::ApplyRoleShowEquipSlots() {
    for (int slot = 0; slot < SlotCount; ++slot) {
        EquipItemView& view = *roleShowEquipViews[static_cast<std::size_t>(slot)];
        ItemData* item = EquipmentWearSlots::TryGetEquippedItem(slot);
        view.Refresh(
            item, [=, this](SceneObject& card, ItemData& pressed) { OnRoleEquipSlotCardClicked(slot, card, pressed); });
        // An empty slot has handed null to Refresh by now and is then hidden.
        view.Object().SetActive(item != nullptr);
    }
}

std::int64_t HeroSlots::GetCurrentRoleShowPlayerPower() { return FightValueHelper::CalcCurrentPlayerFightPowerLong(); }

// Works out the present power itself, so the caller measures before the change and calls this
// after it.
void HeroSlots::ShowPowerChangeTipsIfNeeded(std::int64_t previousPower) {
    UIPowerChangeTips::Show(previousPower, GetCurrentRoleShowPlayerPower());
}

void HeroSlots::RefreshRoleShowPlayerPowerText() {
    // Written out, as in the lobby: he compares the two.
    roleShowPowerText->SetText(
        LanguageTable::Format("ui_Equip_TOTAL_POWER", std::to_string(GetCurrentRoleShowPlayerPower())));
}

// ---- presses ----

void HeroSlots::OnWeaponCardClicked(int hudSlot, SceneObject& card, ItemData& item) {
    // While a slot is being chosen for a new piece, a press names the weapon to replace and must
    // not open the tips.
    if (PutOn().IsSelectingSlot()) return PutOn().OnPutOnReplaceSlotClicked(hudSlot);
    Tips().ShowClickTips(card, item, ClickTipsWeaponBarMode::RemoveFromHudBar, hudSlot);
    UIInventoryMain::InventoryWeaponSlotClicked.Raise(item);
}

void HeroSlots::OnRoleEquipSlotCardClicked(int roleSlot, SceneObject& card, ItemData& item) {
    Tips().ShowClickTips(card, item, ClickTipsWeaponBarMode::RemoveEquipmentFromRoleShow, roleSlot);
}

void HeroSlots::OnEmptyGearPlaceClicked() {
    if (!PutOn().IsPuttingOn()) Page().SetActiveTab(InventoryTab::Equipment);
}

// ---- taking off ----

bool HeroSlots::TryRemoveWeaponFromHudSlot(int hudSlot) {
    // Nothing has been touched yet when this refuses, so a false result means the bar is as it
    // was.
    if (!WeaponsController::CanRemoveWeaponFromHudSlot(hudSlot)) return false;
    std::int64_t previousPower = GetCurrentRoleShowPlayerPower();
    // Read before the slot is emptied, as the slot no longer knows its weapon afterwards.
    int weaponIndex = WeaponsController::GetWeaponIndexForHudSlot(hudSlot);
    WeaponsController::SetHudSlotWeaponIndex(hudSlot, -1);
    // The weapon taken off was the one in play, so another has to be selected. This comes after
    // the slot is emptied, so that the choice is made from what is left on the bar.
    if (weaponIndex == WeaponsController::GetCurrentGameplayWeaponIndex())
        WeaponsController::SelectWeaponFromHudSlot(WeaponsController::GetSelectedOrSmallestSelectableHudSlotIndex());
    ShowPowerChangeTipsIfNeeded(previousPower);
    Flow().RefreshDisplay();
    WeaponsController::HudSlotsChanged.Raise();
    return true;
}

// Goes the way of the weapon removal, but raises no HudSlotsChanged since the weapon bar stays as
// it is.
bool HeroSlots::TryRemoveRoleEquipmentFromSlot(int roleSlot) {
    if (EquipmentWearSlots::IsSlotEmpty(roleSlot)) return false;
    std::int64_t previousPower = GetCurrentRoleShowPlayerPower();
    EquipmentWearSlots::Unequip(roleSlot);
    ShowPowerChangeTipsIfNeeded(previousPower);
    Flow().RefreshDisplay();
    return true;
}

// ---- dragging ----

void HeroSlots::OnWeaponSlotDragCompleted(SceneObject& dragged, DragResult fromSlot, DragResult toSlot) {
    int from = SlotOf(fromSlot), to = SlotOf(toSlot);
    if (PutOn().IsPuttingOn() || from < 0) return;
    // Checked before the tips are hidden and before the target slot counts: a tap goes on to the
    // card's own click, and nothing is moved or taken off.
    if (IsDroppedOnItself(dragged)) return Tap(OfWeapon(from).card);
    Tips().HideClickTips(true);
    // Let go outside the slots, the weapon comes off. There is no sound when it has to stay.
    if (to < 0) {
        if (TryRemoveWeaponFromHudSlot(from)) AudioController::PlayButtonSound();
        return;
    }
    // Kept aside because the next write overwrites it. With weapon 5 in slot 0 and weapon 7 in
    // slot 2, a drag from 0 to 2 first puts 7 into slot 0, then 5 into slot 2. An empty target
    // gives a negative index, which leaves the first slot empty, so the swap becomes a move.
    int weaponIndex = WeaponsController::GetWeaponIndexForHudSlot(from);
    if (weaponIndex < 0) return;
    WeaponsController::SetHudSlotWeaponIndex(from, WeaponsController::GetWeaponIndexForHudSlot(to));
    WeaponsController::SetHudSlotWeaponIndex(to, weaponIndex);
    AudioController::PlayButtonSound();
    Flow().RefreshDisplay();
    WeaponsController::HudSlotsChanged.Raise();
}

void HeroSlots::OnRoleEquipSlotDragCompleted(SceneObject& dragged, DragResult fromSlot, DragResult toSlot) {
    int from = SlotOf(fromSlot);
    if (PutOn().IsPuttingOn() || from < 0) return;
    if (IsDroppedOnItself(dragged)) return Tap(OfGear(from).card);
    Tips().HideClickTips(true);
    // Gear is not swapped: dropped on another gear slot it stays where it was, and only the tips
    // have closed.
    if (SlotOf(toSlot) < 0 && TryRemoveRoleEquipmentFromSlot(from)) AudioController::PlayButtonSound();
}

}

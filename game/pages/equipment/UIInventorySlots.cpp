/*
 * Draws what the hero wears and carries, and takes it off or moves it. InitSlots pairs each slot
 * with its card and hooks up both drag managers; the two Apply methods then fill those cards from
 * the current state. Presses lead to the tips, or to the choice of a slot in progress, while
 * removal comes from the tips' button or from a drag. Each removal reads the hero's power first,
 * changes the slot, shows the difference and refreshes the display through the flow.
 */
#include "engine/input/Input.h"
#include "game/interface/framework/RedDotManager.h"
#include "game/interface/framework/UIRedDot.h"
#include "game/pages/equipment/UIInventoryMain.h"
#include "game/pages/equipment/UIPowerChangeTips.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/rules/weapons/FightValueHelper.h"
#include "game/services/AudioController.h"

namespace Tolvane {

using namespace Engine;

namespace {

int SlotOf(const std::string& identifier) {
    int slot = -1;
    return Engine::ParseText(identifier, slot) ? slot : -1;
}

// The finger slipped: a card let go above its own place stays there.
bool IsDroppedOnItself(const SceneObject& dragged) {
    const Canvas* canvas = Canvas::Of(dragged);
    return RectTransform::Of(dragged)->ContainsScreenPoint(Input::PrimaryPosition(), canvas->CurrentCamera());
}

}

void UIInventoryMain::InitSlots() {
    slots.weaponDragManager->DragCompletedWithIdentifiers.Add(this, &UIInventoryMain::OnWeaponSlotDragCompleted);
    slots.roleEquipDragManager->DragCompletedWithIdentifiers.Add(this, &UIInventoryMain::OnRoleEquipSlotDragCompleted);
    for (int slot = 0; slot < SlotCount; ++slot) {
        // Searches inactive objects too, because the card of an empty slot is switched off and
        // would be missed.
        auto cardIn = [slot](const auto& rects) {
            return rects[static_cast<std::size_t>(slot)]->template GetComponentInChildren<EquipItemView>(
                Include::Inactive);
        };
        // Appended in slot order, so the index in either list is the slot number. InitSlots must
        // run only once, since another run would append a second set.
        slots.roleShowEquipViews.emplace_back(cardIn(slots.roleShowEquipRects));
        EquipItemView* weapon = slots.weaponBarViews.emplace_back(cardIn(slots.weaponBarRects)).Get();
        weapon->GetComponentInChildren<UIRedDot>(Include::Inactive)
            ->InitRedDotPath(RedDotPath::WithNumber(RedDotPath::EquipSlot, slot));
    }
}

// ---- what the hero has on him ----

void UIInventoryMain::ApplyWeaponBarSlots() {
    for (int slot = 0; slot < SlotCount; ++slot) {
        EquipItemView& view = *slots.weaponBarViews[static_cast<std::size_t>(slot)];
        const WeaponData* weapon = WeaponsController::GetWeaponDataAtHudSlot(slot);
        bool isShown = WeaponsController::IsHudSlotWeaponVisibleInInventoryWeaponBar(slot);
        // A shown weapon with an inventory item gets a card that can be pressed. Without such an
        // item the card is drawn from the weapon itself and no press handler is passed, and a
        // hidden slot is cleared.
        if (ItemData* item = WeaponsController::TryResolveInventoryItemForWeaponBarDisplay(weapon); isShown && item)
            view.Refresh(item,
                         [=, this](SceneObject& card, ItemData& pressed) { OnWeaponCardClicked(slot, card, pressed); });
        else if (isShown) view.RefreshForTipsFromWeapon(weapon, weapon->DisplayLevel());
        else view.Clear();
        view.Object().SetActive(isShown);
    }
}

void UIInventoryMain::ApplyRoleShowEquipSlots() {
    for (int slot = 0; slot < SlotCount; ++slot) {
        EquipItemView& view = *slots.roleShowEquipViews[static_cast<std::size_t>(slot)];
        ItemData* item = EquipmentWearSlots::TryGetEquippedItem(slot);
        view.Refresh(
            item, [=, this](SceneObject& card, ItemData& pressed) { OnRoleEquipSlotCardClicked(slot, card, pressed); });
        view.Object().SetActive(item != nullptr);
    }
}

std::int64_t UIInventoryMain::GetCurrentRoleShowPlayerPower() {
    return FightValueHelper::CalcCurrentPlayerFightPowerLong();
}

void UIInventoryMain::ShowPowerChangeTipsIfNeeded(std::int64_t previousPower) {
    UIPowerChangeTips::Show(previousPower, GetCurrentRoleShowPlayerPower());
}

void UIInventoryMain::RefreshRoleShowPlayerPowerText() {
    // Written out, as in the lobby: he compares the two.
    slots.roleShowPowerText->SetText(
        LanguageTable::Format("ui_Equip_TOTAL_POWER", std::to_string(GetCurrentRoleShowPlayerPower())));
}

// ---- presses ----

void UIInventoryMain::OnWeaponCardClicked(int hudSlot, SceneObject& card, ItemData& item) {
    // While a slot is being chosen, a press on the weapon itself counts as the choice, just like
    // the button over it. No tips open and guides aren't told.
    if (putOn.isSelectingSlot) return OnPutOnReplaceSlotClicked(hudSlot);
    ShowClickTips(card, item, ClickTipsWeaponBarMode::RemoveFromHudBar, hudSlot);
    InventoryWeaponSlotClicked.Raise(item);
}

void UIInventoryMain::OnRoleEquipSlotCardClicked(int roleSlot, SceneObject& card, ItemData& item) {
    ShowClickTips(card, item, ClickTipsWeaponBarMode::RemoveEquipmentFromRoleShow, roleSlot);
}

void UIInventoryMain::OnRemoveWeaponFromHudClicked() {
    // The mode tells whether targetSlot counts along the weapon bar or the gear. If the removal is
    // refused, the tips stay open.
    bool isTakenOff = tips.mode == ClickTipsWeaponBarMode::RemoveFromHudBar
                          ? TryRemoveWeaponFromHudSlot(tips.targetSlot)
                      : tips.mode == ClickTipsWeaponBarMode::RemoveEquipmentFromRoleShow
                          ? TryRemoveRoleEquipmentFromSlot(tips.targetSlot)
                          : false;
    if (isTakenOff) HideClickTips(false);
}

// ---- taking off ----

bool UIInventoryMain::TryRemoveWeaponFromHudSlot(int hudSlot) {
    if (!WeaponsController::CanRemoveWeaponFromHudSlot(hudSlot)) return false;
    // Has to be read before the slot changes, or the tips would compare the new power with itself.
    std::int64_t previousPower = GetCurrentRoleShowPlayerPower();
    // Read before the slot is emptied with -1, as afterwards it no longer tells which weapon was
    // there.
    int weaponIndex = WeaponsController::GetWeaponIndexForHudSlot(hudSlot);
    WeaponsController::SetHudSlotWeaponIndex(hudSlot, -1);
    if (weaponIndex == WeaponsController::GetCurrentGameplayWeaponIndex())
        WeaponsController::SelectWeaponFromHudSlot(WeaponsController::GetSelectedOrSmallestSelectableHudSlotIndex());
    ShowPowerChangeTipsIfNeeded(previousPower);
    flow->RefreshDisplay();
    WeaponsController::HudSlotsChanged.Raise();
    return true;
}

bool UIInventoryMain::TryRemoveRoleEquipmentFromSlot(int roleSlot) {
    if (EquipmentWearSlots::IsSlotEmpty(roleSlot)) return false;
    std::int64_t previousPower = GetCurrentRoleShowPlayerPower();
    EquipmentWearSlots::Unequip(roleSlot);
    ShowPowerChangeTipsIfNeeded(previousPower);
    flow->RefreshDisplay();
    return true;
}

// ---- dragging ----

void UIInventoryMain::OnWeaponSlotDragCompleted(SceneObject* dragged, SceneObject*, DragResult fromSlot,
                                                DragResult toSlot) {
    int from = SlotOf(fromSlot), to = SlotOf(toSlot);
    // Checked before the forced HideClickTips below, which would otherwise break off the putting
    // on.
    if (IsPuttingOn() || from < 0) return;
    HideClickTips(true);
    if (to < 0) {
        // Let go outside the slots, the weapon comes off, unless the finger is still over the
        // card's own place. The sound follows only a removal that went through.
        if (!IsDroppedOnItself(*dragged) && TryRemoveWeaponFromHudSlot(from)) AudioController::PlayButtonSound();
        return;
    }
    int weaponIndex = WeaponsController::GetWeaponIndexForHudSlot(from);
    if (weaponIndex < 0) return;
    // A swap: weapon 5 in slot 0 dropped on weapon 3 in slot 2 leaves 3 in slot 0 and 5 in slot 2.
    // Slot 0 is overwritten first, so its weapon has to be read above. If the target is empty, its
    // negative index moves to slot 0 and empties it.
    WeaponsController::SetHudSlotWeaponIndex(from, WeaponsController::GetWeaponIndexForHudSlot(to));
    WeaponsController::SetHudSlotWeaponIndex(to, weaponIndex);
    AudioController::PlayButtonSound();
    flow->RefreshDisplay();
    WeaponsController::HudSlotsChanged.Raise();
}

void UIInventoryMain::OnRoleEquipSlotDragCompleted(SceneObject* dragged, SceneObject*, DragResult fromSlot,
                                                   DragResult toSlot) {
    int from = SlotOf(fromSlot);
    if (IsPuttingOn() || from < 0) return;
    HideClickTips(true);
    // Gear has one place by its type, so dropping it on another slot does nothing; only letting go
    // outside the slots takes it off.
    if (SlotOf(toSlot) < 0 && !IsDroppedOnItself(*dragged) && TryRemoveRoleEquipmentFromSlot(from))
        AudioController::PlayButtonSound();
}

}

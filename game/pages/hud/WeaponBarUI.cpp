/*
 * Drives the weapon slots of the bar and decides when the hero changes guns. Init finds the slots
 * and subscribes to the weapon events; after that OnFrame does the running work. Each frame it
 * first passes the reload of the held gun to its slot, then tries to change guns, and if none
 * changed brings background reloads and bullet counts up to date. The frame around the chosen slot
 * is placed last, because slots move and shrink by themselves.
 */
#include "game/pages/hud/WeaponBarUI.h"

#include <algorithm>
#include <utility>

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/weapons/BaseGunBehavior.h"
#include "game/world/weapons/WeaponsController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(WeaponBarUI)

namespace {

constexpr float CheckedFadeDuration = 0.15f;

BaseGunBehavior* HeldGun() {
    CharacterBehaviour* hero = CharacterBehaviour::GetBehaviour();
    return hero ? hero->Weapon() : nullptr;
}

// Without a current upgrade the size is 0, which a slot shows as a weapon without a magazine.
int MagazineOf(const WeaponData& weapon) {
    const WeaponUpgrade* stage = weapon.GetCurrentUpgrade();
    return stage ? stage->MaxAmmo() : 0;
}

}

void WeaponBarUI::Init() {
    for (const char* name : {"Weapon01", "Weapon02", "Weapon03", "Weapon04"})
        if (SceneObject* child = Object().FindChild(name))
            slots.emplace_back(&child->GetOrAddComponent<WeaponSlotUI>());
    if (slots.empty()) return Log::Warning("[WeaponBarUI] slots 为空");
    // The index is the place in the list, not the number in the name: if "Weapon02" is absent,
    // "Weapon03" becomes slot 1.
    for (std::size_t i = 0; i < slots.size(); ++i) slots[i]->Init(static_cast<int>(i));
    if (SceneObject* checked = Object().FindChild("Checked")) {
        checkedOverlay = RectTransform::Of(*checked);
        checkedRestPosition = checkedOverlay->AnchoredPosition();
        checkedGroup = &checked->GetOrAddComponent<CanvasGroup>();
        // The frame lies around a slot, so it must let presses through to it.
        checkedGroup->SetBlocksHits(false);
    }
    WeaponsController::NewWeaponSelected.Add(this, &WeaponBarUI::OnWeaponChanged);
    // The event only leaves a mark; the change of guns waits for the next OnFrame, in
    // TryChangeGun.
    WeaponsController::MagazineEmptied.Add(this, [this] { hasRunDry = true; });
    RefreshHudSlotVisuals();
}

// ---- what is shown ----

void WeaponBarUI::RefreshHudSlotVisuals() {
    if (slots.empty()) return;
    // The weapons come first, since ShowBulletsOf skips a slot that shows none.
    ShowWeapons();
    SetSelectedSlot(DisplayedSlot(), true);
    RefreshBulletCount(false);
}

void WeaponBarUI::OnWeaponChanged() {
    SetSelectedSlot(DisplayedSlot(), false);
    ShowWeapons();
}

void WeaponBarUI::ShowWeapons() {
    for (int i = 0; i < static_cast<int>(slots.size()); ++i) {
        WeaponData* weapon = WeaponsController::GetWeaponDataAtHudSlot(i);
        slots[static_cast<std::size_t>(i)]->Show(WeaponsController::HasUsableInventoryInstance(weapon) ? weapon
                                                                                                       : nullptr);
    }
    // Who carries one gun has nowhere to step to.
    bool hasChoice = std::ranges::count_if(slots, [](const auto& slot) { return slot->ShownWeapon() != nullptr; }) > 1;
    for (const char* hint : {"Previous", "Next"})
        if (SceneObject* child = Object().FindChild(hint)) child->SetActive(hasChoice);
}

void WeaponBarUI::RefreshBulletCount(bool resetCooldownVisuals) {
    if (resetCooldownVisuals) {
        for (const Ref<WeaponSlotUI>& slot : slots) slot->ResetCooldown();
        isHeldGunReloading = false;
        SetSelectedSlot(DisplayedSlot(), true);
    }
    for (std::size_t i = 0; i < slots.size(); ++i) ShowBulletsOf(*slots[i], static_cast<int>(i), HeldGun());
}

void WeaponBarUI::ShowBulletsOf(WeaponSlotUI& slot, int index, const BaseGunBehavior* gun) const {
    const WeaponData* weapon = slot.ShownWeapon();
    if (!weapon) return;
    bool isHeld = gun && gun->WeaponDataRef() == weapon;
    // The held gun counts its own rounds; for the others the stored number holds.
    int stored = WeaponsController::GetStoredAmmo(WeaponsController::GetWeaponIndexForHudSlot(index));
    slot.ShowBullets(isHeld ? gun->CurrentAmmo() : stored, MagazineOf(*weapon));
}

int WeaponBarUI::DisplayedSlot() const {
    int slot = WeaponsController::FindHudSlotContainingWeaponIndex(WeaponsController::GetCurrentGameplayWeaponIndex());
    // A slot beyond those found becomes -1, so callers need to check only for negative numbers
    // before they index the list.
    return slot < static_cast<int>(slots.size()) ? slot : -1;
}

void WeaponBarUI::SetSelectedSlot(int index, bool instant) {
    if (slots.empty()) return;
    currentSelectedSlot = index;
    for (int i = 0; i < static_cast<int>(slots.size()); ++i)
        slots[static_cast<std::size_t>(i)]->SetSelected(i == index, instant);
    if (!checkedOverlay) return;
    checkedOverlay->Object().SetActive(index >= 0);
    // After a change by play the frame starts invisible and fades in; an instant selection shows
    // it at once.
    checkedGroup->SetAlpha(instant ? 1 : 0);
    PlaceCheckedOverlay();
}

void WeaponBarUI::PlaceCheckedOverlay() {
    if (!checkedOverlay || currentSelectedSlot < 0) return;
    const WeaponSlotUI& slot = *slots[static_cast<std::size_t>(currentSelectedSlot)];
    // The frame was laid out around the first slot, so it moves by the distance from that slot's
    // rest position, which stays fixed while the slot itself may be raised. With frame and first
    // slot resting at (100, 0) and the chosen slot now at (300, 40), the frame goes to (300, 40).
    checkedOverlay->SetAnchoredPosition(checkedRestPosition + slot.Position() - slots.front()->RestPosition());
    checkedOverlay->Object().SetLocalScale(slot.Scale());
    checkedGroup->SetAlpha(MoveTowards(checkedGroup->Alpha(), 1, Time::UnscaledDelta() / CheckedFadeDuration));
}

// ---- what happens to the guns ----

void WeaponBarUI::OnFrame() {
    if (slots.empty() || WeaponsController::Weapons().empty()) return;
    const BaseGunBehavior* gun = HeldGun();
    if (gun) FollowGun(*gun);
    // When another gun has come, the rest waits for the next frame, which looks up the held gun
    // anew.
    if (!gun || !TryChangeGun(*gun)) {
        for (int i = 0; i < static_cast<int>(slots.size()); ++i)
            FollowStoredReload(*slots[static_cast<std::size_t>(i)], i);
        RefreshBulletCount(false);
    }
    PlaceCheckedOverlay();
}

void WeaponBarUI::FollowGun(const BaseGunBehavior& gun) {
    int index = DisplayedSlot();
    if (index < 0) return;
    WeaponSlotUI& slot = *slots[static_cast<std::size_t>(index)];
    if (!gun.IsReloading()) {
        // The flag remembers that a reload was seen, so its end stops the countdown once.
        if (!isHeldGunReloading) return;
        isHeldGunReloading = false;
        slot.StopCooldown();
        return;
    }
    isHeldGunReloading = true;
    // A running countdown is left alone. Starting it again each frame would make the remaining
    // time its full length, and the bar would stay empty.
    if (slot.IsCooling()) return;
    float remaining = gun.ReloadEndTime() - Time::Now();
    // A magazine that ran dry gets the full countdown, which shrinks the slot; a reload by hand
    // gets the light one.
    if (!gun.IsManualReload()) return slot.StartCooldown(remaining);
    slot.StartCooldownLight(remaining);
}

bool WeaponBarUI::TryChangeGun(const BaseGunBehavior& gun) {
    // The mark is taken before any return, so it counts for this call alone. Returning to the
    // player's chosen weapon comes first; otherwise a gun that still has rounds or is not
    // reloading stays in hand. A reloaded weapon may take over on any frame, but the switch from
    // an empty weapon is tried only right after the magazine ran dry.
    bool isNewlyEmpty = std::exchange(hasRunDry, false);
    if (CharacterBehaviour::IsDead()) return false;
    if (WeaponsController::TryReturnToSelectedWeapon()) return true;
    if (!gun.IsReloading() || gun.CurrentAmmo() > 0) return false;
    int held = WeaponsController::GetWeaponIndex(gun.WeaponDataRef());
    return WeaponsController::TrySwitchToEarliestReadyReloadedWeapon(held) ||
           (isNewlyEmpty && WeaponsController::TrySwitchFromEmptyWeapon(held));
}

// Weapons reload in the background as well.
void WeaponBarUI::FollowStoredReload(WeaponSlotUI& slot, int index) {
    const BaseGunBehavior* gun = HeldGun();
    // FollowGun already looks after this slot while the held gun reloads.
    if (index == DisplayedSlot() && gun && gun->IsReloading()) return;
    float remaining = WeaponsController::GetStoredReloadRemaining(WeaponsController::GetWeaponIndexForHudSlot(index));
    if (remaining > 0 && !slot.IsCooling()) slot.StartCooldownLight(remaining);
    else if (remaining <= 0 && slot.IsCooling()) slot.StopCooldown();
}

}

/*
 * Carries an item from the tips to the place where it is worn. OnPutOnClicked finds the slot,
 * TakeCardOffTips leaves a copy of the card in putOn.flyingCard, and FlyToSlot moves it and lets
 * CommitPutOn change what is worn on arrival. If the weapon bar is full, AskForSlot comes first
 * and OnPutOnReplaceSlotClicked goes on to the flight. Nothing is worn before the commit, so
 * ResetPutOn can break off at an earlier point and has only the screen to tidy.
 */
#include <cmath>

#include "engine/core/Motion.h"
#include "engine/core/Time.h"
#include "game/pages/equipment/UIInventoryMain.h"
#include "game/rules/progression/MainTaskService.h"
#include "game/services/AudioController.h"

namespace Tolvane {

using namespace Engine;

namespace {

float WidthOnScreen(const RectTransform& rect) {
    auto corners = rect.WorldCorners();
    return Distance(corners[1], corners[2]);
}

}

void UIInventoryMain::InitPutOn() {
    for (int slot = 0; slot < SlotCount; ++slot)
        putOn.replaceButtons[static_cast<std::size_t>(slot)]->Clicked.Add(
            this, [this, slot] { OnPutOnReplaceSlotClicked(slot); });
    ResetPutOn();
}

WeaponData* UIInventoryMain::WeaponOf(const ItemData& item) {
    const ItemTableRow* row = ItemTable::Get(item.ItemId);
    return ItemTable::IsWeaponBigType(row) ? WeaponsController::GetWeapon(row->WeaponId) : nullptr;
}

// Gear gets the slot of its type, so it replaces what is worn there without a question. A weapon
// gets the slot that the weapons controller prefers. Empty means that the item can't be put on,
// which differs from -1, where the player has to choose.
std::optional<int> UIInventoryMain::TargetSlotOf(const ItemData& item) {
    if (ItemRowIsRoleWearEquipment(item))
        return EquipmentWearSlots::TryGetSlotIndex(ItemTable::Get(item.ItemId)->SmallType);
    int weapon = WeaponsController::GetWeaponIndex(WeaponOf(item));
    if (weapon < 0) return std::nullopt;
    return WeaponsController::ResolvePreferredHudSlotIndexForWeapon(weapon);
}

void UIInventoryMain::OnPutOnClicked() {
    if (!tips.currentItem || IsPuttingOn()) return;
    ItemData& item = *tips.currentItem;
    InventoryPutOnClicked.Raise();
    std::optional<int> slot = TargetSlotOf(item);
    if (!slot) return;
    // From here on use item and not tips.currentItem, which is null once TakeCardOffTips has
    // closed the tips.
    TakeCardOffTips(item);
    putOn.routine = StartRoutine(*slot >= 0 ? FlyToSlot(*slot) : AskForSlot());
}

// A picture of it lies above everything from now on, and the tips are gone.
void UIInventoryMain::TakeCardOffTips(ItemData& item) {
    SceneObject& card = Clone(tips.card->Object(), tips.card->Object().Parent());
    card.SetName("[PutOnWearFlyClone]");
    card.SetParent(&Object());
    // Without its view the copy isn't among the cards that IsOnTipsOrCard looks through, and with
    // hits switched off below, presses go through it to the slots underneath.
    Destroy(card.GetComponent<EquipItemView>());
    auto& group = card.GetOrAddComponent<CanvasGroup>();
    group.SetInteractable(false);
    group.SetBlocksHits(false);
    auto& canvas = card.GetOrAddComponent<Engine::Canvas>();
    canvas.SetOwnOrder(true);
    canvas.SetOrder(Canvas()->Order() + 1000);
    putOn.flyingCard = &card;
    putOn.item = &item;
    CloseTips();
}

Routine UIInventoryMain::FlyToSlot(int slot) {
    auto index = static_cast<std::size_t>(slot);
    bool isWeapon = putOn.item && WeaponOf(*putOn.item);
    const RectTransform& cell = *(isWeapon ? slots.weaponBarRects : slots.roleShowEquipRects)[index];
    SceneObject& former = (isWeapon ? slots.weaponBarViews : slots.roleShowEquipViews)[index]->Object();
    // Remembered only if it was showing, so that ResetPutOn brings it back when the flight is
    // broken off and doesn't light up an empty slot.
    if (former.IsActiveSelf()) putOn.hiddenCard = &former;
    former.SetActive(false);

    SceneObject& card = *putOn.flyingCard;
    Vector3 start = card.Position(), size = card.LocalScale();
    // A slot 120 wide and a card 240 wide give 0.5, so the card ends at half its starting scale
    // and fits the slot.
    float growth = WidthOnScreen(cell) / WidthOnScreen(*RectTransform::Of(card));
    auto fly = [&, start, size, growth](float part) {
        float way = Motion::Smooth(part);
        // The slot's centre is read anew on each step, so the card still lands on it if the list
        // moves meanwhile.
        card.SetPosition(Lerp(start, cell.WorldCenter(), way));
        card.SetLocalScale(size * Lerp(1, growth, way));
    };
    co_await Motion::PlayUnscaled(0.5f, fly);
    putOn.hiddenCard = nullptr;  // the slot is drawn anew
    if (putOn.item) CommitPutOn(*putOn.item, slot);
    Destroy(putOn.flyingCard.Get());
    // After AskForSlot the cards are still faded out and come back here; a flight straight to a
    // slot finds them at 1 and skips the wait.
    if (float hidden = 1 - grid.equipmentGroup->Alpha(); hidden > 0) {
        auto appear = [this](float part) { grid.equipmentGroup->SetAlpha(Motion::EaseOut(part)); };
        co_await Motion::PlayUnscaled(0.2f, appear);
    }
    ResetPutOn();
    CloseTips();  // those of another card, opened meanwhile
    BringListBack();
}

void UIInventoryMain::CommitPutOn(ItemData& item, int slot) {
    std::int64_t previousPower = GetCurrentRoleShowPlayerPower();
    if (WeaponData* weapon = WeaponOf(item)) {
        int weaponIndex = WeaponsController::GetWeaponIndex(weapon);
        weapon->SetSaveInstanceId(item.InstanceId);
        // A weapon may hold one slot only. Putting weapon 3 from slot 0 into slot 2 first empties
        // slot 0, then writes 3 into slot 2; the other way round, the clearing would wipe slot 2
        // as well.
        WeaponsController::ClearWeaponArrayIndexFromAllHudSlots(weaponIndex);
        WeaponsController::SetHudSlotWeaponIndex(slot, weaponIndex);
        WeaponsController::SelectWeaponFromHudSlot(slot);
    } else {
        EquipmentWearSlots::TryEquip(slot, item.InstanceId);
    }
    ShowPowerChangeTipsIfNeeded(previousPower);
    AudioController::PlayButtonSound();
    flow->RefreshDisplay();
    WeaponsController::HudSlotsChanged.Raise();
    NotifyWearSuccess(item);
}

void UIInventoryMain::NotifyWearSuccess(ItemData& item) {
    const ItemTableRow* row = ItemTable::Get(item.ItemId);
    (row && row->BigType == BigType::Equipment ? EquipmentEquipped : WeaponEquipped).Raise(item.InstanceId);
    MainTaskService::Report(MainTaskEventType::ItemEquipped, item.ItemId, 0);
    flow->Model().RevemoNewFlag(item);  // guides look for the badge before
}

// ---- which weapon gives way ----

Routine UIInventoryMain::AskForSlot() {
    ResetScrollForTips();  // the weapon bar is at the top
    scroll->SetEnabled(false);
    putOn.selectSlotText->Object().SetActive(true);
    Vector3 start = putOn.flyingCard->Position();
    auto begin = [this, start](float part) {
        float way = Motion::EaseOut(part);
        putOn.flyingCard->SetPosition(Lerp(start, putOn.waitingPlace->WorldCenter(), way));
        putOn.selectSlotText->SetAlpha(way);
        grid.equipmentGroup->SetAlpha(1 - way);
    };
    co_await Motion::PlayUnscaled(0.26f, begin);
    for (const Ref<Button>& button : putOn.replaceButtons) button->Object().SetActive(true);
    putOn.shaking = StartRoutine(ShakeSlots());
    // Until now the running routine made IsPuttingOn true; it ends here, and this flag keeps it
    // true while the player makes up his mind.
    putOn.isSelectingSlot = true;
}

Routine UIInventoryMain::ShakeSlots() {
    constexpr float Speed = 8, Angle = 8, Growth = 0.05f, Delay = 0.35f;
    while (true) {
        for (std::size_t slot = 0; slot < SlotCount; ++slot) {
            // Each slot runs 0.35 radians ahead of the one before, which makes a wave. At a swing
            // of 0.5 a slot is turned by 4 degrees and grown to 1.025; the absolute value lets it
            // grow to either side.
            float swing = std::sin(Speed * Time::UnscaledNow() + Delay * static_cast<float>(slot));
            PoseSlot(slot, Angle * swing, 1 + Growth * std::abs(swing));
        }
        co_await NextFrame();
    }
}

void UIInventoryMain::PoseSlot(std::size_t slot, float degrees, float growth) {
    SceneObject& cell = slots.weaponBarRects[slot]->Object();
    cell.SetLocalEulerAngles({0, 0, degrees});
    cell.SetLocalScale({CardScale * growth, CardScale * growth, 1});
}

void UIInventoryMain::OnPutOnReplaceSlotClicked(int hudSlot) {
    if (!putOn.isSelectingSlot) return;
    // Clears isSelectingSlot first, so a second press is turned away at the check above.
    EndSelection();
    putOn.textFade = StartRoutine(HideSelectSlotText());
    putOn.routine = StartRoutine(FlyToSlot(hudSlot));
}

Routine UIInventoryMain::HideSelectSlotText() {
    auto fade = [this](float part) { putOn.selectSlotText->SetAlpha(1 - Motion::EaseOut(part)); };
    co_await Motion::PlayUnscaled(0.16f, fade);
    putOn.selectSlotText->Object().SetActive(false);
}

void UIInventoryMain::EndSelection() {
    putOn.isSelectingSlot = false;
    putOn.shaking.Stop();
    for (std::size_t slot = 0; slot < SlotCount; ++slot) {
        PoseSlot(slot, 0, 1);
        putOn.replaceButtons[slot]->Object().SetActive(false);
    }
    scroll->SetEnabled(true);
}

// Whatever has not been put on by now stays in the backpack.
void UIInventoryMain::ResetPutOn() {
    // Stopped first, since a routine still running would go on setting the alphas and the card
    // that are reset below.
    putOn.routine.Stop();
    putOn.textFade.Stop();
    EndSelection();
    putOn.selectSlotText->SetAlpha(0);
    putOn.selectSlotText->Object().SetActive(false);
    grid.equipmentGroup->SetAlpha(1);
    if (putOn.hiddenCard) putOn.hiddenCard->SetActive(true);
    putOn.hiddenCard = nullptr;
    Destroy(putOn.flyingCard.Get());
    putOn.item = nullptr;
}

}

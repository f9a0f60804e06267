/*
 * Puts a piece from the backpack into a slot, with a picture of its card flying there.
 * OnPutOnClicked takes the card off the tips and starts FlyToSlot, or AskForSlot when the player
 * has to say which weapon gives way; the pressed slot then leads to FlyToSlot too. Nothing is
 * equipped before the flight ends and CommitPutOn runs. ResetPutOn can therefore break off at an
 * earlier point by clearing the picture, the hidden card and the piece that the steps share.
 */
#include "game/pages/equipment/PuttingOn.h"

#include <cmath>

#include "engine/core/Motion.h"
#include "engine/core/Time.h"
#include "game/pages/equipment/UIInventoryMain.h"
#include "game/rules/progression/MainTaskService.h"
#include "game/rules/weapons/FightValueHelper.h"
#include "game/services/AudioController.h"
#include "game/world/weapons/WeaponsController.h"

namespace Tolvane {

using namespace Engine;

namespace {

// Measured between world corners, so the scale of the parents is included and rectangles below
// different parents can be compared.
float WidthOnScreen(const RectTransform& rect) {
    auto corners = rect.WorldCorners();
    return Distance(corners[1], corners[2]);
}

}

void PuttingOn::Init(UIInventoryMain& owner) {
    SetPage(owner);
    for (int slot = 0; slot < HeroSlots::SlotCount; ++slot)
        replaceButtons[static_cast<std::size_t>(slot)]->Clicked.Add(&owner,
                                                                    [this, slot] { OnPutOnReplaceSlotClicked(slot); });
    selectionGround->Clicked.Add(&owner, [this] {
        if (isSelectingSlot) Tips().HideClickTips(true);
    });
    ResetPutOn();
}

WeaponData* PuttingOn::WeaponOf(const ItemData& item) {
    const ItemTableRow* row = ItemTable::Get(item.ItemId);
    return ItemTable::IsWeaponBigType(row) ? WeaponsController::GetWeapon(row->WeaponId) : nullptr;
}

// Gear is equipped by its InstanceId, so a piece with 0 doesn't qualify. Slot 0 does count, since
// the optional is tested for holding a value, not for the value itself.
bool PuttingOn::ItemRowIsRoleWearEquipment(const ItemData& item) {
    const ItemTableRow* row = ItemTable::Get(item.ItemId);
    return item.InstanceId != 0 && row && row->BigType == BigType::Equipment &&
           EquipmentWearSlots::TryGetSlotIndex(row->SmallType);
}

// No value means that it can't be put on, a negative one that the player has to choose the weapon
// slot, and 0 or more is the slot itself.
std::optional<int> PuttingOn::TargetSlotOf(const ItemData& item) {
    if (ItemRowIsRoleWearEquipment(item))
        return EquipmentWearSlots::TryGetSlotIndex(ItemTable::Get(item.ItemId)->SmallType);
    int weapon = WeaponsController::GetWeaponIndex(WeaponOf(item));
    if (weapon < 0) return std::nullopt;
    return WeaponsController::ResolvePreferredHudSlotIndexForWeapon(weapon);
}

const ItemData* PuttingOn::WhatGivesWayTo(const ItemData& item) {
    int slot = TargetSlotOf(item).value_or(-1);
    if (slot < 0) return nullptr;
    if (!WeaponOf(item)) return EquipmentWearSlots::TryGetEquippedItem(slot);
    const WeaponData* former = WeaponsController::GetWeaponDataAtHudSlot(slot);
    return former ? FightValueHelper::TryPickInventoryItemForWeapon(*former) : nullptr;
}

// Power is (1 + gear ratio) times weapons, cut to a whole number. With weapons at 1000 and a ratio
// of 0.2 it is 1200; a weapon of 400 in place of one of 300 makes 1.2 * 1100 = 1320, a change of
// +120 if the present power is 1200.
std::optional<std::int64_t> PuttingOn::PowerChangeBy(const ItemData& item) {
    if (TargetSlotOf(item).value_or(-1) < 0) return std::nullopt;
    const ItemData* former = WhatGivesWayTo(item);
    auto gain = [&](auto valueOf) { return valueOf(item) - (former ? valueOf(*former) : 0); };
    float weapons = FightValueHelper::CalcEquippedWeaponBarFightPower();
    float gear = 1 + FightValueHelper::CalcEquippedWearFightPowerRatio();
    if (WeaponOf(item))
        weapons += gain([](const ItemData& piece) { return FightValueHelper::CalcEquipFightValue(piece); });
    else gear += gain(&FightValueHelper::CalcWearFightPowerRatio);
    return static_cast<std::int64_t>(gear * weapons) - HeroSlots::GetCurrentRoleShowPlayerPower();
}

void PuttingOn::OnPutOnClicked() {
    ItemData* shown = Tips().CurrentItem();
    if (!shown || IsPuttingOn()) return;
    UIInventoryMain::InventoryPutOnClicked.Raise();
    std::optional<int> slot = TargetSlotOf(*shown);
    if (!slot) return;
    // Has to come before the routine, which needs the flying card and the piece.
    TakeCardOffTips(*shown);
    routine = Page().StartRoutine(*slot >= 0 ? FlyToSlot(*slot) : AskForSlot());
}

// A picture of it lies above everything from now on, and the tips are gone.
void PuttingOn::TakeCardOffTips(ItemData& piece) {
    SceneObject& shown = Tips().Card().Object();
    SceneObject& card = Clone(shown, shown.Parent());
    card.SetName("[PutOnWearFlyClone]");
    card.SetParent(&Page().Object());
    // Without this component IsOnTipsOrCard doesn't take the flying picture for a card.
    Destroy(card.GetComponent<EquipItemView>());
    auto& group = card.GetOrAddComponent<CanvasGroup>();
    group.SetInteractable(false);
    group.SetBlocksHits(false);
    auto& canvas = card.GetOrAddComponent<Canvas>();
    canvas.SetOwnOrder(true);
    canvas.SetOrder(Page().Canvas()->Order() + 1000);
    flyingCard = &card;
    item = &piece;
    Tips().CloseTips();
}

Routine PuttingOn::FlyToSlot(int slot) {
    HeroSlots::Slot target = item && WeaponOf(*item) ? Slots().OfWeapon(slot) : Slots().OfGear(slot);
    const RectTransform& cell = target.cell;
    SceneObject& former = target.card.Object();
    // Remembered only if it was shown, so that ResetPutOn doesn't bring up a card that was hidden
    // before.
    if (former.IsActiveSelf()) hiddenCard = &former;
    former.SetActive(false);

    SceneObject& card = *flyingCard;
    Vector3 start = card.Position(), size = card.LocalScale();
    // A cell 90 wide and a card 120 wide give 0.75, the part of its size that the card has left on
    // landing.
    float growth = WidthOnScreen(cell) / WidthOnScreen(*RectTransform::Of(card));
    auto fly = [&, start, size, growth](float part) {
        float way = Motion::Smooth(part);
        card.SetPosition(Lerp(start, cell.WorldCenter(), way));
        card.SetLocalScale(size * Lerp(1, growth, way));
    };
    co_await Motion::PlayUnscaled(0.5f, fly);
    hiddenCard = nullptr;  // the slot is drawn anew
    if (item) CommitPutOn(*item, slot);
    Destroy(flyingCard.Get());
    // The gear is hidden if AskForSlot came first; after a direct flight at full alpha this wait
    // is skipped.
    if (float hidden = 1 - Cards().GearAlpha(); hidden > 0) {
        auto appear = [this](float part) { Cards().SetGearAlpha(Motion::EaseOut(part)); };
        co_await Motion::PlayUnscaled(0.2f, appear);
    }
    // Stops this very routine, so nothing that waits may follow.
    ResetPutOn();
    Tips().CloseTips();  // those of another card, opened meanwhile
    Tips().BringListBack();
}

void PuttingOn::CommitPutOn(ItemData& piece, int slot) {
    std::int64_t previousPower = HeroSlots::GetCurrentRoleShowPlayerPower();
    if (WeaponData* weapon = WeaponOf(piece)) {
        WeaponsController::Carry(*weapon, piece, slot);
        WeaponsController::SelectWeaponFromHudSlot(slot);
    } else {
        EquipmentWearSlots::TryEquip(slot, piece.InstanceId);
    }
    HeroSlots::ShowPowerChangeTipsIfNeeded(previousPower);
    AudioController::PlayButtonSound();
    Flow().RefreshDisplay();
    WeaponsController::HudSlotsChanged.Raise();
    NotifyWearSuccess(piece);
}

void PuttingOn::NotifyWearSuccess(ItemData& piece) {
    const ItemTableRow* row = ItemTable::Get(piece.ItemId);
    (row && row->BigType == BigType::Equipment ? UIInventoryMain::EquipmentEquipped : UIInventoryMain::WeaponEquipped)
        .Raise(piece.InstanceId);
    MainTaskService::Report(MainTaskEventType::ItemEquipped, piece.ItemId, 0);
    Flow().Model().RevemoNewFlag(piece);  // guides look for the badge before
}

// ---- which weapon gives way ----

Routine PuttingOn::AskForSlot() {
    Tips().ResetScrollForTips();  // the weapon bar is at the top
    // A scroll would carry the slots away while the player chooses.
    List().SetEnabled(false);
    selectSlotText->Object().SetActive(true);
    Vector3 start = flyingCard->Position();
    auto begin = [this, start](float part) {
        float way = Motion::EaseOut(part);
        flyingCard->SetPosition(Lerp(start, waitingPlace->WorldCenter(), way));
        selectSlotText->SetAlpha(way);
        Cards().SetGearAlpha(1 - way);
    };
    co_await Motion::PlayUnscaled(0.26f, begin);
    // The slots can be pressed once the card has arrived; their handler ignores presses until
    // isSelectingSlot is set.
    for (const Ref<Button>& button : replaceButtons) button->Object().SetActive(true);
    shaking = Page().StartRoutine(ShakeSlots());
    isSelectingSlot = true;
}

Routine PuttingOn::ShakeSlots() {
    constexpr float Speed = 8, Angle = 8, Growth = 0.05f, Delay = 0.35f;
    while (true) {
        for (int slot = 0; slot < HeroSlots::SlotCount; ++slot) {
            // A swing of -0.5 gives -4 degrees and a growth of 1.025: the slot tilts both ways and
            // swells with either tilt. Each slot runs 0.35 radians ahead of the one before it. The
            // loop has no end of its own; EndSelection stops it.
            float swing = std::sin(Speed * Time::UnscaledNow() + Delay * static_cast<float>(slot));
            PoseSlot(slot, Angle * swing, 1 + Growth * std::abs(swing));
        }
        co_await NextFrame();
    }
}

void PuttingOn::PoseSlot(int slot, float degrees, float growth) {
    constexpr float CardScale = InventoryCards::CardScale;
    SceneObject& cell = Slots().OfWeapon(slot).cell.Object();
    cell.SetLocalEulerAngles({0, 0, degrees});
    cell.SetLocalScale({CardScale * growth, CardScale * growth, 1});
}

void PuttingOn::OnPutOnReplaceSlotClicked(int hudSlot) {
    if (!isSelectingSlot) return;
    // Puts the slots upright and back to their size first, since FlyToSlot measures the cell's
    // width for its growth.
    EndSelection();
    textFade = Page().StartRoutine(HideSelectSlotText());
    routine = Page().StartRoutine(FlyToSlot(hudSlot));
}

Routine PuttingOn::HideSelectSlotText() {
    auto fade = [this](float part) { selectSlotText->SetAlpha(1 - Motion::EaseOut(part)); };
    co_await Motion::PlayUnscaled(0.16f, fade);
    selectSlotText->Object().SetActive(false);
}

void PuttingOn::EndSelection() {
    isSelectingSlot = false;
    // Stopped before the poses are reset, or its next step would tilt the slots again.
    shaking.Stop();
    for (int slot = 0; slot < HeroSlots::SlotCount; ++slot) {
        PoseSlot(slot, 0, 1);
        replaceButtons[static_cast<std::size_t>(slot)]->Object().SetActive(false);
    }
    List().SetEnabled(true);
}

// Whatever has not been put on by now stays in the backpack.
void PuttingOn::ResetPutOn() {
    // The routines go first, since they move the card that is destroyed below. hiddenCard is still
    // set if a flight was broken off; a finished one has cleared it, and the slot's new card is
    // left alone.
    routine.Stop();
    textFade.Stop();
    EndSelection();
    selectSlotText->SetAlpha(0);
    selectSlotText->Object().SetActive(false);
    Cards().SetGearAlpha(1);
    if (hiddenCard) hiddenCard->SetActive(true);
    hiddenCard = nullptr;
    Destroy(flyingCard.Get());
    item = nullptr;
}

}

/*
 * Shows one weapon slot and turns touches on it into selecting or reloading. The weapon bar tells
 * it which weapon, bullets, selection and countdown to show, while OnFrame carries out the
 * movement, scaling and timing. The state in cooling ties these together: it decides whether
 * bullets or countdown are visible, and whether the slot shrinks or grows back. Init must run
 * first, as it finds the parts and the rest position that the other methods use.
 */
#include "game/pages/hud/WeaponSlotUI.h"

#include <cmath>

#include "engine/core/Motion.h"
#include "engine/core/Numbers.h"
#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Resources.h"
#include "game/interface/bubbles/TutorialController.h"
#include "game/interface/bubbles/TutorialDialogBoxBehaviour.h"
#include "game/pages/hud/FadesOverEnemies.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/weapons/BaseGunBehavior.h"
#include "game/world/weapons/WeaponHotkeySelectionService.h"
#include "game/world/weapons/WeaponsController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(WeaponSlotUI)

namespace {

constexpr float SelectedOffsetY = 40;
constexpr float ReloadScale = 0.8f;
constexpr float ShrinkDuration = 0.2f, GrowDuration = 0.1f;
constexpr float PositionSpeed = 12, PositionSnap = 0.5f;
constexpr float LongPressDuration = 0.8f;
constexpr float ShortestCooldown = 0.01f;

BaseGunBehavior* GunInHand(int weaponIndex) {
    CharacterBehaviour* hero = CharacterBehaviour::GetBehaviour();
    // A negative index never counts as held, even if the current weapon index is negative too.
    bool isHeld = weaponIndex >= 0 && weaponIndex == WeaponsController::GetCurrentGameplayWeaponIndex();
    return hero && isHeld ? hero->Weapon() : nullptr;
}

}

void WeaponSlotUI::Init(int index) {
    slotIndex = index;
    rect = &RectTransform::Ensure(Object());
    restPosition = goal = rect->AnchoredPosition();
    // A SceneObject reference takes the child itself, any other type the component on it. Whatever
    // is missing becomes null, and the methods below test for that.
    auto find = [this]<class T>(Ref<T>& reference, const char* path) {
        SceneObject* child = Object().FindChild(path);
        if constexpr (std::is_same_v<T, SceneObject>) reference = child;
        else reference = child ? child->GetComponent<T>() : nullptr;
    };
    find(background, "WeaponBG");
    find(weaponIcon, "WeaponBG/WeaponIcon");
    find(quality, "WeaponBG/Quality");
    find(statistics, "Statistics");
    find(bulletCountText, "Statistics/BulletCountText");
    find(bulletFill, "Statistics/Bulletfill/Fill Area/Fill");
    find(latency, "LatencyTime");
    find(countdownText, "LatencyTime/CountText");
    find(sliderFill, "LatencyTime/Slider/Fill Area/SliderFill");
    find(pressBar, "SwitchBullets");
    find(pressFill, "SwitchBullets/Bulletfill/Fill Area/Fill");
    // No weapon has been shown yet, so this hides the bullets as well as the countdown.
    ResetCooldown();
    ShowPressBar(-1);
}

// ---- weapon ----

void WeaponSlotUI::Show(WeaponData* newWeapon) {
    weapon = newWeapon;
    if (background) background->SetCatchesHits(bool(weapon));  // where there is none, a thumb steers
    // Bullets and countdown take turns: while the slot cools, the numbers stay hidden.
    if (statistics) statistics->SetActive(weapon && !IsCooling());
    if (quality) {
        quality->Object().SetActive(bool(weapon));
        // The name carries the rarity plus one: a rarity of 2 loads "mark_3c".
        if (weapon)
            quality->SetSprite(
                Resources::Load<Sprite>(fmt::format("mark_{}c", static_cast<int>(weapon->Rarity()) + 1)));
    }
    if (!weaponIcon) return;
    Sprite* picture = weapon ? weapon->Icon() : nullptr;
    // The preview of the current upgrade stands in when the weapon has no icon; with neither, the
    // image is switched off.
    if (const WeaponUpgrade* stage = weapon ? weapon->GetCurrentUpgrade() : nullptr; stage && !picture)
        picture = stage->PreviewSprite();
    weaponIcon->SetSprite(picture);
    weaponIcon->SetEnabled(picture);
}

// 12 of 30 rounds fill 0.4 of the bar. Without a limit the bar is full.
float WeaponSlotUI::GetBulletFillAmount(int current, int maximum) {
    bool isLimited = maximum > 0 && maximum < WeaponsController::UnlimitedAmmo;
    return isLimited ? Clamp01(static_cast<float>(current) / static_cast<float>(maximum)) : 1;
}

void WeaponSlotUI::ShowBullets(int current, int maximum) {
    // The bar calls this every frame, so text and fill are touched only when a number has changed.
    if (current == shownCurrent && maximum == shownMaximum) return;
    shownCurrent = current;
    shownMaximum = maximum;
    bool isLimited = maximum > 0 && maximum < WeaponsController::UnlimitedAmmo;
    if (bulletCountText)
        bulletCountText->SetText(isLimited ? LanguageTable::Format("ui-count-fraction", current, maximum)
                                           : LanguageTable::Get("ui-count-empty", "--"));
    SetFill(bulletFill.Get(), GetBulletFillAmount(current, maximum));
}

void WeaponSlotUI::SetFill(SceneObject* fill, float amount) {
    RectTransform* bar = fill ? RectTransform::Of(*fill) : nullptr;
    // The fill grows by its right anchor: 0.4 puts it at 40 percent of the parent's width. Values
    // outside 0 to 1 are clamped, so the -1 of a hidden press bar gives an empty fill.
    if (bar) bar->SetAnchors({0, 0}, {Clamp01(amount), 1});
}

// ---- place ----

void WeaponSlotUI::SetSelected(bool isSelected, bool instant) {
    goal = restPosition + Vector2{0, isSelected ? SelectedOffsetY : 0};
    if (instant) rect->SetAnchoredPosition(goal);
    if (background && slotSprite && heldSlotSprite)
        background->SetSprite(isSelected ? heldSlotSprite.Get() : slotSprite.Get());
}

bool WeaponSlotUI::IsMoving() const {
    // A light countdown does not count, since it changes neither place nor size.
    return Position() != goal || cooling == Cooling::Full || cooling == Cooling::Ending;
}

void WeaponSlotUI::OnFrame() {
    if (!rect) return;
    UpdatePress();
    // The countdown goes before the scale, so a slot whose full countdown runs out starts to grow
    // in the same frame.
    UpdateCountdown();
    UpdateScale();
    Vector2 next = Lerp(Position(), goal, Motion::PartOfWay(PositionSpeed, Time::UnscaledDelta()));
    // Going part of the remaining way each frame would never quite arrive, so the last half unit
    // is taken in one step.
    if (Position() != goal) rect->SetAnchoredPosition(Distance(next, goal) < PositionSnap ? goal : next);
}

void WeaponSlotUI::UpdateScale() {
    bool isSmall = cooling == Cooling::Full;
    float duration = isSmall ? ShrinkDuration : GrowDuration;
    // Both ways cover the same 0.2 of scale: shrinking takes 0.2 seconds at 1 per second, growing
    // 0.1 seconds at 2 per second.
    float scale = MoveTowards(Scale(), isSmall ? ReloadScale : 1, Time::UnscaledDelta() * (1 - ReloadScale) / duration);
    if (scale != Scale()) Object().SetLocalScale(scale);
    // MoveTowards ends exactly on its target, so comparing with 1 is enough. Only now do the
    // bullets replace the countdown.
    if (cooling == Cooling::Ending && scale == 1) ResetCooldown();
}

// ---- reloading ----

void WeaponSlotUI::StartCooldown(float duration) { Cover(Cooling::Full, duration); }
void WeaponSlotUI::StartCooldownLight(float duration) { Cover(Cooling::Light, duration); }

void WeaponSlotUI::Cover(Cooling kind, float duration) {
    if (duration <= ShortestCooldown) return;
    cooling = kind;
    coolDuration = duration;
    // The end lies on the game clock, so the countdown follows the speed of the game, while
    // movement, scale and presses run on unscaled time.
    coolEndTime = Time::Now() + duration;
    if (latency) latency->SetActive(true);
    if (statistics) statistics->SetActive(false);
    // Text and fill are set at once, so the countdown does not appear with the values of the one
    // before.
    UpdateCountdown();
}

void WeaponSlotUI::UpdateCountdown() {
    if (cooling != Cooling::Light && cooling != Cooling::Full) return;
    float remaining = coolEndTime - Time::Now();
    if (remaining <= 0) return StopCooldown();
    if (countdownText) countdownText->SetText(Numbers::Print(remaining, 1, 1));
    // With a duration of 2 seconds and 0.5 left, the bar stands at 0.75.
    SetFill(sliderFill.Get(), 1 - remaining / coolDuration);
}

void WeaponSlotUI::StopCooldown() {
    // A full countdown passes through Ending, so that the slot can grow back first. A light one
    // never shrank the slot and ends directly; in the other two states nothing happens.
    if (cooling == Cooling::Full) cooling = Cooling::Ending;
    else if (cooling == Cooling::Light) ResetCooldown();
}

void WeaponSlotUI::ResetCooldown() {
    cooling = Cooling::None;
    Object().SetLocalScale(1);
    if (latency) latency->SetActive(false);
    if (statistics) statistics->SetActive(bool(weapon));
}

// ---- presses ----

void WeaponSlotUI::SetPressed(bool isFingerOnIt) {
    isPressed = isFingerOnIt;
    for (FadesOverEnemies* part : GetComponentsInChildren<FadesOverEnemies>()) part->SetTouched(isPressed);
}

void WeaponSlotUI::OnPointerDown(const PointerEvent&) {
    SetPressed(true);
    isLongPress = false;
    pressTime = Time::UnscaledNow();
}

void WeaponSlotUI::UpdatePress() {
    // A full magazine, or a weapon without one, never starts the bar, so such a press ends as a
    // tap however long it lasts.
    if (!isPressed || isLongPress || IsMagazineFull()) return;
    // Holding for 0.4 of the 0.8 seconds gives 0.5.
    float progress = (Time::UnscaledNow() - pressTime) / LongPressDuration;
    ShowPressBar(progress);
    if (progress < 1) return;
    // This makes a press reload just once, and tells OnPointerUp not to select the weapon as well.
    isLongPress = true;
    ShowPressBar(-1);
    ReloadByHand();
}

void WeaponSlotUI::OnPointerUp(const PointerEvent&) {
    SetPressed(false);
    ShowPressBar(-1);
    if (isLongPress) return;
    // The question comes before the selection: afterwards the tapped weapon could already be the
    // one in hand, and the tip would appear on an ordinary change.
    if (GunInHand(WeaponsController::GetWeaponIndexForHudSlot(slotIndex))) TellHowToReload();
    WeaponHotkeySelectionService::TrySelectByIndex(slotIndex);
}

// Whoever taps the gun in hand wants something of it.
void WeaponSlotUI::TellHowToReload() {
    constexpr float ReadSeconds = 2, FadeSeconds = 0.25f;
    // The tip stays away when a reload is running or not needed, and while an earlier tip is still
    // up.
    if (IsCooling() || IsMagazineFull() || (reloadTip && reloadTip->Object().IsActive())) return;
    reloadTip = TutorialController::CreateTutorialDialogBoxLocalized("text_hold_to_reload", "", Object(),
                                                                     {0, rect->Height() / 2, 0});
    if (!reloadTip) return;
    reloadTip->SetDialogTopNearTarget(true);
    reloadTip->DisableWithFade(ReadSeconds, FadeSeconds);
}

// Below 0 it is hidden.
void WeaponSlotUI::ShowPressBar(float progress) {
    if (pressBar) pressBar->SetActive(progress >= 0);
    SetFill(pressFill.Get(), progress);
}

bool WeaponSlotUI::IsMagazineFull() const {
    int weaponIndex = WeaponsController::GetWeaponIndexForHudSlot(slotIndex);
    const WeaponData* own = WeaponsController::GetWeaponDataAtHudSlot(slotIndex);
    const WeaponUpgrade* stage = own ? own->GetCurrentUpgrade() : nullptr;
    // No weapon, no upgrade or no magazine counts as full, which rules out both the long press and
    // the tip.
    if (!stage || stage->MaxAmmo() <= 0) return true;
    const BaseGunBehavior* gun = GunInHand(weaponIndex);
    return (gun ? gun->CurrentAmmo() : WeaponsController::GetStoredAmmo(weaponIndex)) >= stage->MaxAmmo();
}

void WeaponSlotUI::ReloadByHand() const {
    int weaponIndex = WeaponsController::GetWeaponIndexForHudSlot(slotIndex);
    // The gun in hand reloads itself; a weapon that is put away is reloaded through the
    // controller.
    if (BaseGunBehavior* gun = GunInHand(weaponIndex)) gun->ForceManualReload();
    else WeaponsController::ForceReloadWeapon(weaponIndex);
}

}

/*
 * Connects the parts of the page shown during a run with the events of the level, the weapons and
 * the hero. Init sets up the parts and then subscribes; from then on the events drive the room
 * marks, balances, weapon bar, hit flash and floating texts. PlayShowAnimation and
 * PlayHideAnimation put the parts into a fresh state when the page comes and goes. The type of the
 * current level decides whether the boss bar or the usual upper edge is shown.
 */
#include "game/pages/hud/UIGame.h"

#include "engine/core/Motion.h"
#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "engine/render/Camera.h"
#include "engine/scene/ComponentType.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Label.h"
#include "game/interface/bubbles/TutorialController.h"
#include "game/interface/input/Joystick.h"
#include "game/interface/input/UIGamepadButton.h"
#include "game/interface/widgets/RollingCounter.h"
#include "game/pages/hud/BossBar.h"
#include "game/pages/hud/HitFlash.h"
#include "game/pages/hud/OffscreenTips.h"
#include "game/pages/hud/PausePanel.h"
#include "game/pages/hud/UIRoomIndicator.h"
#include "game/pages/hud/WeaponBarUI.h"
#include "game/rules/campaign/LevelRewardSessionService.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/services/Attention.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/level/LevelController.h"
#include "game/world/level/StageTitle.h"
#include "game/world/signs/FloatingTextController.h"
#include "game/world/signs/GameDropHintService.h"
#include "game/world/weapons/WeaponsController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UIGame)

namespace {

constexpr float GamepadDelay = 0.3f;
constexpr float DropHintStep = 62, DropHintBaseY = -180, DropHintLeft = 40;
constexpr int DropHintsAtOnce = 5;
constexpr float NoAmmoCooldown = 0.35f;
constexpr Vector3 NoAmmoOffset{0, 1.8f, 0};
constexpr float NoAmmoBesideHead = 2;
constexpr Color NoAmmoColor{1, 0.63f, 0.56f};

// 1 for the right, -1 for the left: where a text beside this place is not cut off.
float SideWithRoom(Vector3 place) {
    constexpr float LastWithRoomOnTheRight = 0.55f;
    const Camera* camera = Camera::Main();
    // At 0.6 of the width the text goes to the left, at 0.5 to the right. Without a camera it goes
    // to the right.
    return camera && camera->WorldToViewport(place).x > LastWithRoomOnTheRight ? -1 : 1;
}

}

void UIGame::Init() {
    pausePanel->Init();
    pauseButton->Clicked.Add(this, &UIGame::OnPauseButtonClicked);
    InitJoystick();
    weaponBar->Init();
    LanguageTable::LanguageChanged.Add(this, &UIGame::RefreshAreaText);
    GameDropHintService::Bind(dropHintTemplate.Get(), dropHintHolder.Get(), DropHintStep, DropHintsAtOnce,
                              DropHintBaseY, DropHintLeft);
    // Comes after the parts have been set up, since the handlers use them.
    ListenToTheRun();
    // No event has come yet, so the upper edge is brought up to date by hand.
    RefreshTopHudMode();
}

void UIGame::ListenToTheRun() {
    LevelController::LevelPrepared.Add(this, &UIGame::InitRoomsUI);
    LevelController::RoomReached.Add(this, &UIGame::UpdateReachedRoomUI);
    LevelController::BalanceChanged.Add(this, &UIGame::RefreshBalance);
    // Shots and filled magazines refresh the same counts; only the second also resets the cooldown
    // visuals.
    WeaponsController::AmmoChanged.Add(this, [this] { RefreshWeaponBarBulletCount(false); });
    WeaponsController::MagazinesFilled.Add(this, [this] { RefreshWeaponBarBulletCount(true); });
    WeaponsController::MagazineEmptied.Add(this, &UIGame::ShowNoAmmoFloatingText);
    WeaponsController::HudSlotsChanged.Add(this, &UIGame::RefreshWeaponBarHudSlots);
    CharacterBehaviour::WasHit.Add(this, &UIGame::PlayHitByLightningEffect);
}

void UIGame::InitJoystick() {
    Control::Init(InputType::UIJoystick, Control::ButtonIcons());
    // The page's own canvas stands in when there is no main one.
    joystick->Init(UIController::MainCanvas() ? UIController::MainCanvas() : Canvas());
    Control::EnableMovementControl();
}

void UIGame::PlayShowAnimation() {
    // A pause left over from before must not hold the new run.
    pausePanel->Reset();
    pauseButton->Object().SetActive(true);
    RefreshTopHudMode();
    // The tutorial gets the layer of the offscreen signs for as long as the page is shown;
    // PlayHideAnimation takes it back.
    TutorialController::SetRoomLayer(TipsLayerRoot());
    // The gamepad changes from menu to game buttons 0.3 seconds later.
    CallLater("Gamepad", GamepadDelay, [] {
        UIGamepadButton::EnableTag(UIGamepadButtonTag::Game);
        UIGamepadButton::DisableTag(UIGamepadButtonTag::MainMenu);
    });
}

// Everything that could outlast the run is ended at once here, without fades: hints, pause, signs,
// boss bar and flash.
void UIGame::PlayHideAnimation() {
    TutorialController::SetRoomLayer(nullptr);
    GameDropHintService::Clear();
    pausePanel->Reset();
    offscreenTips->HideAtOnce();
    bossBar->Reset();
    hitFlash->Stop();
}

void UIGame::OnFrame() {
    if (joystick->IsAvailable() && Attention::IsElsewhere()) pausePanel->Open();  // nobody fights unseen
}

void UIGame::OnPauseButtonClicked() {
    if (!CharacterBehaviour::IsDead()) pausePanel->Open();  // the revive page is on its way
}

// ---- rooms ----

void UIGame::InitRoomsUI(int rooms) {
    // The marks of the last level go first; their number may differ. The list is emptied right
    // after, so that no reference to a destroyed mark is used.
    for (const Ref<UIRoomIndicator>& indicator : roomIndicators) Destroy(&indicator->Object());
    roomIndicators.clear();
    for (int i = 0; i < rooms; ++i) {
        auto* indicator = Clone(*roomIndicatorTemplate, roomsHolder.Get()).GetComponent<UIRoomIndicator>();
        indicator->Init();
        roomIndicators.push_back(indicator);
    }
    // The first room counts as reached from the start. With no rooms this does nothing.
    UpdateReachedRoomUI(0);
    RefreshTopHudMode();
}

void UIGame::UpdateReachedRoomUI(int roomReachedIndex) {
    // The index wraps round: with 5 marks, index 7 lights the third. The test for an empty list
    // also keeps the remainder from dividing by zero.
    if (!roomIndicators.empty())
        roomIndicators[static_cast<std::size_t>(roomReachedIndex) % roomIndicators.size()]->SetAsReached();
}

// ---- the upper edge ----

void UIGame::RefreshBalance() {
    UpdateCoinsText(LevelRewardSessionService::GetEffectiveBalance(CurrencyType::Coins));
    UpdateDiamondsText(LevelRewardSessionService::GetEffectiveBalance(CurrencyType::Diamonds));
}
void UIGame::UpdateCoinsText(int newAmount) { coins->Show(newAmount); }
void UIGame::UpdateDiamondsText(int newAmount) { diamonds->Show(newAmount); }

void UIGame::RefreshAreaText() { areaText->SetText(StageTitle::OfRun()); }

void UIGame::RefreshTopHudMode() {
    const LevelData* level = LevelController::CurrentLevelData();
    // No level loaded counts as no boss level.
    bool isBossLevel = level && level->Type() == LevelType::Boss;
    RefreshAreaText();
    for (const Ref<SceneObject>& part : notOnBossLevels) part->SetActive(!isBossLevel);
    // Reset before it is switched off, so that no boss of an earlier level is left in it.
    if (!isBossLevel) bossBar->Reset();
    bossBar->Object().SetActive(isBossLevel);
}

// ---- weapons and hits ----

void UIGame::RefreshWeaponBarBulletCount(bool resetCooldownVisuals) {
    weaponBar->RefreshBulletCount(resetCooldownVisuals);
}
void UIGame::RefreshWeaponBarHudSlots() {
    // The slots may hold other weapons now, so the counts are refreshed after them.
    weaponBar->RefreshHudSlotVisuals();
    weaponBar->RefreshBulletCount(false);
}

void UIGame::PlayHitByLightningEffect() {
    // Called by WasHit, so the hero is taken for granted.
    const CharacterBehaviour& hero = *CharacterBehaviour::GetBehaviour();
    // With 40 of 100 left the flash gets 0.4 and flares to 0.6.
    hitFlash->Play(hero.CurrentHealth() / hero.MaxHealth());
}

void UIGame::ShowNoAmmoFloatingText() {
    CharacterBehaviour* hero = CharacterBehaviour::GetBehaviour();
    // Pulling an empty trigger again and again gives one text per 0.35 seconds at most. Without a
    // hero the wait isn't started.
    if (Time::UnscaledNow() < noAmmoFloatingTextCooldownEndTime || !hero) return;
    noAmmoFloatingTextCooldownEndTime = Time::UnscaledNow() + NoAmmoCooldown;
    Vector3 place = hero->Object().Position() + NoAmmoOffset;
    // The side is chosen from the place above his head, before the shift. The text ends up 1.82 to
    // 2.18 away from him, and the scatter keeps texts in a row from covering each other exactly.
    place.x += Random::Range(-0.18f, 0.18f) + SideWithRoom(place) * NoAmmoBesideHead;
    place.z += Random::Range(-0.06f, 0.06f);
    FloatingTextController::SpawnFloatingText("NoAmmo", LanguageTable::Get("ui_Hud_NoAmmo"), place, {}, 1, NoAmmoColor);
}

void UIGame::FadeAnimation(Fade fade) {
    // One fade at a time. A fade stopped here doesn't reach its end, so its callback isn't called
    // and it doesn't switch the image off.
    fading.Stop();
    fadeImage->Object().SetActive(true);
    fading = StartRoutine(Run(std::move(fade)));
}

// The fade is taken by value: it lives in the routine for as long as that runs, which the lambda's
// references need.
Routine UIGame::Run(Fade fade) {
    co_await Motion::Play(fade.time, [&](float part) {
        // Without an easing the alpha runs evenly.
        fadeImage->SetAlpha(Lerp(fade.startAlpha, fade.targetAlpha, fade.easing ? fade.easing(part) : part));
    });
    if (fade.disableOnComplete) fadeImage->Object().SetActive(false);
    // Last of all, so that an image which the callback switches on again stays on.
    if (fade.callback) fade.callback();
}

// Null without offscreen signs; SetRoomLayer gets null on hiding too.
SceneObject* UIGame::TipsLayerRoot() const { return offscreenTips ? &offscreenTips->Object() : nullptr; }

}

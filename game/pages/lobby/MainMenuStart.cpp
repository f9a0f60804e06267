/*
 * Starts the next level, or first puts the try-out page in front when the level's row offers a gun
 * that the player lacks. After a victory the page comes back, filled from snapshots in the level
 * save, once the main tab is in view. Meanwhile OnFrame counts idle seconds and plays a hint on
 * the words of the start button that is shown; input or a menu that is not free sets it back.
 */
#include "game/pages/lobby/MainMenuStart.h"

#include <algorithm>

#include "engine/core/Motion.h"
#include "engine/core/Time.h"
#include "engine/input/Input.h"
#include "engine/scene/ComponentType.h"
#include "game/interface/framework/InventoryCapacityGuard.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/pages/lobby/WeaponTryOutPanelPage.h"
#include "game/pages/tower/UISpoilsOfWarPanel.h"
#include "game/pages/tower/UITrialTower.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/rules/progression/FunctionUnlockModel.h"
#include "game/rules/tables/ItemTable.h"
#include "game/rules/tables/LevelStatsTable.h"
#include "game/rules/tables/LevelStatsTrialParsers.h"
#include "game/rules/weapons/WeaponQuickSlots.h"
#include "game/services/AudioController.h"
#include "game/services/SaveController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(MainMenuStart)

namespace {

constexpr float IdleSecondsBeforeHint = 6;

// An offer also proves that the page exists, so those who hold one use GetPage's result without
// asking again.
std::optional<WeaponTryOutPanelPage::Offer> ReadOffer(std::string_view trialItem, const std::string& trialValue) {
    auto weapon = LevelStatsTrialItemParser::TryParse(trialItem);
    if (!weapon || !UIController::GetPage<WeaponTryOutPanelPage>()) return std::nullopt;
    return WeaponTryOutPanelPage::Offer{weapon->itemId, weapon->count, weapon->displayLevel, trialValue};
}

// An item without a row counts as not owned, and its offer stands.
bool HasAlready(int itemId) {
    const ItemTableRow* item = ItemTable::Get(itemId);
    return item && WeaponQuickSlots::HasUsableInventoryInstance(WeaponQuickSlots::GetWeapon(item->WeaponId));
}

// None for a gun that he carries or has taken off: nothing would be lent.
std::optional<WeaponTryOutPanelPage::Offer> OfferOfNextLevel() {
    const auto& campaign = LevelSave::Get();
    const LevelStatsTableRow* row = LevelStatsTable::Get(campaign.WorldIndex, campaign.LevelIndex);
    // A level without a row has no offer, and the start button then goes straight into the level.
    auto offer = row ? ReadOffer(row->TrialItem, row->TrialValue) : std::nullopt;
    return offer && HasAlready(offer->itemId) ? std::nullopt : offer;
}

void StartLevel() { MainMenuFlowService::StartGameFromMainMenu(); }

}

void MainMenuStart::Init(UIMainMenu& page) {
    MainMenuArea::Init(page);
    startButton->Clicked.Add(this, &MainMenuStart::OnMainMenuStartGameClicked);
    start01Button->Clicked.Add(this, &MainMenuStart::OnMainMenuStartGameClicked);
    challengeButton->Clicked.Add(this, &MainMenuStart::OnStart01TrialChallengeClicked);
}

void MainMenuStart::RefreshDisplay(const MainMenuDisplayState&, bool) {
    // One of the two groups is on and the other off; ShownStartWords picks its button by that.
    bool hasTower = FunctionUnlockModel::IsFeatureUnlocked(FunctionUnlockFeature::GameplayHunt);
    start->SetActive(!hasTower);
    start01->SetActive(hasTower);
}

// While another tab slides in, the buttons are still to be seen. A finger may have lain on one of them when another
// opened what lies over the lobby now.
bool MainMenuStart::CanStart() const {
    return Menu().IsMainTabSelected() && !Menu().IsTabSliding() && !UIController::IsDisplayed<UITrialTower>() &&
           !UIController::IsDisplayed<UISpoilsOfWarPanel>() && !CoversMenu();
}

bool MainMenuStart::CoversMenu() const { return UIController::IsDisplayed<WeaponTryOutPanelPage>(); }

void MainMenuStart::OnMainMenuStartGameClicked() {
    // CanStart is asked first, so a tap that does not count never reaches the guard.
    if (!CanStart() || !InventoryCapacityGuard::CheckWeaponsTabOrPrompt()) return;
    AudioController::PlayButtonSound();
    auto offer = OfferOfNextLevel();
    if (!offer) return StartLevel();
    // The page is filled before it is shown. StartLevel goes along as its callback, since this
    // method ends without starting the level.
    UIController::GetPage<WeaponTryOutPanelPage>()->PresentForMainMenuFlow(std::move(*offer), &StartLevel);
    UIController::ShowPage<WeaponTryOutPanelPage>();
}

// Over the lobby itself; a player who was led to another tab finds it when he comes back.
void MainMenuStart::TryShowWeaponTryOutVictoryPanel() {
    auto& campaign = LevelSave::Get();
    // The order matters: the exchange clears the flag, so it must not happen on another tab. There
    // the flag stays set, and OnMainTabOpened tries again later.
    if (!Menu().IsMainTabSelected() || !std::exchange(campaign.PendingShowWeaponTryOutVictoryPanel, false)) return;
    // The cleared flag has changed the level save, so this comes before the offer is read: it is
    // needed even when the snapshots yield none.
    SaveController::MarkAsSaveIsRequired();
    auto offer = ReadOffer(campaign.WeaponTryOutTrialItemSnapshot, campaign.WeaponTryOutTrialValueSnapshot);
    if (!offer) return;
    UIController::GetPage<WeaponTryOutPanelPage>()->PresentForVictoryFlow(
        std::move(*offer), [menu = Ref(&Menu())] { menu->ApplyTrialVictoryDirectShopEntry(); });
    UIController::ShowPage<WeaponTryOutPanelPage>();
}

void MainMenuStart::OnStart01TrialChallengeClicked() {
    if (!CanStart()) return;
    TrialChallengeClicked.Raise();
    UIController::ShowPage<UITrialTower>();
}

// ---- the hint ----

void MainMenuStart::OnFrame() {
    // A running hint is also broken off here, in the very frame in which the player does
    // something.
    if (!Menu().IsFree() || DidMainMenuReceiveInteractionThisFrame()) return ResetStartIdleHintState();
    startIdleHintIdleSeconds += Time::UnscaledDelta();
    if (startIdleHintIdleSeconds < IdleSecondsBeforeHint || startIdleHint.IsRunning()) return;
    // The count starts again together with the hint, not after it. The hint takes about 0.51
    // seconds, so a player who stays idle sees one begin roughly every six seconds.
    startIdleHintIdleSeconds = 0;
    startIdleHint = StartRoutine(CoPlayStartIdleHint());
}

bool MainMenuStart::DidMainMenuReceiveInteractionThisFrame() const {
    constexpr InputDevice Devices[] = {InputDevice::Keyboard, InputDevice::Mouse, InputDevice::Touch,
                                       InputDevice::Gamepad};
    return std::ranges::any_of(Devices, &Input::GaveInput);
}

void MainMenuStart::ResetStartIdleHintState() {
    startIdleHintIdleSeconds = 0;
    // Only a hint cut short can leave the words at an odd size, such as 1.12. With none running
    // there is nothing to put back, and the search for the words is spared.
    if (!startIdleHint.IsRunning()) return;
    startIdleHint.Stop();
    ShownStartWords().SetLocalScale(1);
}

Routine MainMenuStart::CoPlayStartIdleHint() {
    struct Step {
        float from, to, seconds;
    };
    // Each step begins at the scale where the one before ended, and the last ends at 1, so the
    // words neither jump between steps nor keep a changed size. The array lives in the coroutine's
    // frame across the waits, which is why the lambda may hold a step by reference.
    constexpr Step Steps[] = {
        {1, 1.12f, 0.105f}, {1.12f, 0.94f, 0.1f}, {0.94f, 1.06f, 0.1f}, {1.06f, 0.97f, 0.095f}, {0.97f, 1, 0.11f}};
    for (const Step& step : Steps)
        co_await Motion::PlayUnscaled(step.seconds, [this, &step](float part) {
            ShownStartWords().SetLocalScale(Lerp(step.from, step.to, Motion::EaseOutBack(part)));
        });
}

// Looked up anew for each change of scale, so it follows the group that is active at that moment.
// Both start buttons need a child named "Row".
SceneObject& MainMenuStart::ShownStartWords() const {
    return *(start01->IsActive() ? start01Button : startButton)->Object().FindChild("Row");
}

}

/*
 * Plays the results of a failed run. PlayShowAnimation first claims what was collected; ShowRun
 * then takes one snapshot of the state and shows it in stages: header, cards, the offer of what
 * was left behind, and at last the strengthen hub with the close button. The ways out choose a
 * menu tab and meet in Settle, which exits once per showing. A way that fails its own check
 * returns early and leaves the page open.
 */
#include "game/pages/results/UIFailPanel.h"

#include "engine/scene/ComponentType.h"
#include "game/interface/framework/FloatTips.h"
#include "game/interface/framework/FunctionUnlockGate.h"
#include "game/interface/framework/PageParts.h"
#include "game/pages/equipment/FailPanelNavigation.h"
#include "game/pages/parcels/ParcelChoice.h"
#include "game/pages/results/Entrances.h"
#include "game/pages/results/LostPanel.h"
#include "game/pages/results/RewardRow.h"
#include "game/pages/results/StrengthenHub.h"
#include "game/pages/results/WeaponTally.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/tables/ItemTable.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/rules/weapons/WeaponUpgradeChecker.h"
#include "game/services/SaveController.h"
#include "game/world/level/StageTitle.h"
#include "game/world/weapons/WeaponTryOutSessionService.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UIFailPanel)

namespace {

constexpr float CloseFadeSeconds = 0.25f;

}

void UIFailPanel::Init() {
    closeBtn->Clicked.Add(this, &UIFailPanel::OnCloseClicked);
    lostPanel->GetBtn().Clicked.Add(this, &UIFailPanel::OnClaimLostPanel);
    // Giving up needs nothing but closing: no claim is made, and ShowRun goes on when the panel is
    // gone.
    lostPanel->AbandonBtn().Clicked.Add(lostPanel.Get(), &LostPanel::Close);
    PageParts parts(*this);
    parts.OnClick("MakeWeapons", this, &UIFailPanel::OnMakeWeaponsNavigateToWorkshop);
    parts.OnClick("UpgradeWeapons", this, &UIFailPanel::OnUpgradeWeaponsNavigateToItemDetails);
    parts.OnClick("PurchaseWeapons", this, &UIFailPanel::OnPurchaseWeaponsNavigateToShop);
}

void UIFailPanel::PlayShowAnimation() {
    // ShowRun builds its state after this claim, so BuildState must still report the collected
    // things once they are claimed.
    flowController.ClaimCollectedRewards();
    levelCountText->SetText(StageTitle::OfRunAndRoom());
    StopAllRoutines();
    StartRoutine(ShowRun());
}

void UIFailPanel::PlayHideAnimation() {
    StopAllRoutines();
    strengthen->Hide();
}

Routine UIFailPanel::ShowRun() {
    // A local of the coroutine, so it survives the waits below and the cards and the offer come
    // from the same snapshot.
    FailPanelRewardState state = flowController.BuildState();
    isSettled = false;
    resources->Clear();
    weapons->Clear();
    noRespurcesText->SetActive(false);
    noWeaponText->SetActive(false);
    strengthen->Hide();
    lostParcel->Object().SetActive(state.LostParcel > 0);
    if (state.LostParcel > 0) lostParcel->Show(state.LostParcel);
    lostPanel->CloseAtOnce();
    // Off until the offer is settled, so nobody can close the page past it.
    closeBtn->SetInteractable(false);
    auto* closeGroup = closeBtn->GetComponent<CanvasGroup>();
    closeGroup->SetAlpha(0);
    for (const Ref<CanvasGroup>& part : rewardParts) part->SetAlpha(0);

    for (const Ref<RectTransform>& part : header) StartRoutine(Entrances::DropIn(part));
    co_await UnscaledSeconds(0.5f);
    StartRoutine(Entrances::FadeInOneByOne(rewardParts));
    co_await UnscaledSeconds(0.25f);
    ShowCards(state);
    co_await UnscaledSeconds(0.35f);

    // Awaited, so the hub and the close button come only after the panel has closed. With nothing
    // left behind this stage is skipped.
    if (!state.Unpicked.IsEmpty()) co_await lostPanel->Offer(state.Unpicked);
    strengthen->ComeIn();
    closeBtn->SetInteractable(true);
    co_await Entrances::FadeIn(closeGroup, CloseFadeSeconds);
}

void UIFailPanel::ShowCards(const FailPanelRewardState& state) {
    resources->Merge(CurrencyController::CoinItemId, state.CollectedCoins);
    resources->Merge(CurrencyController::DiamondItemId, state.CollectedDiamonds);
    WeaponTally tally = WeaponTally::Count(state.CollectedWeapons, state.CollectedWeaponIsFragment);
    // Add makes a card for each entry of the tally. The loose items further down go through Merge,
    // so they raise the number on a card of the same item instead of making a second one.
    for (const auto& [itemId, count] : tally.fragments) resources->Add(itemId, count);
    for (const auto& [itemId, count] : tally.weapons) weapons->Add(itemId, count);
    // All that was picked up is his already, and he wants to see that it is not lost.
    for (const auto& [itemId, count] : state.CollectedItems) ShowItem(itemId, count);
    noRespurcesText->SetActive(resources->IsEmpty());
    noWeaponText->SetActive(weapons->IsEmpty());
}

void UIFailPanel::ShowItem(int itemId, int count) {
    (ItemTable::IsWeaponBigType(ItemTable::Get(itemId)) ? weapons : resources)->Merge(itemId, count);
}

// ---- what was left lying ----

void UIFailPanel::OnClaimLostPanel() {
    // Fetched before the claim, so the cards show what was there even if the state is empty
    // afterwards.
    UnpickedRewards taken = flowController.BuildState().Unpicked;
    flowController.ClaimUnpickedRewards();
    resources->Merge(CurrencyController::CoinItemId, taken.coins);
    resources->Merge(CurrencyController::DiamondItemId, taken.diamonds);
    for (const auto& [item, count] : taken.items) ShowItem(item.itemId, count);
    // A row that was empty may just have got its first card, so both notes are decided again.
    noRespurcesText->SetActive(resources->IsEmpty());
    noWeaponText->SetActive(weapons->IsEmpty());
    lostPanel->Close();
}

// ---- the ways out ----

void UIFailPanel::OnCloseClicked() { Settle(MainMenuTab::Main); }

void UIFailPanel::OnPurchaseWeaponsNavigateToShop() {
    // If access is refused the page stays as it is, and the other ways out still work.
    if (!FunctionUnlockGate::TryAccess(FunctionUnlockFeature::CommerceShop)) return;
    // The wish is stored and the save requested before Settle, because that starts the exit.
    LevelSave::Get().ShopWeaponPurchaseScrollCenterPending = true;
    SaveController::MarkAsSaveIsRequired();
    Settle(MainMenuTab::Shop);
}

void UIFailPanel::OnUpgradeWeaponsNavigateToItemDetails() {
    // A weapon that was lent for the run is none of his.
    WeaponTryOutSessionService::TryRestoreAfterRun();
    // Has to follow the restore: picked earlier, the choice could fall on the lent weapon. With
    // nothing to upgrade a tip appears, and the page stays open.
    ItemData* weapon = WeaponUpgradeChecker::TryPickHudEquippedUpgradeableWeaponPreferHighestLevel();
    if (!weapon) return FloatTips::Show(LanguageTable::Get("ui-fail-strengthen-no-upgradeable-weapon"));
    FailPanelWeaponUpgradeNavigation::SetPending(weapon);
    Settle(MainMenuTab::Equip);
}

void UIFailPanel::OnMakeWeaponsNavigateToWorkshop() {
    if (!FunctionUnlockGate::TryAccess(FunctionUnlockFeature::FeatureWorkshop)) return;
    // Set before Settle, so the request is there when the menu opens on the Equip tab.
    FailPanelMakeWeaponsNavigation::SetPending();
    Settle(MainMenuTab::Equip);
}

// All ways out end here, and only the first call passes; ShowRun clears the flag. The tab is set
// before the exit, so the menu knows it when it starts.
void UIFailPanel::Settle(MainMenuTab nextTab) {
    // The scene goes on until the end of the frame, and so do presses.
    if (std::exchange(isSettled, true)) return;
    MainMenuFlowService::SetFirstTab(nextTab);
    flowController.ClaimCollectedRewardsAndExit();
}

}

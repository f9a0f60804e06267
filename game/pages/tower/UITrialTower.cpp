/*
 * Shows one floor of the tower at a time and starts a run on it with the privileges that are
 * ticked. Opening the page loads the sorted floor ids; an index into that list then decides the
 * labels, the arrows, the spoils panel and the floor that is started. The toggles themselves hold
 * the choice of privileges, and cost, texts and the highest floor are read from them anew after a
 * change. Sweeping lowers that highest floor by one, so its toggle resets the index, while the
 * other two leave the floor alone.
 */
#include "game/pages/tower/UITrialTower.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"
#include "game/interface/framework/FloatTips.h"
#include "game/interface/framework/UIController.h"
#include "game/interface/widgets/RecommendedPower.h"
#include "game/pages/start/MainMenuFlowService.h"
#include "game/pages/tower/UISpoilsOfWarPanel.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/rules/campaign/TrialLevelFlowService.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/tables/GlobeTable.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/world/level/StageTitle.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UITrialTower)

namespace {

// The index is the place of a privilege: 0 for the chest bonus, 1 for the sweep, 2 for the chest
// that opens by itself. The cost labels and the toggles in GetActivePrivilegeCostTotal follow the
// same order, so a change of order has to be made in all of them. The index is not checked and
// must stay below 3.
int CostOf(std::size_t privilege) {
    constexpr int Costs[] = {GlobeTable::TowerBonusTickets, GlobeTable::TowerSweepTickets,
                             GlobeTable::TowerParcelTickets};
    return GlobeTable::GetValue(Costs[privilege], 0);
}

int OwnedTickets() { return InventoryFlowRuntime::Model().GetItemCount(TrialLevelFlowService::TrialPrivilegeItemId()); }

std::string Times(int count) { return LanguageTable::Format("ui-count-times", count); }

}

void UITrialTower::Init() {
    prevButton->Clicked.Add(this, &UITrialTower::OnPrevLevelClicked);
    nextButton->Clicked.Add(this, &UITrialTower::OnNextLevelClicked);
    closeButton->Clicked.Add(this, &UITrialTower::OnCloseClicked);
    spoilsButton->Clicked.Add(this, &UITrialTower::OnTrialSpoilsTipsClicked);
    // Both buttons share one handler, since RefreshPrivilegeBar shows just one of them at a time.
    for (const Ref<Button>& button : {startButton, needStartButton})
        button->Clicked.Add(this, &UITrialTower::OnTrialStartBattleClicked);
    chestBonusToggle->Changed.Add(this, &UITrialTower::OnChestBonusToggleChanged);
    sweepToggle->Changed.Add(this, &UITrialTower::OnSweepToggleChanged);
    autoChestToggle->Changed.Add(this, &UITrialTower::OnAutoChestToggleChanged);
    // Each label's index goes straight into CostOf, so there may be at most three labels.
    for (std::size_t i = 0; i < lineCountTexts.size(); ++i) lineCountTexts[i]->SetText(Times(CostOf(i)));
    for (const Ref<Graphic>& glow : treasureGlows) glow->SetAlpha(0);
    Object().SetActive(false);
}

void UITrialTower::PlayShowAnimation() {
    // The ids have to be there first, because ResetPreview looks up the player's floor in them.
    sortedTrialLevelIds = TrialLevelFlowService::SortedFloors();
    ResetPreview();
    RefreshPrivilegeBar();
    RefreshOwnedTicketCount();
}

// Tickets that change while the page is off are not missed, as PlayShowAnimation reads the count
// again.
void UITrialTower::OnEnabled() { InventoryFlowRuntime::Model().ItemUpdated.Add(this, &UITrialTower::OnItemUpdated); }
void UITrialTower::OnDisabled() {
    InventoryFlowRuntime::Model().ItemUpdated.Remove(this, &UITrialTower::OnItemUpdated);
}

void UITrialTower::OnItemUpdated(int itemId, int) {
    if (itemId == TrialLevelFlowService::TrialPrivilegeItemId()) RefreshOwnedTicketCount();
}

void UITrialTower::RefreshOwnedTicketCount() { ticketCountText->SetText(Times(OwnedTickets())); }

void UITrialTower::OnCloseClicked() { UIController::HidePage<UITrialTower>(); }

void UITrialTower::OnTrialSpoilsTipsClicked() {
    if (!sortedTrialLevelIds.empty())
        UISpoilsOfWarPanel::ShowForTrialLevel(sortedTrialLevelIds[static_cast<std::size_t>(previewIndex)]);
}

// ---- the floor that is shown ----

int UITrialTower::GetChallengeIndexInSorted() const {
    // The saved row is first resolved to a floor id, then looked up. With floors 11, 12, 13 and a
    // row that resolves to 13, the result is 2.
    int current = TrialLevelFlowService::ResolveTrialLevelIdToLoad(LevelSave::Get().TrialChallengeRowId);
    return static_cast<int>(std::ranges::find(sortedTrialLevelIds, current) - sortedTrialLevelIds.begin());
}

int UITrialTower::GetPreviewCapIndexInSorted() const {
    // A player at index 3 may fight floors 0 to 3 but sweep only 0 to 2. At index 0 a sweep gives
    // -1, as there is no floor below.
    return IsSweeping() ? GetChallengeIndexInSorted() - 1 : GetChallengeIndexInSorted();
}

// The index is not checked; callers first make sure that the list has floors.
const TrialLevelTableRow& UITrialTower::FloorAt(int index) const {
    return *TrialLevelTable::Get(sortedTrialLevelIds[static_cast<std::size_t>(index)]);
}

// Goes to the highest floor allowed. It may switch the sweep off without redrawing the privilege
// bar, so both callers refresh the bar right after it.
void UITrialTower::ResetPreview() {
    // Nothing has been beaten that could be swept.
    if (GetPreviewCapIndexInSorted() < 0) sweepToggle->SetOnSilently(false);
    // The cap is read again because switching the sweep off raises it: at the first floor it goes
    // from -1 to 0.
    previewIndex = GetPreviewCapIndexInSorted();
    RefreshLevel();
}

void UITrialTower::ShiftPreview(int step) {
    // Clamping needs a cap of at least 0. This holds because a sweep with a cap of -1 is refused
    // or switched off beforehand.
    previewIndex = std::clamp(previewIndex + step, 0, GetPreviewCapIndexInSorted());
    RefreshLevel();
}

void UITrialTower::RefreshLevel() {
    if (sortedTrialLevelIds.empty()) return;
    const TrialLevelTableRow& row = FloorAt(previewIndex);
    levelNameText->SetText(StageTitle::OfFloor(row));
    RecommendedPower::Show(*recommendedPowerText, row.Power);
    weaponLevelText->SetText(LanguageTable::Format("ui_Hunt_WeaponLevel", row.WeaponLevelMin, row.WeaponLevelMax));
    chestLevelText->SetText(LanguageTable::Format("ui_Hunt_ChestLevel", row.BoxRewardLevel));
    // The arrows stop at the same bounds as ShiftPreview: with a cap of 3, index 3 can only go
    // back.
    prevButton->SetInteractable(previewIndex > 0);
    nextButton->SetInteractable(previewIndex < GetPreviewCapIndexInSorted());
    RefreshSweepText();
    RefreshChestProbabilityTexts();
}

void UITrialTower::RefreshSweepText() {
    // With the sweep on, this is the floor on show; with it off, the one a sweep would start from,
    // just below the player's own. Below 0 there is no floor to name, and the plain label is used.
    int swept = IsSweeping() ? previewIndex : GetChallengeIndexInSorted() - 1;
    sweepText->SetText(swept < 0 ? LanguageTable::Get("label_sweep")
                                 : LanguageTable::Format("label_sweep_floor", FloorAt(swept).NameParam));
}

void UITrialTower::RefreshChestProbabilityTexts() {
    if (sortedTrialLevelIds.empty()) return;
    const TrialLevelTableRow& row = FloorAt(previewIndex);
    const auto& rolls = chestBonusToggle->IsOn() ? row.DropBoxLuxuryRolls : row.DropBoxRolls;
    for (std::size_t i = 0; i < treasures.size(); ++i) {
        // Parcels without a roll are hidden: three rolls on five parcels leave the first three.
        // The weight is printed as a percentage just as it stands in the table, so it reads as a
        // chance only if the weights of a floor add up to 100.
        treasures[i]->SetActive(i < rolls.size());
        if (i < rolls.size())
            treasures[i]
                ->GetComponentInChildren<Label>(Include::Inactive)
                ->SetText(fmt::format("{}%", rolls[i].Weight));
    }
}

// ---- privileges ----

void UITrialTower::OnChestBonusToggleChanged(bool isOn) {
    // A quick second tap would otherwise leave two routines writing the same alpha and scale.
    boxSwitch.Stop();
    boxSwitch = StartRoutine(SwitchBoxes(isOn));
    RefreshChestProbabilityTexts();
    RefreshPrivilegeBar();
}

// The parcels hop, and the light of the better ones comes or goes.
Routine UITrialTower::SwitchBoxes(bool isBonus) {
    // The scale swells to 1.1 halfway, where the sine is 1, and returns to 1, while the glow runs
    // from 0 to 1 or back.
    co_await Motion::PlayUnscaled(0.25f, [this, isBonus](float part) {
        for (const Ref<Graphic>& glow : treasureGlows) glow->SetAlpha(isBonus ? part : 1 - part);
        // The sine of a rounded Pi is not exactly 0, so the last step sets a clean 1.
        for (const Ref<SceneObject>& treasure : treasures)
            treasure->SetLocalScale(part == 1 ? 1 : 1 + 0.1f * std::sin(Pi * part));
    });
}

void UITrialTower::OnSweepToggleChanged(bool isOn) {
    // The toggle is already on here, so the cap is that of a sweep. ResetPreview would switch it
    // off as well, but without telling the player why.
    if (isOn && GetPreviewCapIndexInSorted() < 0) {
        sweepToggle->SetOnSilently(false);
        return FloatTips::Show(LanguageTable::Get("ui_TrialTower_SweepNeedClearOne", "至少通过一关"));
    }
    // The cap has moved by one: for a player at index 3 the page goes to 2 when the sweep comes on
    // and back to 3 when it goes off.
    ResetPreview();
    RefreshPrivilegeBar();
}

void UITrialTower::OnAutoChestToggleChanged(bool) { RefreshPrivilegeBar(); }

int UITrialTower::GetActivePrivilegeCostTotal() const {
    const Toggle* toggles[] = {chestBonusToggle.Get(), sweepToggle.Get(), autoChestToggle.Get()};
    int total = 0;
    for (std::size_t i = 0; i < std::size(toggles); ++i)
        if (toggles[i]->IsOn()) total += CostOf(i);
    return total;
}

void UITrialTower::RefreshPrivilegeBar() {
    // The toggles are asked, not the total, so a privilege that costs 0 still brings up the button
    // for privileges.
    bool isAnyOn = chestBonusToggle->IsOn() || IsSweeping() || autoChestToggle->IsOn();
    totalCostText->SetText(Times(GetActivePrivilegeCostTotal()));
    needStartText->SetTextId(IsSweeping() ? "label_sweep" : "label_challenge");
    startButton->Object().SetActive(!isAnyOn);
    needStartButton->Object().SetActive(isAnyOn);
}

// ---- into the floor ----

Button* UITrialTower::GetActiveStartBattleButton() const {
    return needStartButton->Object().IsActive() ? needStartButton.Get() : startButton.Get();
}

void UITrialTower::OnTrialStartBattleClicked() {
    if (sortedTrialLevelIds.empty()) return;
    // Floor and cost are fixed at the tap. The callback below copies the cost, so a toggle changed
    // later cannot alter what is paid.
    int floor = sortedTrialLevelIds[static_cast<std::size_t>(previewIndex)], cost = GetActivePrivilegeCostTotal();
    // This only compares; the tickets are taken when the callback runs. Without privileges the
    // cost is 0 and no tickets are needed.
    if (OwnedTickets() < cost)
        return FloatTips::Show(LanguageTable::Get("ui_TrialTower_PrivilegeItemShortage", "道具不足"));
    auto begin = [cost] {
        TrialStartClicked.Raise();
        TrialLevelFlowService::PayTickets(cost);
    };
    MainMenuFlowService::StartTrialChallengeFromMainMenu({.beforeStart = begin,
                                                          .rowId = floor,
                                                          .isSweep = IsSweeping(),
                                                          .opensChestByItself = autoChestToggle->IsOn(),
                                                          .hasChestBonus = chestBonusToggle->IsOn()});
}

}

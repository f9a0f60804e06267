/*
 * Plays the results of a won run as one routine: header, rewards, the offer of what was left
 * behind, the parcel, then the buttons. SetData has to come before the page is shown, since these
 * steps read the stored run. Rewards are merged into two rows, and the panel grows with them, also
 * when the offer adds more later. The ways out meet in Leave, which raises MenuWanted once per
 * showing; opening the parcel for diamonds first checks room, price and contents, and takes the
 * payment only then.
 */
#include "game/pages/results/UIComplete.h"

#include "engine/core/Motion.h"
#include "engine/core/Numbers.h"
#include "engine/scene/ComponentType.h"
#include "engine/ui/Sight.h"
#include "game/interface/framework/FloatTips.h"
#include "game/interface/framework/InventoryCapacityGuard.h"
#include "game/interface/input/UIGamepadButton.h"
#include "game/pages/equipment/BackpackNavigation.h"
#include "game/pages/parcels/ChestReplacementPanel.h"
#include "game/pages/parcels/UIChestPreviewTips.h"
#include "game/pages/results/DroppedChest.h"
#include "game/pages/results/Entrances.h"
#include "game/pages/results/LostPanel.h"
#include "game/pages/results/RewardRow.h"
#include "game/pages/results/WeaponTally.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/parcels/ChestSlotController.h"
#include "game/rules/shop/RewardedAd.h"
#include "game/rules/tables/ChestInfoTable.h"
#include "game/rules/tables/ItemTable.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/services/AudioController.h"
#include "game/services/platform/AdsManager.h"
#include "game/world/level/LevelController.h"
#include "game/world/level/StageTitle.h"
#include "game/world/level/loot/ChestLootVisualHelper.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UIComplete)

namespace {

constexpr float GrowSeconds = 0.3f, WeaponRowHeight = 330, SecondLineHeight = 241;
constexpr float ExperienceSeconds = 1.2f, ExperienceDelay = 0.1f;
constexpr float ButtonFadeSeconds = 0.25f;

// Without a table row the result is a default ItemAmount, which is why the price is asked for
// IsSomething before it is checked or charged.
ItemAmount PriceOf(int chestItemId) {
    const ChestInfoTableRow* row = ChestLootVisualHelper::ResolveChestInfoRow(nullptr, chestItemId);
    return row ? ItemAmount{row->DiamondItemId, row->DiamondSkipCost()} : ItemAmount{};
}

// Turns two edges into a centre and a width, which fits a rect with its pivot in the middle: -125
// and 505 give x = 190 and a width of 630. The height on the page stays as it is.
void Span(Button& button, float left, float right) {
    auto* rect = RectTransform::Of(button.Object());
    rect->SetAnchoredPosition({(left + right) / 2, rect->AnchoredPosition().y});
    rect->SetWidth(right - left);
}

}

void UIComplete::Init() {
    claimButton->Clicked.Add(this, &UIComplete::OnContinueButtonClicked);
    newOpenButton->Clicked.Add(this, &UIComplete::OpenParcelForDiamonds);
    openButton->Clicked.Add(this, &UIComplete::Leave);  // it is open, and the lobby shows what is in it
    chest->LookButton().Clicked.Add(this, [this] { UIChestPreviewTips::OpenContents(run.droppedChestItemId); });
    lostPanel->GetBtn().Clicked.Add(this, &UIComplete::OnLostPanelGet);
    lostPanel->AbandonBtn().Clicked.Add(this, &UIComplete::OnLostPanelAbandon);
    changePanel->Init();
    changePanel->Settled.Add(this, &UIComplete::Leave);
    BackpackNavigation::LobbyWanted.Add(this, &UIComplete::Leave);
    changeTreasure->GetComponent<Button>()->Clicked.Add(changePanel.Get(), &ChestReplacementPanel::Open);
    // These heights are the base to which SetHeights adds. They have to be read before anything
    // has grown, or the extra height would be counted twice.
    for (const Ref<RectTransform>& part : growing) smallHeights.push_back(part->Height());
    smallResourceHeight = resourceView->Height();
}

void UIComplete::UpdateExperienceLabel(int experienceGained) {
    experienceGainedText->SetText(LocalizedNumberFormatter::Format(experienceGained));
}

void UIComplete::PlayShowAnimation() {
    // A page that is shown again would otherwise have two sequences writing to the same parts.
    StopAllRoutines();
    StartRoutine(ShowRun());
}

void UIComplete::PlayHideAnimation() { StopAllRoutines(); }

// ---- what it shows, one thing after the other ----

Routine UIComplete::ShowRun() {
    PrepareParts();
    ChooseButtons();
    for (const Ref<RectTransform>& part : header) StartRoutine(Entrances::DropIn(part));
    co_await UnscaledSeconds(0.6f);
    StartRoutine(Entrances::FadeInOneByOne(rewardParts));
    co_await UnscaledSeconds(0.25f);
    // Not awaited: the count takes 0.1 + 1.2 = 1.3 s and goes on while the cards come up.
    StartRoutine(CountExperience());
    ShowCards();
    co_await UnscaledSeconds(0.35f);
    // Waits until the panel has closed, so whatever is taken from it is in the rows before the
    // parcel appears.
    co_await OfferUnpicked();
    if (HasParcel()) co_await ShowParcel();
    co_await ShowButtons();
    // The page counts as opened, and the gamepad changes its tags, only when the buttons can be
    // pressed.
    UIController::OnPageOpened(this);
    UIGamepadButton::EnableTag(UIGamepadButtonTag::Complete);
    UIGamepadButton::DisableTag(UIGamepadButtonTag::Game);
}

void UIComplete::PrepareParts() {
    isLeaving = false;
    levelText->SetText(run.completeTapStageTitleOverride.empty()
                           ? StageTitle::OfLevel(run.currentWorld - 1, run.currentLevel - 1)
                           : run.completeTapStageTitleOverride);
    experienceGainedText->SetText(LanguageTable::Format("ui-reward-plus", 0));
    for (const Ref<CanvasGroup>& part : rewardParts) part->SetAlpha(0);
    resources->Clear();
    weapons->Clear();
    weaponPart->SetActive(false);
    growth.Stop();
    SetHeights(0, 0);
    chest->Object().SetActive(false);
    changeTreasure->SetActive(false);
    lostPanel->CloseAtOnce();
    buttons->SetAlpha(0);
    buttons->SetInteractable(false);
}

// There are three cases. A free parcel shows openButton alone. One that is not free and has a tier
// above 1 shows claimButton and newOpenButton together, with the price. Anything else, also a run
// without a parcel, shows claimButton alone in the middle.
void UIComplete::ChooseButtons() {
    bool isFree = HasParcel() && run.opensParcelForFree;
    bool isForSale = HasParcel() && !isFree && ChestSlotController::TierOf(run.droppedChestItemId) > 1;
    openButton->Object().SetActive(isFree);
    claimButton->Object().SetActive(!isFree);
    newOpenButton->Object().SetActive(isForSale);
    // Where one is used to claiming nothing is paid.
    if (isForSale) Span(*claimButton, -125, 505);
    else Span(*claimButton, -190, 190);
    if (isForSale) openCost->Show(PriceOf(run.droppedChestItemId));
}

// The order of the calls is the order of the cards within each row: coins, diamonds and fragments
// come before loose items. Merge skips zero amounts, so a run without diamonds gets no card for
// them. MakeRoom comes last because it looks at the filled rows.
void UIComplete::ShowCards() {
    resources->Merge(CurrencyController::CoinItemId, run.collectedMoney);
    resources->Merge(CurrencyController::DiamondItemId, run.collectedDiamonds);
    WeaponTally tally = WeaponTally::Count(run.collectedCards, run.collectedCardsIsFragment);
    for (const auto& [itemId, count] : tally.fragments) resources->Merge(itemId, count);
    for (const auto& [itemId, count] : tally.weapons) ShowItem(itemId, count);
    // The parcel is shown by itself.
    for (const auto& [itemId, count] : run.collectedItems)
        if (itemId != run.droppedChestItemId) ShowItem(itemId, count);
    MakeRoom();
}

void UIComplete::ShowItem(int itemId, int count) {
    (ItemTable::IsWeaponBigType(ItemTable::Get(itemId)) ? weapons : resources)->Merge(itemId, count);
}

void UIComplete::MakeRoom() {
    // The weapon row fades in once, with its first card. Later calls find it active and only
    // adjust the heights.
    if (!weapons->IsEmpty() && !weaponPart->IsActiveSelf()) {
        weaponPart->SetActive(true);
        StartRoutine(Entrances::FadeIn(weaponPart->GetComponent<CanvasGroup>(), GrowSeconds));
    }
    // Starts from the heights that SetHeights stored last, so a call in the middle of a growth
    // goes on from there without a jump.
    float line = secondLineHeight, lineGoal = resources->HasSecondLine() ? SecondLineHeight : 0;
    float row = weaponRowHeight, rowGoal = weapons->IsEmpty() ? 0 : WeaponRowHeight;
    growth.Stop();
    // The start and goal values are captured by copy, because the locals are gone while the
    // routine still runs.
    growth = StartRoutine(Motion::PlayUnscaled(GrowSeconds, [=, this](float part) {
        float eased = Motion::EaseOut(part);
        SetHeights(Lerp(line, lineGoal, eased), Lerp(row, rowGoal, eased));
    }));
}

// Above a small panel there is room for a larger Maple with her parcel, and all of it stands lower. Above a large one
// they are smaller.
void UIComplete::SetHeights(float secondLine, float weaponRow) {
    constexpr float Lower = 205, Larger = 0.25f, Smaller = 0.4f;
    secondLineHeight = secondLine;
    weaponRowHeight = weaponRow;
    for (std::size_t i = 0; i < growing.size(); ++i) growing[i]->SetHeight(smallHeights[i] + secondLine + weaponRow);
    resourceView->SetHeight(smallResourceHeight + secondLine);
    RectTransform::Of(*weaponPart)->SetAnchoredPosition({0, -secondLine});
    // 1 with no extra height: middle moves down 205 and the guests scale to 1.25. The weapon row
    // alone gives 0, so nothing moves and the scale is 1. With the second line too it is 1 - 571 /
    // 330, about -0.73: middle moves up by about 150 and the guests shrink to about 0.71.
    float missing = 1 - (secondLine + weaponRow) / WeaponRowHeight;
    middle->SetAnchoredPosition({0, -Lower * missing});
    for (const Ref<SceneObject>& guest : guests) guest->SetLocalScale(1 + (missing > 0 ? Larger : Smaller) * missing);
}

Routine UIComplete::CountExperience() {
    co_await UnscaledSeconds(ExperienceDelay);
    co_await Motion::PlayUnscaled(ExperienceSeconds, [this](float part) {
        // Multiplied as double, since a float holds whole numbers exactly only up to 16,777,216.
        int shown = Numbers::ToInteger(double(run.collectedExperience) * Motion::Smooth(part));
        experienceGainedText->SetText(LanguageTable::Format("ui-reward-plus", shown));
    });
}

Routine UIComplete::OfferUnpicked() {
    LevelRewardSessionService::UnpickedSummary unpicked = LevelRewardSessionService::GetUnpickedSummary();
    if (unpicked.IsEmpty()) co_return;
    // OnLostPanelGet leaves the button off after a successful claim, so each offer has to switch
    // it on again.
    lostPanel->GetBtn().SetInteractable(true);
    co_await lostPanel->Offer(std::move(unpicked));
    co_await UnscaledSeconds(0.1f);
}

Routine UIComplete::ShowParcel() {
    chest->Object().SetActive(true);
    chest->Show(run.droppedChestItemId, ChestSlotController::TierOf(run.droppedChestItemId));
    co_await chest->BounceIn();
    // With no chest waiting for a slot the parcel stays as it is. Otherwise the way to the
    // replacement panel appears and the parcel is dimmed.
    if (ChestSlotController::ChestWithoutSlot() == 0) co_return;
    changeTreasure->SetActive(true);
    co_await chest->Dim();
}

Routine UIComplete::ShowButtons() {
    Sight::ForgetUntilPause(newOpenButton->Object());  // whoever taps through all pages must not pay
    co_await Entrances::FadeIn(buttons, ButtonFadeSeconds);
    // PrepareParts switched the group off, and it takes presses again only after the fade is
    // complete.
    buttons->SetInteractable(true);
}

// ---- what was left lying ----

void UIComplete::OnLostPanelGet() {
    // Keeps a second press from asking for another ad while one is pending. The callback switches
    // the button on again if the ad was not watched.
    lostPanel->GetBtn().SetInteractable(false);
    RewardedAd::Watch(
        [page = Ref(this)](bool isWatched) {
            // The answer can come after the page is gone, hence the Ref in the capture and this
            // test before any use.
            if (!page) return;
            if (isWatched) page->TakeUnpicked();
            else page->lostPanel->GetBtn().SetInteractable(true);
        },
        EventAction::AdSettlementChestDouble);
}

void UIComplete::TakeUnpicked() {
    // Fetched before the claim, so the cards don't depend on what the session still reports
    // afterwards.
    LevelRewardSessionService::UnpickedSummary unpicked = LevelRewardSessionService::GetUnpickedSummary();
    LevelRewardSessionService::ClaimUnpickedRewards();
    resources->Merge(CurrencyController::CoinItemId, unpicked.coins);
    resources->Merge(CurrencyController::DiamondItemId, unpicked.diamonds);
    for (const auto& [item, count] : unpicked.items) ShowItem(item.itemId, count);
    MakeRoom();
    // This also ends the wait in OfferUnpicked, and ShowRun goes on to the parcel.
    lostPanel->Close();
}

void UIComplete::OnLostPanelAbandon() {
    // If StopWaiting answers false the panel stays open, and ShowRun keeps waiting for it.
    if (AdsManager::StopWaiting()) lostPanel->Close();
}

// ---- the ways out ----

void UIComplete::OnContinueButtonClicked() {
    AudioController::PlaySound(AudioController::AudioClips().groundItemPickUp);
    // A better chest without a slot leads to the replacement panel instead of the lobby; Leave
    // then follows from its Settled event.
    if (ChestSlotController::ChestWithoutSlot() > 0 && ChestSlotController::IsNewOneBetter())
        return changePanel->Open();
    ChestSlotController::GoWithoutIt();
    Leave();
}

void UIComplete::OpenParcelForDiamonds() {
    ItemAmount price = PriceOf(run.droppedChestItemId);
    // Up to the payment each check can still turn back without having taken anything. isLeaving
    // also stops a press that comes after the page has begun to close.
    if (isLeaving || !HasParcel() || !InventoryCapacityGuard::CheckWeaponsTabOrPrompt()) return;
    InventoryFlowModel& inventory = InventoryFlowRuntime::Model();
    if (price.IsSomething() && inventory.GetItemCount(price.itemId) < price.amount)
        return FloatTips::ShowNotEnough(price.itemId);
    const DroppedLootChest& parcel = LevelController::LastLootChest();
    std::vector<ChestRewardResult> rewards =
        ChestRewardGenerator::Generate(run.droppedChestItemId, parcel.passStringParams, parcel.round);
    if (rewards.empty()) {
        // Nobody pays for an empty parcel.
        Log::Warning("[UIComplete] InstantOpen: no rewards generated");
        return Leave();
    }
    // From here on the parcel counts as bought: the price is taken, its slot is completed and the
    // contents are handed over, all before Leave.
    if (price.IsSomething()) inventory.UpdateItem(price.itemId, -price.amount);
    // A negative slot means there is none to complete. It is still passed on below together with
    // the rewards.
    int slot = ChestSlotController::ConsumeLastAddedChestSlot();
    if (slot >= 0) ChestSlotController::CompleteOpeningWithoutCost(slot);
    ChestSlotController::GoWithoutIt();
    // The lobby shows what is in it, and gives it.
    ChestSlotController::SetLastOpenedChestData({slot, run.droppedChestItemId, std::move(rewards)});
    Leave();
}

void UIComplete::Leave() {
    // exchange returns the former value, so of two presses or events only the first raises
    // MenuWanted. PrepareParts clears the flag for the next showing.
    if (!std::exchange(isLeaving, true)) MenuWanted.Raise();
}

}

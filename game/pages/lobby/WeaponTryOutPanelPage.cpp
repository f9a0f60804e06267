/*
 * One panel for two moments: before a level it offers a weapon on trial, after a victory it offers
 * the weapon itself. The caller hands over the offer and a callback with one of the Present
 * methods before the page is shown; isVictoryMode then decides which buttons, texts and movements
 * appear. Before a level both ways out write to the campaign save what is to be tried, or zeros,
 * and end in StartGameAfterHide. After a victory they end in LeaveVictory. Each movement has its
 * own handle, so that showing and hiding can cut it off.
 */
#include "game/pages/lobby/WeaponTryOutPanelPage.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Motion.h"
#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"
#include "engine/ui/CanvasGroup.h"
#include "game/interface/cards/ItemPicture.h"
#include "game/interface/framework/UIController.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/shop/RewardedAd.h"
#include "game/rules/tables/AttributeTable.h"
#include "game/rules/tables/ItemTable.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/rules/tables/LevelStatsTrialParsers.h"
#include "game/rules/tables/LocalizedNumberFormatter.h"
#include "game/rules/tables/WeaponQualityOfStarTable.h"
#include "game/rules/weapons/FightValueHelper.h"
#include "game/rules/weapons/WeaponRoster.h"
#include "game/services/AudioController.h"
#include "game/services/SaveController.h"
#include "game/services/platform/AdsManager.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(WeaponTryOutPanelPage)

namespace {

constexpr float MaskAlpha = 0.55f;

LevelSave& Campaign() { return LevelSave::Get(); }

// Without any weapon the result is 0, and then every trial value above 0 counts as better.
float PowerOfHisBestWeapon() {
    float most = 0;
    for (const ItemData* weapon :
         InventoryFlowRuntime::Model().GetItemDatas(ItemTableType::Unknown, BigType::Weapon, 0))
        most = std::max(most, FightValueHelper::CalcEquipFightValue(*weapon));
    return most;
}

}

void WeaponTryOutPanelPage::PresentForMainMenuFlow(Offer newOffer, std::function<void()> startGame) {
    offer = std::move(newOffer);
    onStartGame = std::move(startGame);
    // The callback of the other flow is dropped, so that one left over from an earlier offer can't
    // be called. Nothing is drawn here; that happens when the page is shown.
    onObtainClicked = nullptr;
    isVictoryMode = false;
}

void WeaponTryOutPanelPage::PresentForVictoryFlow(Offer newOffer, std::function<void()> obtain) {
    offer = std::move(newOffer);
    onObtainClicked = std::move(obtain);
    onStartGame = nullptr;
    isVictoryMode = true;
}

bool WeaponTryOutPanelPage::IsVictoryPanelDisplayed() {
    const auto* page = UIController::GetPage<WeaponTryOutPanelPage>();
    // LeaveVictory clears the mode before it hides the page, so this turns false with the first
    // press that leaves.
    return page && page->isVictoryMode && page->IsPageDisplayed();
}

void WeaponTryOutPanelPage::Init() {
    closeButton->Clicked.Add(this, &WeaponTryOutPanelPage::OnCloseClicked);
    tryOutButton->Clicked.Add(this, &WeaponTryOutPanelPage::OnTryOutClicked);
    obtainButton->Clicked.Add(this, &WeaponTryOutPanelPage::OnObtainClicked);
    noButton->Clicked.Add(this, &WeaponTryOutPanelPage::OnNoTextOrBlankClicked);
    mask->Clicked.Add(this, &WeaponTryOutPanelPage::OnNoTextOrBlankClicked);
    Object().SetActive(false);
}

void WeaponTryOutPanelPage::PlayShowAnimation() {
    AudioController::PlayPanelOpenSoundForced();
    // The content is filled in on each show, since the same page is used again for other offers.
    ApplyPendingToUi();
    tryOutButton->Object().SetActive(!isVictoryMode);
    closeButton->Object().SetActive(!isVictoryMode);
    obtainButton->Object().SetActive(isVictoryMode);
    noButton->Object().SetActive(isVictoryMode);
    // Before a level it only keeps presses from what lies behind.
    mask->SetEnabled(isVictoryMode);
    PopIn();
    if (!isVictoryMode) return;
    obtainPulse = StartRoutine(ObtainPulseRoutine());
    constexpr float FadeSeconds = 0.55f, FadeDelay = 0.18f;
    // Delay and fade are one movement of 0.73 seconds. Halfway, at 0.365, the fade has done (0.365
    // - 0.18) / 0.55, about a third. During the delay the value is negative, and the clamp keeps
    // the button invisible.
    noFade = StartRoutine(Motion::PlayUnscaled(FadeDelay + FadeSeconds, [this](float part) {
        float faded = (part * (FadeDelay + FadeSeconds) - FadeDelay) / FadeSeconds;
        noButton->GetComponent<CanvasGroup>()->SetAlpha(Motion::EaseOut(Clamp01(faded)));
    }));
}

void WeaponTryOutPanelPage::PlayHideAnimation() {
    // Nobody expects an advertisement for it on another page.
    AdsManager::StopWaiting();
    // The pulses never end by themselves. The shrinking in PopOut is not among these and runs on
    // after the page is hidden.
    for (RoutineHandle* routine : {&obtainPulse, &arrowPulse, &noFade}) routine->Stop();
    PopOut();
}

// ---- what is shown ----

void WeaponTryOutPanelPage::ApplyPendingToUi() {
    const ItemTableRow* item = ItemTable::Get(offer.itemId);
    // An unknown item leads to no weapon, no stage and no model. Each step below copes with null,
    // so the panel still opens.
    const WeaponData* weapon = item ? WeaponRoster::GetWeapon(item->WeaponId) : nullptr;
    ShowName(item, weapon);
    levelText->SetText(LanguageTable::Format("ui-level-short", offer.displayLevel));
    // Shown levels start at 1, the upgrades at 0: level 3 is upgrade 2.
    const WeaponUpgrade* stage = weapon ? weapon->GetUpgrade(offer.displayLevel - 1) : nullptr;
    ShowWeapon(item, stage ? stage->WeaponTemplate() : nullptr);
    ApplyTrialValueUi();
    if (!isVictoryMode) ApplyTryOutEntryUi();
}

void WeaponTryOutPanelPage::ShowWeapon(const ItemTableRow* item, SceneObject* model) {
    if (model) weaponModel->Show(*model);
    else weaponModel->Clear();
    // The flat picture gets the item's icon only when there is no model to show.
    ItemPicture::Show(*weaponPicture, item && !model ? item->Icon : "");
}

void WeaponTryOutPanelPage::ShowName(const ItemTableRow* item, const WeaponData* weapon) {
    std::string name = weapon ? weapon->WeaponName() : "";
    // The item's own text goes before the name of the weapon.
    if (item && !item->TextId.empty()) name = LanguageTable::Get(item->TextId);
    const auto* quality = item ? WeaponQualityOfStarTable::Get(item->Quality) : nullptr;
    std::string qualityName = quality ? LanguageTable::Get(quality->QualityText) : "";
    bool hasBoth = !name.empty() && !qualityName.empty();
    // A quality without a name is not shown alone; the line then stays empty.
    weaponNameText->SetText(hasBoth ? LanguageTable::Format("label_tryout_name", name, qualityName) : name);
}

void WeaponTryOutPanelPage::ApplyTrialValueUi() {
    // The pulse of the last offer may have been cut off at any size, so the arrow starts again
    // from 1.
    arrowPulse.Stop();
    arrowIcon->SetLocalScale(1);
    auto value = LevelStatsTrialValueParser::TryParse(offer.trialValue);
    // Strictly more: a trial weapon just as strong as his best gets no arrow.
    bool isBetter = value && static_cast<float>(value->currentValue) > PowerOfHisBestWeapon();
    arrowIcon->SetActive(isBetter);
    // Without a readable trial value the number of pieces takes its place, if there is one, and
    // the bar stays empty.
    if (!value) {
        propertyText->SetText("");
        propertyCount->SetText(offer.count > 0 ? LocalizedNumberFormatter::Format(offer.count) : "");
        return ApplyProgressFill(0);
    }
    const AttributeTableRow* attribute = AttributeTable::GetByIndexId(value->attributeIndexId);
    propertyText->SetText(attribute ? LanguageTable::Get(attribute->TextId) : "");
    propertyCount->SetText(LocalizedNumberFormatter::Format(value->currentValue));
    // 300 of 1200 fills a quarter. Both are turned into floats first, because whole numbers would
    // give 0.
    ApplyProgressFill(static_cast<float>(value->currentValue) / static_cast<float>(value->denominator));
    if (isBetter) arrowPulse = StartRoutine(ArrowPulseRoutine());
}

// A little is never narrower than the round ends of the fill.
void WeaponTryOutPanelPage::ApplyProgressFill(float share) {
    const RectTransform& fill = *propertyBar->FillRect();
    const Sprite* sprite = fill.GetComponent<Image>()->CurrentSprite();
    float ends = sprite ? sprite->Borders().left + sprite->Borders().right : 0;
    // With borders of 10 and 10 on a track of 400 the least share is 20 / 400 = 0.05, so 0.01 is
    // drawn as 0.05. Without borders 8 units are the least. A share of 0 hides the fill
    // altogether.
    float narrowest = std::max(ends, 8.0f) / fill.Parent()->Width();
    fill.Object().SetActive(share > 0);
    propertyBar->SetValue(share > 0 ? std::max(share, narrowest) : 0);
}

void WeaponTryOutPanelPage::ApplyTryOutEntryUi() {
    // Only looked at here; the free trial is used up when the button is pressed.
    bool isFree = !Campaign().WeaponTryOutFreeTrialConsumed;
    tryOutButton->SetInteractable(true);
    advertisementMark->SetActive(!isFree && RewardedAd::IsNeeded());
    tryOutText->SetText(isFree ? LanguageTable::Get("ui_TrialProduct_free", "免费试用")
                               : LanguageTable::Get("ui_TrialProduct_try", "试用"));
}

// ---- before a level ----

void WeaponTryOutPanelPage::OnTryOutClicked() {
    // The first press finds false, leaves true and goes straight on; later ones have to pass the
    // advertisement. The commit marks the save, which covers this flag as well.
    if (!std::exchange(Campaign().WeaponTryOutFreeTrialConsumed, true)) return CommitTryOutWeaponPendingForNextLevel();
    // A second press would start a second advertisement. OnAdvertisementEnded gives the button
    // back, whether it was watched or not.
    tryOutButton->SetInteractable(false);
    RewardedAd::Watch([page = Ref(this)](bool isWatched) {
        if (page) page->OnAdvertisementEnded(isWatched);
    });
}

void WeaponTryOutPanelPage::OnAdvertisementEnded(bool isWatched) {
    tryOutButton->SetInteractable(true);
    // If it was not watched, the panel stays open and the player can try again or close it.
    if (isWatched) CommitTryOutWeaponPendingForNextLevel();
}

void WeaponTryOutPanelPage::CommitTryOutWeaponPendingForNextLevel() {
    // Listeners are called before the pending weapon is written, so they can't read it from the
    // save yet.
    TryOutAccepted.Raise();
    Campaign().WeaponTryOutPendingItemId = offer.itemId;
    Campaign().WeaponTryOutPendingDisplayLevel = offer.displayLevel;
    SaveController::MarkAsSaveIsRequired();
    StartGameAfterHide();
}

void WeaponTryOutPanelPage::OnCloseClicked() {
    if (!AdsManager::StopWaiting()) return;
    // Zeros stand for no trial, and clear a weapon still pending from before.
    Campaign().WeaponTryOutPendingItemId = Campaign().WeaponTryOutPendingDisplayLevel = 0;
    SaveController::MarkAsSaveIsRequired();
    StartGameAfterHide();
}

void WeaponTryOutPanelPage::StartGameAfterHide() {
    UIController::HidePage<WeaponTryOutPanelPage>();
    // The callback is taken out before it is called. It runs only once, and it may set up a new
    // offer without that being wiped afterwards.
    if (auto start = std::exchange(onStartGame, nullptr)) start();
}

// ---- after a victory ----

void WeaponTryOutPanelPage::OnObtainClicked() { LeaveVictory(onObtainClicked); }
void WeaponTryOutPanelPage::OnNoTextOrBlankClicked() { LeaveVictory(); }

void WeaponTryOutPanelPage::LeaveVictory(const std::function<void()>& then) {
    // The panel is still seen while it shrinks. Only the first press counts, so a second one can't
    // obtain the weapon after a refusal.
    if (!std::exchange(isVictoryMode, false)) return;
    UIController::HidePage<WeaponTryOutPanelPage>();
    if (then) then();
}

// ---- movement ----

void WeaponTryOutPanelPage::PopIn() {
    constexpr float Seconds = 0.42f, MaskSeconds = 0.28f, StartScale = 0.62f, Overshoot = 2.05f;
    // If the panel is still shrinking, that has to end first, or its last step would switch off
    // the page just opened.
    popping.Stop();
    popping = StartRoutine(Motion::PlayUnscaled(Seconds, [this](float part) {
        // The mask is done after 0.28 of 0.42 seconds, two thirds of the way; the clamp holds it
        // there while the panel goes on.
        ShowPopped(MaskAlpha * Motion::EaseOut(Clamp01(part * Seconds / MaskSeconds)),
                   Lerp(StartScale, 1, Motion::EaseOutBack(part, Overshoot)));
    }));
}

void WeaponTryOutPanelPage::PopOut() {
    constexpr float Seconds = 0.22f, MaskSeconds = 0.2f, EndScale = 0.88f;
    // It counts as hidden already, and is seen until it has shrunk.
    Canvas()->SetEnabled(true);
    // It starts from what is seen now, so that closing in the middle of PopIn doesn't jump.
    float startAlpha = mask->GetComponent<Image>()->Alpha(), startScale = panel->LocalScale().x;
    popping.Stop();
    popping = StartRoutine(Motion::PlayUnscaled(Seconds, [=, this](float part) {
        ShowPopped(startAlpha * (1 - Motion::EaseOut(Clamp01(part * Seconds / MaskSeconds))),
                   Lerp(startScale, EndScale, part * part * part));
        // The model and the object are needed until the last step. Switched off earlier, the
        // shrinking would not be seen.
        if (part < 1) return;
        weaponModel->Clear();
        Object().SetActive(false);
    }));
}

void WeaponTryOutPanelPage::ShowPopped(float maskAlpha, float scale) {
    mask->GetComponent<Image>()->SetAlpha(maskAlpha);
    panel->SetLocalScale(scale);
}

Routine WeaponTryOutPanelPage::ObtainPulseRoutine() {
    constexpr float Period = 1.1f, Growth = 0.06f;
    for (float time = 0;; time += Time::UnscaledDelta()) {
        // Swings between 0.94 and 1.06 once in 1.1 seconds, starting from 1. PlayHideAnimation
        // ends the loop.
        obtainButton->Object().SetLocalScale(1 + Growth * std::sin(2 * Pi * time / Period));
        co_await NextFrame();
    }
}

Routine WeaponTryOutPanelPage::ArrowPulseRoutine() {
    constexpr float Period = 0.55f;
    for (float time = 0;; time += Time::UnscaledDelta()) {
        // The absolute value makes each half wave a beat of 0.55 seconds, so the arrow only grows
        // and never gets smaller than 1. At its peak, after 0.275 seconds, it is 1.06 wide and
        // 1.14 high.
        float wave = std::abs(std::sin(Pi * time / Period));
        arrowIcon->SetLocalScale({1 + 0.06f * wave, 1 + 0.14f * wave, 1});
        co_await NextFrame();
    }
}

}

/*
 * Reveals the rewards of a parcel one after the other and offers the claim button once they are
 * all out. Show clears away whatever an earlier call left, then starts Reveal, which takes a
 * pooled card for each reward. Claiming only hides the page, and hiding stops the routines and
 * returns the cards.
 */
#include "game/pages/spare/UIChestOpen.h"

#include <cmath>

#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"
#include "game/interface/cards/CommonItemView.h"
#include "game/interface/framework/UIController.h"
#include "game/pages/parcels/RewardSummary.h"
#include "game/rules/parcels/ChestSlotController.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/world/level/loot/ChestLootVisualHelper.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UIChestOpen)

namespace {

constexpr float CardInterval = 0.15f, ClaimDelay = 0.3f, GrowSeconds = 0.25f;

// Grows beyond its size and back.
Routine ScaleIn(SceneObject& card) {
    card.SetLocalScale(0);
    co_await Motion::Play(GrowSeconds,
                          [&](float part) { card.SetLocalScale(part * (1 + 0.3f * std::sin(Pi * part))); });
}

// Any tier other than 1 or 2 gets the legend title.
const char* TitleOf(int chestItemId) {
    int tier = ChestSlotController::TierOf(chestItemId);
    return tier == 1 ? "ui-chest-normal-upper" : tier == 2 ? "ui-chest-advanced-upper" : "ui-chest-legend-upper";
}

}

void UIChestOpen::Init() {
    claimButton->Clicked.Add(this, &UIChestOpen::OnClaimClicked);
    rewardItemsPool = std::make_unique<Pool>(rewardItemTemplate.Get(), 0, rewardContainer.Get());
}

void UIChestOpen::Show(std::vector<ChestRewardResult> rewards, int chestItemId) {
    UIController::ShowPage<UIChestOpen>();
    // A call during an earlier reveal starts over: the old routines stop before the cards go back,
    // so none of them can add or scale a card afterwards.
    StopAllRoutines();
    rewardItemsPool->ReturnToPoolEverything();
    if (chestItemId > 0) ShowParcel(chestItemId);
    claimButton->Object().SetActive(false);
    StartRoutine(Reveal(std::move(rewards), chestItemId));
}

void UIChestOpen::PlayHideAnimation() {
    StopAllRoutines();
    rewardItemsPool->ReturnToPoolEverything();
}

void UIChestOpen::ShowParcel(int chestItemId) {
    titleText->SetText(LanguageTable::Get(TitleOf(chestItemId)));
    // If no icon is found, the picture shown before stays.
    if (Sprite* icon = ChestLootVisualHelper::ResolveLootChestOpenIcon(nullptr, chestItemId))
        chestIconImage->SetSprite(icon);
}

// The rewards are taken by value because the routine runs on after Show has returned; a reference
// would dangle. Four rewards take 4 × 0.15 + 0.3 = 0.9 seconds until the button appears, and an
// empty list takes 0.3.
Routine UIChestOpen::Reveal(std::vector<ChestRewardResult> rewards, int chestItemId) {
    for (const ChestRewardResult& reward : rewards) {
        SpawnRewardItem(ChestOpenRewardEntryModel(reward, chestItemId));
        co_await Seconds(CardInterval);
    }
    co_await Seconds(ClaimDelay);
    claimButton->Object().SetActive(true);
}

void UIChestOpen::SpawnRewardItem(const ChestOpenRewardEntryModel& reward) {
    SceneObject* card = rewardItemsPool->GetPooledObject();
    // Without a card the reward is left out of the display, and the reveal goes on.
    if (!card) return;
    card->SetActive(true);
    card->MoveToBack();
    auto& view = *card->GetComponentInChildren<CommonItemView>();
    RewardSummary::Fill(view, reward);
    // A weapon is counted as one, whatever its amount says.
    int count = reward.RewardType == ChestRewardType::Weapon ? 1 : reward.Amount;
    view.SetCountText(LanguageTable::Format("ui-count-times", count));
    view.NameText()->SetText(RewardSummary::NameOf(reward));
    // Runs beside Reveal and is not awaited: growing takes 0.25 seconds and the next card comes
    // after 0.15, so neighbours overlap.
    StartRoutine(ScaleIn(*card));
}

void UIChestOpen::OnClaimClicked() { UIController::HidePage<UIChestOpen>(); }

}

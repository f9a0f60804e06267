/*
 * Shows the possible contents of a parcel and, when it lies in a slot, which ways of opening it
 * are offered right now. The static openers store parcel, slot and callbacks in the page before
 * showing it, because PlayShowAnimation reads them. A slot index of -1 means contents only: no
 * buttons, no state text and no clock. Otherwise FollowTime works out the buttons, price and texts
 * anew each second, and a click runs the matching callback.
 */
#include "game/pages/parcels/UIChestPreviewTips.h"

#include <algorithm>
#include <utility>

#include "engine/scene/ComponentType.h"
#include "game/interface/framework/FloatTips.h"
#include "game/interface/framework/RepeatedChild.h"
#include "game/interface/framework/UIController.h"
#include "game/pages/parcels/ChestPreviewCard.h"
#include "game/pages/parcels/ChestTimeText.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/parcels/ChestSlotController.h"
#include "game/rules/tables/ChestInfoTable.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/world/level/loot/ChestLootVisualHelper.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UIChestPreviewTips)

namespace {

constexpr float NormalChestHeight = 800, AdvancedChestHeight = 1100, HeightOfWaysToOpen = 170, SmallItemScale = 0.8f;

// Only one runs at a time.
float SecondsOfRunningSlot() {
    float seconds = 0;
    for (int slot = 0; slot < ChestSlotController::MAX_SLOTS; ++slot)
        seconds = std::max(seconds, ChestSlotController::GetRemainingSeconds(slot));
    return seconds;
}

}

void UIChestPreviewTips::OpenChestPreview(int slotIndex, Actions actions) {
    Open(ChestSlotController::GetChestItemId(slotIndex), slotIndex, std::move(actions));
}

void UIChestPreviewTips::OpenContents(int chestItemId) { Open(chestItemId, -1, {}); }

void UIChestPreviewTips::Open(int chestItemId, int slotIndex, Actions actions) {
    auto* page = UIController::GetPage<UIChestPreviewTips>();
    // The page has to be in the current scene; without it nothing is stored or shown.
    if (!page) return Log::Error("[UIChestPreviewTips] the page is not in this scene");
    page->previewChestItemId = chestItemId;
    page->previewSlotIndex = slotIndex;
    page->actions = std::move(actions);
    UIController::ShowPage<UIChestPreviewTips>();
}

void UIChestPreviewTips::Init() {
    for (const Ref<Button>& wayOut : {closeButton, ground}) wayOut->Clicked.Add(this, &UIChestPreviewTips::Close);
    timeOpen->Clicked.Add(this, &UIChestPreviewTips::OnTimeOpenClicked);
    adOpen->Clicked.Add(this, &UIChestPreviewTips::OnAdOpenClicked);
    diamondOpen->Clicked.Add(this, &UIChestPreviewTips::OnDiamondOpenClicked);
}

void UIChestPreviewTips::PlayShowAnimation() {
    ShowContents();
    popUp->Open();
    // Showing the page again while it is open would otherwise leave two clocks running.
    StopAllRoutines();
    if (previewSlotIndex >= 0) return void(StartRoutine(FollowTime()));
    // The page is reused, so the text and buttons of the parcel shown before have to be cleared.
    stateText->SetText("");
    ShowButtons(false, false, false);
}

void UIChestPreviewTips::PlayHideAnimation() {
    StopAllRoutines();
    popUp->CloseAtOnce();
}

// ---- what it may hold ----

void UIChestPreviewTips::ShowContents() {
    const ChestInfoTableRow* info = ChestInfoTable::GetByChestItemId(previewChestItemId);
    int tier = ChestSlotController::TierOf(previewChestItemId);
    // Without a slot the room for the buttons is taken off: a parcel of tier 1 gets 800 or 630,
    // the others 1100 or 930.
    panel->SetHeight((tier == 1 ? NormalChestHeight : AdvancedChestHeight) -
                     (previewSlotIndex < 0 ? HeightOfWaysToOpen : 0));
    // Without a table row or a sprite the plate keeps the picture it has.
    if (Sprite* plate = info ? ChestLootVisualHelper::LoadSprite(info->ChestBg) : nullptr) titlePlate->SetSprite(plate);
    titleText->SetText(LanguageTable::Get(info ? info->ChestName : "ui-spoils-title"));
    constexpr int RoomForLargeItems = 4;
    auto random = info ? PreviewRewardItem::Random(*info) : std::vector<PreviewRewardItem>();
    FillRow(*randomRow, random);
    // Full size needs both tier 1 and at most four items; a fifth one or another tier shrinks the
    // row to 0.8.
    randomRow->SetLocalScale(tier == 1 && random.size() <= RoomForLargeItems ? 1 : SmallItemScale);
    guaranteed->SetActive(tier > 1);
    if (tier > 1) FillRow(*guaranteedRow, info ? PreviewRewardItem::Special(*info) : std::vector<PreviewRewardItem>());
}

void UIChestPreviewTips::FillRow(SceneObject& row, const std::vector<PreviewRewardItem>& items) {
    // The row needs a child for each item before the loop asks for them by index.
    RepeatedChild::Show(row, static_cast<int>(items.size()));
    for (int i = 0; i < static_cast<int>(items.size()); ++i)
        row.Child(i).GetComponent<ChestPreviewCard>()->Show(items[i]);
}

// ---- the ways to open it ----

Routine UIChestPreviewTips::FollowTime() {
    // The loop has no end of its own; StopAllRoutines ends it when the page is hidden or shown
    // anew.
    while (true) {
        RefreshChestOpenValues();
        co_await UnscaledSeconds(1);
    }
}

void UIChestPreviewTips::RefreshChestOpenValues() {
    int slot = previewSlotIndex;
    bool isOpening = ChestSlotController::IsOpening(slot);
    bool isAnotherOpening = !isOpening && ChestSlotController::HasActiveOpeningSlot(slot);
    float seconds = isOpening ? ChestSlotController::GetRemainingSeconds(slot)
                              : ChestSlotController::GetEffectiveOpenDurationSeconds(slot);
    // The pass makes a small one faster, and takes no way to open it away.
    float limited = isOpening ? seconds : ChestSlotController::GetConfiguredOpenDurationSeconds(slot);
    // Short means less than 60 seconds to go while opening, or by the configured time before it
    // starts. While another parcel is opening this one counts as long however short it is, since
    // time cannot be started for it.
    bool isLong = isAnotherOpening || limited >= TimeOpenOnlyRemainingSeconds;
    const ChestInfoTableRow* info = ChestSlotController::ResolveChestInfoRowForSlot(slot);
    bool isAdChest = info && info->AdNeed == 1;
    // An idle long parcel offers time and one paid way, a running one with 600 seconds left only
    // the paid way, and one with 59 left only time. While another is opening, only the paid way
    // remains. The paid way is the ad or the diamonds, never both, and neither without a table
    // row.
    ShowButtons(!isLong || (!isOpening && !isAnotherOpening), isLong && isAdChest, isLong && info && !isAdChest);

    // A running parcel can show the time button only in its last minute, hence the free label. An
    // idle one names the duration with the pass already counted in.
    timeText->SetText(isOpening ? LanguageTable::Get("label_open_free")
                                : LanguageTable::Format("label_open_in", ChestTimeText::FormatDurationShort(seconds)));
    price->Show(ItemAmount{ChestSlotController::GetSkipItemId(slot), ChestSlotController::GetSkipCost(slot)});
    if (isOpening) stateText->SetText(LanguageTable::Format("label_open_running", ChestTimeText::FormatTime(seconds)));
    else if (!isAnotherOpening) stateText->SetText("");
    else
        stateText->SetText(
            LanguageTable::Format("label_open_another", ChestTimeText::FormatTime(SecondsOfRunningSlot())));
}

void UIChestPreviewTips::ShowButtons(bool hasTime, bool hasAd, bool hasDiamonds) {
    timeOpen->Object().SetActive(hasTime);
    adOpen->Object().SetActive(hasAd);
    diamondOpen->Object().SetActive(hasDiamonds);
}

void UIChestPreviewTips::Close() {
    // Dropping the callbacks also lets go of whatever they captured, and a late click finds
    // nothing to run.
    actions = {};
    UIController::HidePage<UIChestPreviewTips>();
}

// The action is taken by value because Close empties the member it comes from; a reference would
// be empty by the time it is called. Closing first also means that an action which opens this page
// again keeps its new callbacks.
void UIChestPreviewTips::CloseAndRun(std::function<void()> action) {
    Close();
    if (action) action();
}

void UIChestPreviewTips::OnDiamondOpenClicked() {
    int itemId = ChestSlotController::GetSkipItemId(previewSlotIndex);
    // The balance only decides whether the callback runs, and nothing is spent here. Having
    // exactly the price is enough; with less, the page stays open.
    if (InventoryFlowRuntime::Model().GetItemCount(itemId) >= ChestSlotController::GetSkipCost(previewSlotIndex))
        return CloseAndRun(actions.diamondOpen);
    FloatTips::ShowNotEnough(itemId);
}

}

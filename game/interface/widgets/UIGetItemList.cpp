/*
 * Builds a card for each item and brings the cards in one after another. Both forms of Show end in
 * the one that takes pointers, which empties the list, adds unseen cards, shows the page and
 * starts RevealOneByOne. Close hides the page through UIController and then calls the pending
 * callback. The shown state is shared by all instances, and SetShown raises VisibilityChanged for
 * it.
 */
#include "game/interface/widgets/UIGetItemList.h"

#include <deque>

#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"
#include "engine/ui/layout/Layout.h"
#include "game/interface/cards/ItemCard.h"
#include "game/interface/framework/UIController.h"
#include "game/rules/tables/ItemTable.h"
#include "game/services/AudioController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UIGetItemList)

namespace {

// Fast at first, slow at the end: half of the time gives 0.75.
float SlowDown(float part) { return 1 - (1 - part) * (1 - part); }

}

void UIGetItemList::Init() {
    equipTemplate->SetActive(false);
    itemTemplate->SetActive(false);
    maskCloseButton->Clicked.Add(this, &UIGetItemList::Close);
}

void UIGetItemList::Show(const Entries& entries) {
    // A deque leaves its elements in place when it grows at the end, so the pointers in shown stay
    // valid.
    std::deque<ItemData> items;
    std::vector<ItemData*> shown;
    for (auto [itemId, amount] : entries) {
        if (amount <= 0) continue;
        items.emplace_back(itemId).Count = amount;
        shown.push_back(&items.back());
    }
    Show(shown);
}

void UIGetItemList::Show(const std::vector<ItemData*>& items) {
    pendingCloseCallback = nullptr;
    ClearListOnly();
    for (ItemData* item : items)
        if (item && item->ItemId > 0) AddCard(*item);
    if (listContent->ChildCount() == 0) return;

    Object().SetActive(true);
    EnableCanvas();
    SetHitTesting(true);
    SetShown(true);
    Layout::UpdateAllNow();
    ShrinkIntoPlace(*contentNameText);
    StartRoutine(RevealOneByOne());
}

void UIGetItemList::ClearListOnly() {
    // The routines hold references to cards and their names, so they stop before the cards are
    // destroyed.
    StopAllRoutines();
    for (SceneObject* card : listContent->Children()) Destroy(card);
}

bool UIGetItemList::UseEquipTemplate(const ItemTableRow* row) {
    return row && (row->BigType == BigType::Weapon || row->BigType == BigType::Equipment);
}

void UIGetItemList::AddCard(ItemData& item) {
    SceneObject& card =
        Clone(UseEquipTemplate(ItemTable::Get(item.ItemId)) ? *equipTemplate : *itemTemplate, listContent.Get());
    card.SetActive(true);
    auto& view = *card.GetComponent<ItemCard>();
    // An item with an instance is drawn from its own data, any other from its id and count alone.
    if (item.InstanceId != 0) view.Refresh(&item);
    else view.RefreshAsReward(item.ItemId, item.Count);
    view.NameText()->SetAlpha(0);
    card.SetLocalScale(0);
}

Routine UIGetItemList::RevealOneByOne() {
    constexpr float StaggerInterval = 0.06f;
    // The first sound is for the list itself.
    AudioController::PlaySound(AudioController::AudioClips().cardDraw);
    for (SceneObject* card : listContent->Children()) {
        co_await Seconds(StaggerInterval);
        AudioController::PlaySound(AudioController::AudioClips().cardDraw);
        // Not awaited, so the cards overlap: each takes 0.35 seconds, but the next one starts
        // after 0.06.
        StartRoutine(PopIn(*card));
        ShrinkIntoPlace(*card->GetComponent<ItemCard>()->NameText());
    }
}

Routine UIGetItemList::PopIn(SceneObject& card) {
    constexpr float HalfDuration = 0.175f, Overshoot = 2, BaseScale = 1.5f;
    // Speeds up from 0 to 2, with 0.5 at half time, then settles from 2 to 1.5, with 1.625 at half
    // time.
    co_await Motion::Play(HalfDuration, [&card](float part) { card.SetLocalScale(Overshoot * part * part); });
    co_await Motion::Play(HalfDuration,
                          [&card](float part) { card.SetLocalScale(Lerp(Overshoot, BaseScale, SlowDown(part))); });
}

void UIGetItemList::ShrinkIntoPlace(Label& name) {
    constexpr float Duration = 0.3f, StartScale = 10;
    StartRoutine(Motion::Play(Duration, [&name](float part) {
        name.Object().SetLocalScale(Lerp(StartScale, 1, SlowDown(part)));
        name.SetAlpha(SlowDown(part));
    }));
}

bool UIGetItemList::IsPointerOnListItemRow(const SceneObject& hit) const {
    // The content object itself doesn't count, so a hit between the cards is no hit on a card.
    return &hit != listContent.Get() && hit.IsBelow(*listContent);
}

void UIGetItemList::Close() {
    // Taken out before anything else runs, so it is called once, and a callback set during the
    // call is kept for the next close.
    std::function<void()> callback = std::exchange(pendingCloseCallback, nullptr);
    UIController::HidePage(*this);
    if (callback) callback();
}

void UIGetItemList::PlayHideAnimation() {
    SetShown(false);
    Object().SetActive(false);
}

void UIGetItemList::SetShown(bool shown) {
    // Hiding and then destroying the page raises the event only once, as the second call changes
    // nothing.
    if (std::exchange(isShown, shown) != shown) VisibilityChanged.Raise(shown);
}

}

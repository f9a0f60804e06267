/*
 * Lets the player choose weapons and take them apart for the rewards previewed beside the list.
 * The choice lives in selectedIds by instance id; taps and star toggles change it, and
 * RefreshSelection derives the card marks, counts and preview from it. When the inventory changes
 * while the page is enabled, RefreshList rebuilds the cards and drops ids that no longer qualify.
 * Confirming passes through a question when a weapon is upgraded or of higher quality, and
 * ExecuteRecycle checks each weapon once more before anything is changed.
 */
#include "game/pages/recycling/UIRecycle.h"

#include <algorithm>
#include <tuple>

#include "engine/scene/ComponentType.h"
#include "game/interface/cards/CardEntrance.h"
#include "game/interface/cards/CommonItemView.h"
#include "game/interface/cards/EquipItemView.h"
#include "game/interface/framework/FloatTips.h"
#include "game/interface/framework/RepeatedChild.h"
#include "game/interface/framework/UIController.h"
#include "game/interface/widgets/particles/UIParticleSystem.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/progression/MainTaskService.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/rules/weapons/FightValueHelper.h"
#include "game/rules/weapons/WeaponQuickSlots.h"
#include "game/services/AudioController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UIRecycle)

namespace {

constexpr float EffectSeconds = 2;

// What the player is told when a weapon has to stay; empty when it may go.
std::string ReasonToKeep(const ItemData& weapon) {
    // A weapon that is both locked and carried gives the lock as its reason.
    if (weapon.IsLocked()) return LanguageTable::Get("ui-recycle-locked", "锁定的道具无法回收");
    if (WeaponQuickSlots::IsCarried(weapon)) return LanguageTable::Get("ui-recycle-already-equipped", "已经装备");
    return {};
}
bool MayGo(const ItemData& weapon) { return ReasonToKeep(weapon).empty(); }

std::vector<std::int64_t> IdsOf(const std::vector<ItemData*>& weapons) {
    std::vector<std::int64_t> ids;
    for (const ItemData* weapon : weapons) ids.push_back(weapon->InstanceId);
    return ids;
}

bool IsUpgraded(const ItemData* weapon) { return weapon->Level > 1; }
// A weapon without a table row does not count as fine.
bool IsFine(const ItemData* weapon) {
    const ItemTableRow* row = ItemTable::Get(weapon->ItemId);
    return row && row->Quality > 1;
}

// An entrance stopped half way may leave cards at any size, so they are all set back to full
// scale.
void EndEntrance(RoutineHandle& entrance, const SceneObject& list) {
    entrance.Stop();
    for (SceneObject* card : list.Children()) card->SetLocalScale(1);
}

}

void UIRecycle::Init() {
    changeTabGroup->OnSelectionChanged.Add(this, &UIRecycle::OnChangeTabSelected);
    // Tiers count from 1 and toggles from 0. The tier is copied into the lambda, as the loop
    // variable does not last.
    for (std::size_t i = 0; i < starTierToggles.size(); ++i)
        starTierToggles[i]->Changed.Add(
            this, [this, tier = static_cast<int>(i) + 1](bool isOn) { OnStarTierToggled(tier, isOn); });
    recycleConfirmButton->Clicked.Add(this, &UIRecycle::OnRecycleConfirmClicked);
    recycleBackButton->Clicked.Add(this, &UIRecycle::OnRecycleBackClicked);
    tipsBuyaoBtn->Clicked.Add(this, &UIRecycle::HideRecycleTips);
    tipsRecycleBtn->Clicked.Add(this, &UIRecycle::OnTipsRecycleClicked);
    Object().SetActive(false);
}

void UIRecycle::PlayShowAnimation() {
    changeTabGroup->ClearSelection();
    // The selection is emptied before the list is built, so the cards come up unmarked.
    ForgetSelection();
    RefreshList();
    EndEntrance(listEntrance, *changeWeaponListContent);
    listEntrance = StartRoutine(CardEntrance::Play(*changeWeaponListContent, 0.04f, 0.25f));
}

void UIRecycle::PlayHideAnimation() {
    EndEntrance(listEntrance, *changeWeaponListContent);
    EndEntrance(rewardEntrance, *debrisRewardListContent);
    // Listeners hear that the question is gone only if it was open. CloseAtOnce then cuts its
    // closing short, because the page goes inactive right below.
    if (isAsking) HideRecycleTips();
    tipsRoot->CloseAtOnce();
    recycleEffect->SetActive(false);
    Object().SetActive(false);
}

// A hidden page does not follow the inventory; PlayShowAnimation rebuilds the list and so catches
// up on what changed meanwhile.
void UIRecycle::OnEnabled() { InventoryFlowRuntime::Model().ItemsChanged.Add(this, &UIRecycle::RefreshList); }
void UIRecycle::OnDisabled() { InventoryFlowRuntime::Model().ItemsChanged.Remove(this, &UIRecycle::RefreshList); }

// ---- the weapons ----

void UIRecycle::RefreshList() {
    int kind = changeTabGroup->SelectedIndex() + 1;  // 0: all
    std::vector<ItemData*> weapons =
        InventoryFlowRuntime::Model().GetItemDatas(ItemTableType::Weapon, BigType::Weapon, kind);
    // Kept in the same order as the cards, since RefreshSelection pairs the two by index.
    shownWeapons.assign(weapons.begin(), weapons.end());
    // Only ids found among the weapons now listed survive. With 5, 8 and 9 selected, 8 gone from
    // the inventory and 9 locked since, only 5 is left.
    std::set<std::int64_t> stillSelected;
    for (const ItemData* weapon : weapons)
        if (selectedIds.contains(weapon->InstanceId) && MayGo(*weapon)) stillSelected.insert(weapon->InstanceId);
    selectedIds = std::move(stillSelected);

    RepeatedChild::Show(*changeWeaponListContent, static_cast<int>(weapons.size()));
    for (std::size_t i = 0; i < weapons.size(); ++i)
        changeWeaponListContent->Child(static_cast<int>(i))
            .GetComponent<EquipItemView>()
            ->Refresh(weapons[i], [this](SceneObject&, ItemData& weapon) { OnWeaponClicked(weapon); });
    RefreshSelection();
}

void UIRecycle::RefreshSelection() {
    std::vector<int> counts(starTierToggles.size());
    for (std::size_t i = 0; i < shownWeapons.size(); ++i) {
        const ItemData& weapon = *shownWeapons[i];
        bool isSelected = selectedIds.contains(weapon.InstanceId);
        auto* card = changeWeaponListContent->Child(static_cast<int>(i)).GetComponent<EquipItemView>();
        card->SetSelected(isSelected);
        // A carried weapon is drawn as locked too, since neither kind may go.
        card->SetLocked(!MayGo(weapon));
        // A weapon of three stars is counted at index 2. No stars, or more than there are toggles,
        // are left out of the counts, though such a weapon can still be selected.
        auto tier = static_cast<std::size_t>(FightValueHelper::GetMaxStar(weapon));
        if (isSelected && tier >= 1 && tier <= counts.size()) ++counts[tier - 1];
    }
    // There has to be a text for each toggle. A count of zero is shown as nothing.
    for (std::size_t i = 0; i < counts.size(); ++i)
        starTierCountTexts[i]->SetText(counts[i] > 0 ? LocalizedNumberFormatter::Format(counts[i]) : "");
    RefreshReturnPreview();
}

void UIRecycle::RefreshReturnPreview() {
    // Asks for the rewards of the same weapons that confirming would take apart.
    std::vector<RecycleSettlementReward> rewards =
        InventoryFlowRuntime::Model().GetWeaponRecycleSettlementRewards(IdsOf(SelectedWeapons()));
    RepeatedChild::Show(*debrisRewardListContent, static_cast<int>(rewards.size()));
    for (std::size_t i = 0; i < rewards.size(); ++i) {
        ItemData reward(rewards[i].ItemId);
        reward.Count = rewards[i].Count;
        debrisRewardListContent->Child(static_cast<int>(i)).GetComponent<CommonItemView>()->Refresh(&reward);
    }
    // Comes before the check for an empty list, so that clearing the selection also ends an
    // entrance still running.
    EndEntrance(rewardEntrance, *debrisRewardListContent);
    if (rewards.empty()) return;
    rewardEntrance = StartRoutine(CardEntrance::Play(*debrisRewardListContent, 0.05f, 0.22f, 1, [] {
        AudioController::PlaySound(AudioController::AudioClips().cardDraw);
    }));
}

std::vector<ItemData*> UIRecycle::SelectedWeapons() const {
    std::vector<ItemData*> selected;
    // The Ref is tested because a weapon may be gone since the list was built. The result follows
    // the order of the list.
    for (const Ref<ItemData>& weapon : shownWeapons)
        if (weapon && selectedIds.contains(weapon->InstanceId)) selected.push_back(weapon.Get());
    return selected;
}

void UIRecycle::OnWeaponClicked(ItemData& weapon) {
    if (std::string reason = ReasonToKeep(weapon); !reason.empty()) return FloatTips::Show(reason);
    // erase returns 0 when the id was not in the set, and only then is it added; one tap selects
    // and the next takes it back.
    if (!selectedIds.erase(weapon.InstanceId)) selectedIds.insert(weapon.InstanceId);
    RefreshSelection();
    RecycleListWeaponClicked.Raise(weapon);
}

void UIRecycle::OnStarTierToggled(int tier, bool isOn) {
    for (const Ref<ItemData>& weapon : shownWeapons) {
        if (FightValueHelper::GetMaxStar(*weapon) != tier) continue;
        // Switching off removes every shown weapon of the tier, also one picked by hand. Switching
        // on passes over those that have to stay, without a message.
        if (!isOn) selectedIds.erase(weapon->InstanceId);
        else if (MayGo(*weapon)) selectedIds.insert(weapon->InstanceId);
    }
    RefreshSelection();
}

void UIRecycle::OnChangeTabSelected(int) {
    ForgetSelection();
    RefreshList();
}

// The toggles are set silently, as each would otherwise run OnStarTierToggled and redraw
// everything. Nothing is redrawn here; PlayShowAnimation and OnChangeTabSelected refresh the list
// afterwards.
void UIRecycle::ForgetSelection() {
    selectedIds.clear();
    for (const Ref<Toggle>& toggle : starTierToggles) toggle->SetOnSilently(false);
}

// ---- taking apart ----

void UIRecycle::OnRecycleConfirmClicked() {
    std::vector<ItemData*> weapons = SelectedWeapons();
    if (weapons.empty()) return FloatTips::Show(LanguageTable::Get("ui-recycle-select-first", "请先选择要回收的武器"));
    // A batch entirely of level 1 and quality 1 or less goes at once; a single weapon of level 2
    // or quality 2 is enough to ask.
    if (std::ranges::any_of(weapons, IsUpgraded) || std::ranges::any_of(weapons, IsFine)) ShowRecycleTips(weapons);
    else ExecuteRecycle(weapons);
}

void UIRecycle::ShowRecycleTips(const std::vector<ItemData*>& weapons) {
    // Both warnings can stand together, even for one weapon that is fine and upgraded.
    starTipsPanel->SetActive(std::ranges::any_of(weapons, IsFine));
    tipsShowPanel->SetActive(std::ranges::any_of(weapons, IsUpgraded));
    tipsRoot->Open();
    isAsking = true;
    OnSecondConfirmVisibilityChanged.Raise(true);
}

void UIRecycle::HideRecycleTips() {
    tipsRoot->Close();
    isAsking = false;
    OnSecondConfirmVisibilityChanged.Raise(false);
}

void UIRecycle::OnTipsRecycleClicked() {
    if (!isAsking) return;  // a second press while the question goes away
    HideRecycleTips();
    // The weapons are collected afresh, since the inventory may have changed while the question
    // was open.
    ExecuteRecycle(SelectedWeapons());
}

void UIRecycle::ExecuteRecycle(const std::vector<ItemData*>& weapons) {
    if (weapons.empty()) return;
    // One weapon that has to stay stops the whole batch, and this is settled before anything
    // changes.
    for (const ItemData* weapon : weapons)
        if (std::string reason = ReasonToKeep(*weapon); !reason.empty()) return FloatTips::Show(reason);
    // The ids are copied first, because the weapons themselves may not outlast the recycling.
    std::vector<std::int64_t> ids = IdsOf(weapons);
    // Emptied before the inventory changes, so that a RefreshList set off by the change starts
    // without a selection.
    ForgetSelection();
    InventoryFlowRuntime::Model().ApplyWeaponRecycleBatch(ids);
    MainTaskService::Report(MainTaskEventType::ItemRecycled, static_cast<int>(ids.size()), 0);
    AudioController::PlaySound(AudioController::AudioClips().uiRecycleDisassemble);
    PlayRecycleEffect();
    OnRecycleSuccess.Raise();
}

void UIRecycle::PlayRecycleEffect() {
    // Without this the end of an earlier effect would hide the new one too soon: after half a
    // second if it began 1.5 seconds later.
    effectEnd.Stop();
    recycleEffect->SetActive(true);
    for (auto* particles : recycleEffect->GetComponentsInChildren<UIParticleSystem>()) particles->Init();
    effectEnd = StartRoutine(EndRecycleEffect());
}

Routine UIRecycle::EndRecycleEffect() {
    co_await Seconds(EffectSeconds);
    recycleEffect->SetActive(false);
}

void UIRecycle::OnRecycleBackClicked() {
    RecycleBackClicked.Raise();
    UIController::HidePage<UIRecycle>();
}

// ---- for guides ----

ItemData* UIRecycle::GetFirstUnblockedWeaponItem() const {
    // Tuples compare from left to right, so quality decides first, then level, then fight value:
    // quality 1 at level 5 comes before quality 2 at level 1.
    auto value = [](const ItemData& weapon) {
        return std::tuple(ItemTable::Get(weapon.ItemId)->Quality, weapon.Level,
                          FightValueHelper::CalcEquipFightValue(weapon));
    };
    // Finds the least valuable weapon that may go, not the first in the list. Between equals the
    // earlier one stays, and with none that may go the result is null.
    ItemData* least = nullptr;
    for (const Ref<ItemData>& weapon : shownWeapons)
        if (weapon && MayGo(*weapon) && (!least || value(*weapon) < value(*least))) least = weapon.Get();
    return least;
}

RectTransform* UIRecycle::GetFirstUnblockedWeaponRow() const {
    const ItemData* weapon = GetFirstUnblockedWeaponItem();
    // Only active cards count. Without a weapon, or when no card shows it, the result is null,
    // which callers have to expect.
    for (const SceneObject* card : changeWeaponListContent->Children())
        if (weapon && card->IsActive() && card->GetComponent<EquipItemView>()->BoundItem() == weapon)
            return RectTransform::Of(*card);
    return nullptr;
}

}

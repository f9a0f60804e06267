#include "game/pages/equipment/InventoryCards.h"

#include "engine/core/Motion.h"
#include "game/pages/equipment/UIInventoryMain.h"
#include "game/rules/inventory/EquipmentWearSlots.h"
#include "game/rules/tables/LocalizedNumberFormatter.h"

namespace Tolvane {

using namespace Engine;

namespace {

constexpr float Overshoot = 1.08f;
constexpr float GrowSeconds = 0.25f, DelaySeconds = 0.04f;
constexpr float OvershootPart = 0.7f;  // of the time until it is largest

// From nothing to 1, a little beyond it on the way.
float Grown(float part) {
    if (part <= 0) return 0;
    if (part >= 1) return 1;
    if (part >= OvershootPart) return Lerp(Overshoot, 1, (part - OvershootPart) / (1 - OvershootPart));
    float rest = 1 - part / OvershootPart;
    return Overshoot * (1 - rest * rest);
}

// Those further down wait for nobody to scroll there.
constexpr std::size_t SpringingCells = 20;

std::vector<SceneObject*> FirstShownCells(const SceneObject& root) {
    std::vector<SceneObject*> cells = root.Children();
    std::erase_if(cells, [](const SceneObject* cell) { return !cell->IsActiveSelf(); });
    if (cells.size() > SpringingCells) cells.resize(SpringingCells);
    return cells;
}

bool IsNewWeaponCard(const ItemData& item) {
    return item.InstanceId != 0 && item.IsNew() && ItemTable::IsWeaponBigType(ItemTable::Get(item.ItemId));
}

void SetCardScale(SceneObject& cell, float scale) { cell.SetLocalScale({scale, scale, 1}); }

Routine SpringUp(const SceneObject& root) {
    std::vector<SceneObject*> cells = FirstShownCells(root);
    if (cells.empty()) co_return;
    float seconds = static_cast<float>(cells.size() - 1) * DelaySeconds + GrowSeconds;
    auto grow = [=](float part) {
        float start = 0;
        for (SceneObject* cell : cells) {
            SetCardScale(*cell, InventoryCards::CardScale * Grown((part * seconds - start) / GrowSeconds));
            start += DelaySeconds;
        }
    };
    co_await Motion::PlayUnscaled(seconds, grow);
}

}

void InventoryCards::BeginVisit() {
    viewedNewWeaponInstanceIds.clear();
    playsEntrance = true;
}

void InventoryCards::Apply(const InventoryFlowModel& model) {
    InventoryTab tab = model.SelectedTab;
    std::vector<ItemData*> items = ItemsOfTab(model);
    if (tab == InventoryTab::Weapons) RememberViewedNewWeapons(model.GetItemDatas(tab));  // the weapon bar's as well

    // What is worn and carried takes room too: the question before a level counts it.
    txtCapacity->SetText(LocalizedNumberFormatter::Format(model.GetUsedSlotCount(tab)) + "/" +
                         LocalizedNumberFormatter::Format(model.GetSlotCapacity(tab)));
    inventoryEmptyRoot->SetActive(items.empty());
    inventoryEmptyText->SetTextId(tab == InventoryTab::Equipment ? "label_gear_empty"
                                  : tab == InventoryTab::Weapons ? "label_weapons_empty"
                                                                 : "label_backpack_empty");

    bool isResources = tab == InventoryTab::Resources;
    SceneObject& root = isResources ? *resourcesRoot : *equipmentRoot;
    SceneObject& other = isResources ? *equipmentRoot : *resourcesRoot;
    SyncInventoryGridWithList(other, {});
    SyncInventoryGridWithList(root, items);
    other.SetActive(false);
    root.SetActive(!items.empty());
    if (std::exchange(playsEntrance, false)) PlayInventoryEntranceAnimation(root);
}

std::vector<ItemData*> InventoryCards::ItemsOfTab(const InventoryFlowModel& model) {
    std::vector<ItemData*> items = model.GetItemDatas(model.SelectedTab);
    std::erase_if(items, [](const ItemData* item) {
        return WeaponQuickSlots::IsCarried(*item) || EquipmentWearSlots::IsWorn(*item) || item->IsUsedUp();
    });
    return items;
}

void InventoryCards::SyncInventoryGridWithList(SceneObject& root, const std::vector<ItemData*>& items) {
    SceneObject& stored = root.Child(0);
    while (root.ChildCount() <= static_cast<int>(items.size())) Clone(stored, &root);
    for (int i = 1; i < root.ChildCount(); ++i) {
        SceneObject& cell = root.Child(i);
        auto& card = *cell.GetComponent<ItemCard>();
        auto number = static_cast<std::size_t>(i - 1);
        if (number < items.size()) {
            bool canBePutOn = dynamic_cast<EquipItemView*>(&card);
            card.Refresh(items[number], canBePutOn
                                            ? ItemCard::ItemClicked([this](SceneObject& pressed, ItemData& item) {
                                                  Tips().OnEquipItemClicked(pressed, item);
                                              })
                                            : nullptr);
        } else if (cell.IsActiveSelf()) {
            card.Clear();
        }
        cell.SetActive(number < items.size());
    }
}

// ---- new weapons lose their mark when the player has seen them and leaves ----

void InventoryCards::RememberViewedNewWeapons(const std::vector<ItemData*>& items) {
    for (const ItemData* item : items)
        if (IsNewWeaponCard(*item)) viewedNewWeaponInstanceIds.insert(item->InstanceId);
}

void InventoryCards::ClearViewedNewWeaponFlags() {
    bool isAnyCleared = false;
    for (std::int64_t instanceId : std::exchange(viewedNewWeaponInstanceIds, {})) {
        ItemData* item = Flow().Model().GetItemData(instanceId);
        if (!item || !IsNewWeaponCard(*item)) continue;
        item->Attributes.Remove(AttrKeys::New);
        isAnyCleared = true;
    }
    if (isAnyCleared) Flow().Model().NotifyItemsChangedAfterInPlaceEdit();
}

// ---- the cards spring up one after the other ----

void InventoryCards::PlayInventoryEntranceAnimation(SceneObject& root) {
    StopInventoryEntranceAnimation();
    entrance = Page().StartRoutine(SpringUp(root));
}

void InventoryCards::StopInventoryEntranceAnimation() {
    entrance.Stop();
    for (SceneObject* root : {resourcesRoot.Get(), equipmentRoot.Get()})
        for (SceneObject* cell : root->Children()) SetCardScale(*cell, CardScale);
}

RectTransform* InventoryCards::FindCell(const std::function<bool(const ItemData&)>& isWanted) const {
    for (SceneObject* cell : equipmentRoot->Children()) {
        if (!cell->IsActive()) continue;
        const ItemData* item = cell->GetComponent<EquipItemView>()->BoundItem();
        if (item && isWanted(*item)) return RectTransform::Of(*cell);
    }
    return nullptr;
}

}

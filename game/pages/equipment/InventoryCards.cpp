/*
 * Fills the grid of the selected tab with cards for what the player owns but does not wear or
 * carry. BeginVisit resets what a visit remembers, and Apply may then run any number of times: it
 * reuses cells, notes new weapons as seen and plays the entrance once. ClearViewedNewWeaponFlags
 * closes the visit by taking the mark from the weapons noted on the way.
 */
#include "game/pages/equipment/InventoryCards.h"

#include "game/interface/cards/CardEntrance.h"
#include "game/pages/equipment/UIInventoryMain.h"
#include "game/rules/inventory/EquipmentWearSlots.h"
#include "game/rules/tables/LocalizedNumberFormatter.h"

namespace Tolvane {

using namespace Engine;

namespace {

// Items with instance id 0 are left out, since seen weapons are remembered and looked up again by
// that id.
bool IsNewWeaponCard(const ItemData& item) {
    return item.InstanceId != 0 && item.IsNew() && ItemTable::IsWeaponBigType(ItemTable::Get(item.ItemId));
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
    // The grid of the other kind is synced with an empty list, so its cards let go of their items
    // before it is hidden.
    SyncInventoryGridWithList(other, {});
    SyncInventoryGridWithList(root, items);
    other.SetActive(false);
    root.SetActive(!items.empty());
    // The exchange uses up the flag: only the first Apply after BeginVisit animates, later ones
    // just update the cards.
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
    // Child 0 is the template and is never filled, so item 0 goes into child 1. Three items need
    // four children, hence the <= in the loop. Cells are added but not removed; spare ones are
    // switched off and used again later.
    SceneObject& stored = root.Child(0);
    while (root.ChildCount() <= static_cast<int>(items.size())) Clone(stored, &root);
    for (int i = 1; i < root.ChildCount(); ++i) {
        SceneObject& cell = root.Child(i);
        auto& card = *cell.GetComponent<ItemCard>();
        auto number = static_cast<std::size_t>(i - 1);
        if (number < items.size()) {
            // The type of the card decides: an EquipItemView opens the tips when clicked, other
            // cards get no click handler.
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
    // The set is emptied as it is taken, so a second call finds nothing to do.
    for (std::int64_t instanceId : std::exchange(viewedNewWeaponInstanceIds, {})) {
        ItemData* item = Flow().Model().GetItemData(instanceId);
        // The item may have gone or lost its mark since it was seen, so it is looked up and tested
        // again.
        if (!item || !IsNewWeaponCard(*item)) continue;
        item->Attributes.Remove(AttrKeys::New);
        isAnyCleared = true;
    }
    // One notice after the loop covers all the marks, and none is sent when nothing changed.
    if (isAnyCleared) Flow().Model().NotifyItemsChangedAfterInPlaceEdit();
}

// ---- the cards spring up one after the other ----

void InventoryCards::PlayInventoryEntranceAnimation(SceneObject& root) {
    // Puts an entrance still running to rest first, so that two never scale the same cells.
    StopInventoryEntranceAnimation();
    entrance = Page().StartRoutine(CardEntrance::Play(root, 0.04f, 0.25f, CardScale));
}

// A stopped entrance can leave cards at a size in between, so the cells of both grids go back to
// their resting scale.
void InventoryCards::StopInventoryEntranceAnimation() {
    entrance.Stop();
    for (SceneObject* root : {resourcesRoot.Get(), equipmentRoot.Get()})
        for (SceneObject* cell : root->Children()) cell->SetLocalScale(CardScale);
}

// Searches the equipment grid alone. Cells count as inactive while the grid itself is hidden, so
// on the resources tab the result is null.
RectTransform* InventoryCards::FindCell(const std::function<bool(const ItemData&)>& isWanted) const {
    for (SceneObject* cell : equipmentRoot->Children()) {
        if (!cell->IsActive()) continue;
        const ItemData* item = cell->GetComponent<EquipItemView>()->BoundItem();
        if (item && isWanted(*item)) return RectTransform::Of(*cell);
    }
    return nullptr;
}

}

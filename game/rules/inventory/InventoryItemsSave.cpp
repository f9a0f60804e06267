/*
 * Turns the inventory into plain save records and back. SaveFromModel writes one entry per item
 * along with the three capacities and asks SaveController to save; LoadIntoModel builds new items
 * from the entries and hands them to the model, then sets the capacities. Each attribute travels
 * as a kind number and one filled member, so both directions must agree on the numbering.
 */
#include "game/rules/inventory/InventoryItemsSave.h"

#include "game/services/SaveController.h"

namespace Tolvane {

namespace {

// The numbers equal the positions of the types in ItemAttrValue: EntryFromAttribute stores
// value.index(), and AttributeFromEntry picks by these names. A float has index 1 and comes back
// through Float. Changing either order would misread existing saves.
enum Kind { Int = 0, Float = 1, String = 2, Object = 3 };

InventoryAttributeEntry EntryFromAttribute(const std::string& key, const ItemAttrValue& value) {
    InventoryAttributeEntry entry;
    entry.Key = key;
    entry.Kind = static_cast<int>(value.index());
    if (const int* number = std::get_if<int>(&value)) entry.Value = *number;
    if (const float* number = std::get_if<float>(&value)) entry.FloatValue = *number;
    if (const std::string* text = std::get_if<std::string>(&value)) entry.StringValue = *text;
    if (const auto* terms = std::get_if<std::vector<TermEntry>>(&value)) entry.TermEntries = *terms;
    return entry;
}

ItemAttrValue AttributeFromEntry(const InventoryAttributeEntry& entry) {
    switch (entry.Kind) {
        case Float: return entry.FloatValue;
        case String: return entry.StringValue;
        case Object: return entry.TermEntries;
        // Int lands here, and so does a number outside the enum.
        default: return entry.Value;
    }
}

InventoryItemSaveEntry EntryFromItem(const ItemData& item) {
    InventoryItemSaveEntry entry{item.ItemId, item.InstanceId, item.Count, item.Level, {}};
    for (const auto& [key, value] : item.Attributes) entry.Attributes.push_back(EntryFromAttribute(key, value));
    return entry;
}

std::unique_ptr<ItemData> ItemFromEntry(const InventoryItemSaveEntry& entry) {
    // The entry holds no rarity, so the item keeps the White that ItemData starts with.
    auto item = std::make_unique<ItemData>(entry.ItemId);
    item->InstanceId = entry.InstanceId;
    item->Count = entry.Count;
    item->Level = entry.Level;
    for (const InventoryAttributeEntry& attribute : entry.Attributes)
        if (!attribute.Key.empty()) item->Attributes.Set(attribute.Key, AttributeFromEntry(attribute));
    return item;
}

}

InventoryItemsSave& InventoryItemsSave::Get() {
    return SaveController::GetSaveObject<InventoryItemsSave>("inventory_items");
}

void InventoryItemsSave::SaveFromModel(const InventoryFlowModel& model) {
    // Rebuilt from nothing each time, which is how items that left the model leave the save.
    Items.clear();
    for (const auto& [key, item] : model.ItemMap()) Items.push_back(EntryFromItem(*item));
    WeaponCapacity = model.GetSlotCapacity(InventoryTab::Weapons);
    ResourceCapacity = model.GetSlotCapacity(InventoryTab::Resources);
    EquipmentCapacity = model.GetSlotCapacity(InventoryTab::Equipment);
    SaveController::Save(true, true);
}

void InventoryItemsSave::LoadIntoModel(InventoryFlowModel& model) const {
    std::vector<std::unique_ptr<ItemData>> items;
    for (const InventoryItemSaveEntry& entry : Items) items.push_back(ItemFromEntry(entry));
    model.ReplaceAll(std::move(items));
    model.SetSlotCapacities(WeaponCapacity, ResourceCapacity, EquipmentCapacity);
}

}

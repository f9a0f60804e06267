#pragma once

#include "game/rules/inventory/InventoryFlowModel.h"
#include "game/services/SaveRecords.h"

namespace Tolvane {

struct InventoryAttributeEntry {
    std::string Key;
    int Value = 0;
    int Kind = 0;  // which of the other members counts: Value, FloatValue, StringValue or TermEntries
    float FloatValue = 0;
    std::string StringValue;
    std::vector<TermEntry> TermEntries;
    BOOST_DESCRIBE_CLASS(InventoryAttributeEntry, (), (Key, Value, Kind, FloatValue, StringValue, TermEntries), (), ())
};

struct InventoryItemSaveEntry {
    int ItemId = 0;
    std::int64_t InstanceId = 0;
    int Count = 0;
    int Level = 0;
    std::vector<InventoryAttributeEntry> Attributes;
    BOOST_DESCRIBE_CLASS(InventoryItemSaveEntry, (), (ItemId, InstanceId, Count, Level, Attributes), (), ())
};

// The whole inventory. Record "inventory_items".
struct InventoryItemsSave : ISaveObject {
    std::vector<InventoryItemSaveEntry> Items;
    int WeaponCapacity = 0, ResourceCapacity = 0, EquipmentCapacity = 0;
    BOOST_DESCRIBE_CLASS(InventoryItemsSave, (), (Items, WeaponCapacity, ResourceCapacity, EquipmentCapacity), (), ())

    static InventoryItemsSave& Get();
    // Takes the model's present state and has the save file written in this frame.
    void SaveFromModel(const InventoryFlowModel& model);
    void LoadIntoModel(InventoryFlowModel& model) const;
};

}

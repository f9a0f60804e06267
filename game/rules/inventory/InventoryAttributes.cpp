/*
 * Adds up the attribute bonuses of one piece or of all worn ones. The terms of a piece are summed
 * by attribute, then the base, additive and ratio values of a group are folded into its base. The
 * worn total adds these finished results slot by slot, so a ratio raises the values of its own
 * piece and not those of the others.
 */
#include <algorithm>
#include <set>

#include "engine/core/Numbers.h"
#include "game/rules/inventory/EquipmentWearSlots.h"
#include "game/rules/inventory/InventoryFlowModel.h"
#include "game/rules/tables/AttributeTable.h"

namespace Tolvane {

using namespace Engine;

namespace {

// A new attribute starts at 0. The sum is made in 64 bits, so it can't overflow before it is
// clamped.
void Add(InventoryFlowModel::AttributeValues& values, int attribute, int value) {
    int& sum = values[attribute];
    sum = Numbers::Clamp(std::int64_t{sum} + value);
}

// The value of a group's member, which then counts in its base only.
std::int64_t Take(InventoryFlowModel::AttributeValues& values, int attribute) {
    auto found = values.find(attribute);
    if (found == values.end()) return 0;
    int value = found->second;
    values.erase(found);
    return value;
}

}

InventoryFlowModel::AttributeValues InventoryFlowModel::GetAttributeTermValuesByInstanceId(
    std::int64_t instanceId) const {
    AttributeValues values;
    const ItemData* item = GetItemData(instanceId);
    if (!item || !IsWeaponOrInstancedEquipmentBigType(ItemTable::Get(item->ItemId))) return values;
    for (const TermEntry& term : item->Terms())
        if (int attribute = term.AttributeIndexId(); attribute > 0) Add(values, attribute, term.Value);
    return values;
}

InventoryFlowModel::AttributeValues InventoryFlowModel::GetMergedAttributeTermValuesByInstanceId(
    std::int64_t instanceId) const {
    return MergeGroupedAttributeTermMap(GetAttributeTermValuesByInstanceId(instanceId));
}

InventoryFlowModel::AttributeValues InventoryFlowModel::MergeGroupedAttributeTermMap(AttributeValues values) {
    constexpr std::int64_t Whole = 10000;
    // Collected first, because the next loop erases from values and inserts into it. Keyed by
    // base, a group with several members present is worked out once.
    std::map<int, AttributeGroupIds> groups;
    for (const auto& [attribute, value] : values)
        if (auto group = AttributeTable::TryGetAttributeGroup(attribute)) groups[group->BaseIndexId] = *group;
    for (const auto& [baseId, group] : groups) {
        // Absent members count as 0. The ratio is in ten-thousandths: base 100, additive 20 and
        // ratio 5000 give 120 * 15000 / 10000 = 180.
        std::int64_t sum = Take(values, baseId) + (group.HasAdditive() ? Take(values, group.AdditiveIndexId) : 0);
        std::int64_t ratio = group.HasRatio() ? Take(values, group.RatioIndexId) : 0;
        values[baseId] = Numbers::Clamp(sum * (ratio + Whole) / Whole);
    }
    return values;
}

InventoryFlowModel::AttributeValues InventoryFlowModel::GetMergedEquippedWearSlotAttributes() const {
    AttributeValues sum;
    AccumulateMergedEquippedWearSlotAttributesInto(sum);
    return sum;
}

// Adds to what target already holds, so it can be joined with values from elsewhere.
void InventoryFlowModel::AccumulateMergedEquippedWearSlotAttributesInto(AttributeValues& target) const {
    for (int slot = 0; slot < EquipmentWearSlots::SlotCount; ++slot)
        for (const auto& [attribute, value] :
             GetMergedAttributeTermValuesByInstanceId(EquipmentWearSlots::GetEquippedInstanceId(slot)))
            Add(target, attribute, value);
}

}

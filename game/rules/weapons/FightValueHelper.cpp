/*
 * Works out the fight value of a weapon or a piece of gear, the power of the whole hero, and the
 * limits and materials for raising a piece. A piece's value is a product of growth factors, its
 * bonuses and its quality. The hero's power sums the weapons in the quick slots and multiplies
 * that by 1 plus the bonus ratios of what he wears. Nothing is kept between calls, so a change in
 * the inventory or the slots shows in the next one.
 */
#include "game/rules/weapons/FightValueHelper.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Numbers.h"
#include "game/rules/inventory/EquipmentWearSlots.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/tables/AttributeTable.h"
#include "game/rules/tables/GlobeTable.h"
#include "game/rules/tables/ItemTable.h"
#include "game/rules/tables/WeaponFragmentTypeTable.h"
#include "game/rules/tables/WeaponQualityOfStarTable.h"
#include "game/rules/weapons/WeaponData.h"
#include "game/rules/weapons/WeaponUpgradeChecker.h"

namespace Tolvane {

using namespace Engine;

namespace {

constexpr float Whole = 10000;  // basis points

// A constant of so much growth a step, after so many steps.
float Growth(int constant, int otherwise, int steps) {
    // The constant is in basis points: 10420 is a factor of 1.042, and two steps of it give about
    // 1.086. Zero steps give 1.
    return std::pow(static_cast<float>(GlobeTable::GetValue(constant, otherwise)) / Whole, static_cast<float>(steps));
}

// What takes something off, such as damage taken, is as welcome as what adds something: only the size counts.
float FightValueOf(int attributeIndexId, int value) {
    const AttributeTableRow* row = AttributeTable::GetByIndexId(attributeIndexId);
    if (!row || row->FightValueRatio <= 0) return 0;
    // Ratio and value are both basis points: a ratio of 5000 and a value of -2000 give 0.5 * 0.2 =
    // 0.1.
    return static_cast<float>(row->FightValueRatio) / Whole * std::abs(static_cast<float>(value) / Whole);
}

// Null when the item is unknown or its quality has no row; callers choose their own fallback.
const WeaponQualityOfStarTableRow* QualityRowOf(const ItemData& item) {
    const ItemTableRow* row = ItemTable::Get(item.ItemId);
    return row ? WeaponQualityOfStarTable::Get(row->Quality) : nullptr;
}

}

float FightValueHelper::CalcEquipFightValue(const ItemData& item, int atLevel) {
    const ItemTableRow* row = ItemTable::Get(item.ItemId);
    if (!row) return -1;
    // 0 or less asks for the item's own level.
    int level = atLevel > 0 ? atLevel : item.Level;
    int initLevel = std::max(item.Attributes.TryGetInt(AttrKeys::InitLevel).value_or(0), 0);
    float power = Growth(GlobeTable::GrowthPerCreationLevel, 10420, initLevel - 1);
    power *= static_cast<float>(GlobeTable::GetValue(GlobeTable::PowerOfAPiece, 500));
    power *= 1 + CalcTermFightValue(item.Terms());
    power *= Growth(GlobeTable::GrowthPerUpgrade, 10000, std::max(level, 1) - 1);
    // The integer division adds one more factor for each full ten levels: none at level 9, one at
    // 10, two at 25.
    power *= Growth(GlobeTable::GrowthPerTenUpgrades, 10000, level / 10);
    // The quality's ratio is raised to the power of the quality's number. Without a row for the
    // quality the power stays as it is.
    if (const WeaponQualityOfStarTableRow* quality = QualityRowOf(item))
        power *= std::pow(static_cast<float>(quality->FightValueRatio) / Whole, static_cast<float>(row->Quality));
    return std::floor(power);
}

// Takes TermId as the index of the attribute and passes over buffs. The variant below asks each
// term for its AttributeIndexId() instead, and so takes buffs along.
float FightValueHelper::CalcTermFightValue(const std::vector<TermEntry>& terms) {
    float sum = 0;
    for (const TermEntry& term : terms)
        if (term.Kind != TermEntryKind::Buff) sum += FightValueOf(term.TermId, term.Value);
    return sum;
}

float FightValueHelper::CalcTermFightValueWithAttributeLinkedBuffs(const std::vector<TermEntry>& terms) {
    float sum = 0;
    for (const TermEntry& term : terms) sum += FightValueOf(term.AttributeIndexId(), term.Value);
    return sum;
}

int FightValueHelper::CalcCurrentPlayerFightPower() {
    // The 1 keeps the weapons' own power when nothing worn adds to it: a ratio of 0.2 and a bar of
    // 1000 give 1200.
    return Numbers::ToInteger((CalcEquippedWearFightPowerRatio() + 1) * CalcEquippedWeaponBarFightPower());
}

std::int64_t FightValueHelper::CalcCurrentPlayerFightPowerLong() {
    return static_cast<std::int64_t>((CalcEquippedWearFightPowerRatio() + 1) * CalcEquippedWeaponBarFightPower());
}

float FightValueHelper::CalcEquippedWeaponBarFightPower() {
    float power = 0;
    // A weapon with a matching piece counts with that piece's value; another one counts with the
    // Power of its current stage, or not at all if it has no stages.
    for (const WeaponData* weapon : WeaponUpgradeChecker::WeaponsInQuickSlots()) {
        const ItemData* item = TryPickInventoryItemForWeapon(*weapon);
        const WeaponUpgrade* stage = weapon->GetCurrentUpgrade();
        // Grenades and the like are no pieces of the inventory.
        if (item) power += CalcEquipFightValue(*item);
        else if (stage) power += static_cast<float>(stage->Power());
    }
    return power;
}

ItemData* FightValueHelper::TryPickInventoryItemForWeapon(const WeaponData& weapon) {
    ItemData* item =
        weapon.InstanceId() != 0 ? InventoryFlowRuntime::Model().GetItemData(weapon.InstanceId()) : nullptr;
    // A saved instance id isn't enough: the piece must also be a weapon, and below it must be the
    // item that belongs to this weapon's id.
    if (!item || !ItemTable::IsWeaponBigType(ItemTable::Get(item->ItemId))) return nullptr;
    int itemId = ItemTable::GetWeaponId(weapon.ID());
    // If the item table has no item for the weapon's id, there is nothing to compare and the piece
    // is accepted.
    return itemId <= 0 || itemId == item->ItemId ? item : nullptr;
}

float FightValueHelper::CalcEquippedWearFightPowerRatio() {
    float ratio = 0;
    for (int slot = 0; slot < EquipmentWearSlots::SlotCount; ++slot)
        if (const ItemData* worn = EquipmentWearSlots::TryGetEquippedItem(slot))
            ratio += CalcWearFightPowerRatio(*worn);
    return ratio;
}

float FightValueHelper::CalcWearFightPowerRatio(const ItemData& gear) {
    return CalcTermFightValueWithAttributeLinkedBuffs(gear.Terms());
}

// An item or a quality without a row gets 1, the same fallback as for the stars below.
int FightValueHelper::GetMaxLevel(const ItemData& item) {
    const WeaponQualityOfStarTableRow* quality = QualityRowOf(item);
    return quality ? quality->MaxLevel : 1;
}

int FightValueHelper::GetMaxStar(const ItemData& item) {
    const WeaponQualityOfStarTableRow* quality = QualityRowOf(item);
    return quality ? quality->MaxStar : 1;
}

std::vector<NeedItemEntry> FightValueHelper::GetLevelUpMaterials(const ItemData& item) {
    // The row of the present level holds the price of the step to the next one.
    const WeaponLevelUpRow* level = WeaponLevelUpTable::Get(item.Level);
    const ItemTableRow* row = ItemTable::Get(item.ItemId);
    if (!level || !row) return {};
    std::vector<NeedItemEntry> materials;
    auto add = [&materials](int itemId, int count) {
        if (itemId <= 0 || count <= 0) return;
        // The same item may be listed and also be the fragment or the component. It keeps one
        // entry with the summed count, so 3 and 5 become 8. The sum is made in 64 bits and
        // clamped, so it can't overflow.
        auto known = std::ranges::find(materials, itemId, &NeedItemEntry::ItemId);
        if (known == materials.end()) materials.push_back({itemId, count});
        else known->Count = Numbers::Clamp(std::int64_t{known->Count} + count);
    };
    for (const NeedItemEntry& need : level->NeedItems) add(need.ItemId, need.Count);
    // A weapon without a fragment row costs only the listed items.
    if (const WeaponFragmentTypeRow* type = WeaponFragmentTypeTable::Get(row->WeaponId)) {
        add(type->FragmentItemID, level->FragmentNumber);
        add(type->ComponentItemID, level->ComponentNumber);
    }
    return materials;
}

}

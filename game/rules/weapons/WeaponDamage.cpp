/*
 * Computes how the damage of a backpack piece grows with its creation level and its upgrades.
 * OfPiece multiplies the damage in the weapon's base row by growth constants from the globe table;
 * LevelMultiplier gives only a factor, from rates in the base row itself. Without a base row the
 * first answers empty and the second 1.
 */
#include "game/rules/weapons/WeaponDamage.h"

#include <algorithm>
#include <cmath>

#include "game/rules/inventory/ItemData.h"
#include "game/rules/tables/AttributeIndexId.h"
#include "game/rules/tables/GlobeTable.h"
#include "game/rules/tables/ItemTable.h"
#include "game/rules/tables/WeaponBaseTable.h"

namespace Tolvane {

namespace {

constexpr float Whole = 10000;  // basis points

const WeaponBaseTableRow* BaseOf(const ItemData& piece) {
    const ItemTableRow* item = ItemTable::Get(piece.ItemId);
    return item && !item->WeaponId.empty() ? WeaponBaseTable::Get(item->WeaponId) : nullptr;
}

// A constant of so much growth a level, over so many levels.
double Growth(int constant, int levels) {
    // A constant that falls back to 10000 is a factor of 1, so it adds no growth.
    return std::pow(static_cast<double>(static_cast<float>(GlobeTable::GetValue(constant, 10000)) / Whole), levels);
}

}

std::optional<double> WeaponDamage::OfPiece(const ItemData& piece, int atLevel) {
    const WeaponBaseTableRow* base = BaseOf(piece);
    if (!base) return std::nullopt;
    auto shown = std::ranges::find(base->ShowAttributes, int{AttributeIndexId::Damage}, &WeaponShowAttr::AttrId);
    if (shown == base->ShowAttributes.end()) return std::nullopt;
    int creationLevel = std::max(piece.Attributes.TryGetInt(AttrKeys::InitLevel).value_or(1), 1);
    // Level 1 is the starting point of both growths, so a piece with both levels at 1 has exactly
    // the value of the table.
    return Growth(GlobeTable::GrowthPerCreationLevel, creationLevel - 1) * shown->Value *
           Growth(GlobeTable::GrowthPerUpgrade, std::max(atLevel, 1) - 1);
}

float WeaponDamage::LevelMultiplier(const ItemData& piece, int atLevel) {
    const WeaponBaseTableRow* base = BaseOf(piece);
    if (!base) return 1;
    auto creationLevel = static_cast<float>(piece.Attributes.TryGetInt(AttrKeys::InitLevel).value_or(0));
    auto upgrades = static_cast<float>(std::max(0, atLevel - 1));
    // Creation levels add up, while upgrades compound: with both rates at 1000, creation level 2
    // and level 3 give 1.2 * 1.1 * 1.1 = 1.452.
    return (1 + static_cast<float>(base->BasicLevelRation) / Whole * creationLevel) *
           std::pow(1 + static_cast<float>(base->LevelupRation) / Whole, upgrades);
}

}

#pragma once

#include <span>

#include "game/rules/inventory/ItemData.h"

namespace Tolvane {

// A value of several origins: what there is, what is added to it, and a share that multiplies both.
struct NumericAttrLayers {
    float Base = 0, Flat = 0, Percent = 0;

    float Evaluate() const { return (Base + Flat) * (1 + Percent); }
    void Add(const NumericAttrLayers& other);
};

// What attributes come to when several things have them.
class AttributeAggregationUtility {
public:
    // Which attribute counts for a kind of weapon, the small type of its item. 0 stands for none.
    static int GetWeaponAttackAttributeIndexId(int weaponSmallType);
    // Against an attacker with such a weapon; 0 is one who uses his hands.
    static int GetWeaponDefenseAttributeIndexId(int weaponSmallType);

    // Sums of everything that is a number; the rest is left out.
    static void AddNumericAttributesInto(ItemAttributes& target, const ItemAttributes& source);
    static ItemAttributes MergeNumericAttributes(std::span<const ItemAttributes> sources);
    // What is missing counts as 0.
    static NumericAttrLayers ReadLayers(const ItemAttributes& attributes, std::string_view baseKey,
                                        std::string_view flatKey, std::string_view percentKey);
};

}

/*
 * Maps kinds of weapons to attribute ids and adds up attributes from several sources. Sums are
 * built either key by key into one set, or as three layers that stay apart until they are
 * evaluated.
 */
#include "game/rules/inventory/AttributeAggregationUtility.h"

namespace Tolvane {

int AttributeAggregationUtility::GetWeaponAttackAttributeIndexId(int weaponSmallType) {
    switch (weaponSmallType) {
        case 1: return 104006;  // pistols
        case 2: return 104003;  // shotguns
        case 3: return 104002;  // miniguns
        case 4: return 104004;  // sniper rifles
        case 5: return 104001;  // submachine guns
        case 6: return 104005;  // grenades
        default: return 0;
    }
}

// Types 1 to 5 share one defense, while hands and grenades have their own; 7 gives 0.
int AttributeAggregationUtility::GetWeaponDefenseAttributeIndexId(int weaponSmallType) {
    constexpr int Remote = 118901, Melee = 118902, Explosion = 118903;
    if (weaponSmallType == 0) return Melee;
    if (weaponSmallType == 6) return Explosion;
    return weaponSmallType >= 1 && weaponSmallType <= 5 ? Remote : 0;
}

void NumericAttrLayers::Add(const NumericAttrLayers& other) {
    Base += other.Base;
    Flat += other.Flat;
    // Shares are added, not compounded: 0.1 and 0.2 make 0.3, so a base of 100 comes to 130, not
    // 132.
    Percent += other.Percent;
}

// A value that the target lacks, or that isn't a number there, starts from 0. Empty keys are
// skipped.
void AttributeAggregationUtility::AddNumericAttributesInto(ItemAttributes& target, const ItemAttributes& source) {
    for (const auto& [key, value] : source)
        if (std::optional<float> added = source.TryGetFloat(key); added && !key.empty())
            target.Set(key, target.TryGetFloat(key).value_or(0) + *added);
}

ItemAttributes AttributeAggregationUtility::MergeNumericAttributes(std::span<const ItemAttributes> sources) {
    ItemAttributes merged;
    for (const ItemAttributes& source : sources) AddNumericAttributesInto(merged, source);
    return merged;
}

// Base 100, flat 20 and percent 0.5 evaluate to 120 * 1.5 = 180, so percent is a fraction.
NumericAttrLayers AttributeAggregationUtility::ReadLayers(const ItemAttributes& attributes, std::string_view baseKey,
                                                          std::string_view flatKey, std::string_view percentKey) {
    auto read = [&](std::string_view key) { return attributes.TryGetFloat(key).value_or(0); };
    return {read(baseKey), read(flatKey), read(percentKey)};
}

}

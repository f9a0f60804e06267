/*
 * Rolls the damage of single hits in both directions. For the hero the order is hit or miss, base
 * damage with spread, bonuses, then the critical hit; a miss ends the draw early. For an enemy it
 * is base damage with spread, the defender's mitigation, then the elite factor. Both share the
 * spread from GlobeTable. The base damage, level multiplier and small type of a weapon come from
 * the inventory piece behind its instance id, and each has a fallback when there is no such piece.
 */
#include "game/world/weapons/CombatDamageFormula.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/core/Numbers.h"
#include "engine/core/Random.h"
#include "game/rules/inventory/AttributeAggregationUtility.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/tables/AttributeIndexId.h"
#include "game/rules/tables/GlobeTable.h"
#include "game/rules/tables/WeaponStatsTable.h"
#include "game/rules/weapons/WeaponDamage.h"
#include "game/rules/weapons/WeaponData.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/enemies/BaseEnemyBehavior.h"

namespace Tolvane {

using namespace Engine;

namespace {

constexpr float Whole = 10000;  // rates and ratios are in basis points

// A table value of 1500 gives 0.15, so damage varies by 15 percent up and down. The clamp keeps
// the low end from falling below zero for a positive base.
float Span() { return Clamp01(static_cast<float>(GlobeTable::GetValue(GlobeTable::DamageSpan, 0)) / Whole); }

std::int64_t WholeDamage(double damage) {
    double rounded = std::round(damage);
    // Below 1, from 9e18 up, or not a number: all of these give 1. The upper bound keeps the cast
    // within 64 bits, and a NaN fails both comparisons.
    return rounded >= 1 && rounded < 9e18 ? static_cast<std::int64_t>(rounded) : 1;
}

const ItemData* PieceOf(const WeaponData* weapon) {
    // Instance id 0 means that no inventory piece stands behind the weapon, so the model isn't
    // asked.
    return weapon && weapon->InstanceId() != 0 ? InventoryFlowRuntime::Model().GetItemData(weapon->InstanceId())
                                               : nullptr;
}

int ValueIn(const std::map<int, int>& attributes, int id) {
    auto found = attributes.find(id);
    return found == attributes.end() ? 0 : found->second;
}

// The hero's attributes together with those of the weapon he fires.
class Shooter {
public:
    // Keeps a reference to the hero and a bare pointer to the weapon, so it must not outlive the
    // call that makes it.
    Shooter(const CharacterBehaviour& hero, const WeaponData* weapon) : hero(hero), weapon(weapon) {}
    int Value(int attribute) const { return hero.GetMergedCombatAttribute(attribute, weapon); }
    float Ratio(int attribute) const { return static_cast<float>(Value(attribute)) / Whole; }

private:
    const CharacterBehaviour& hero;
    const WeaponData* weapon;
};

DamageSample SampleWithoutHero(const WeaponData* weapon, const WeaponUpgrade& upgrade) {
    float damage = static_cast<float>(upgrade.Damage().Lerp(0.5f)) *
                   CombatDamageFormula::GetWeaponEquipLevelDamageMultiplier(weapon);
    // The floor of 0.5 still rounds to a whole damage of 1.
    damage = std::max(damage, 0.5f);
    return {.damage = damage, .damageRoundedWhole = WholeDamage(damage)};
}

double BaseDamage(const Shooter& shooter, const WeaponData* weapon, const WeaponUpgrade& upgrade) {
    // The player's own piece counts alone.
    if (std::optional<double> own = CombatDamageFormula::TryComputeWeaponBaseDamage(weapon))
        return std::max(std::round(*own), 0.0);
    // Without an own piece, the hero's flat Damage attribute is added to the middle damage of the
    // stage.
    return static_cast<double>(shooter.Value(AttributeIndexId::Damage)) + upgrade.MidDamage();
}

double RollAround(double base) {
    double span = Span(), high = base * (1 + span), low = base * (1 - span);
    // A base of 100 with a span of 0.15 rolls between 85 and 115. A negative base would swap the
    // two ends, hence the max and min.
    double upper = std::max(high, low), lower = std::max(std::min(high, low), 0.5);
    return lower + (upper - lower) * Random::Value();
}

}

DamageSample CombatDamageFormula::SamplePlayerOutgoingDamage(const CharacterBehaviour* player, const WeaponData* weapon,
                                                             const WeaponUpgrade* upgrade) {
    // Without a stage there is nothing to compute from: a fixed 10 that neither misses nor turns
    // critical.
    if (!upgrade) return {.damage = 10, .damageRoundedWhole = 10};
    if (!player) return SampleWithoutHero(weapon, *upgrade);
    Shooter shooter(*player, weapon);

    float hitChance =
        Clamp01(GetWeaponTableAccuracy(upgrade->GetRow(), upgrade) + shooter.Ratio(AttributeIndexId::Accuracy));
    // A miss leaves before the other draws and keeps both damage fields at 0. Table accuracy 0.9
    // with a bonus of 500 basis points gives a hit chance of 0.95.
    if (Random::Value() > hitChance) return {.attackMissed = true};

    double damage = RollAround(BaseDamage(shooter, weapon, *upgrade));
    int attack = AttributeAggregationUtility::GetWeaponAttackAttributeIndexId(ResolveWeaponSmallType(weapon));
    // The two bonuses are added, not multiplied: 2000 and 1000 basis points give 1.3. A weapon
    // kind without an attack attribute adds nothing.
    double multiplier = 1.0 + (attack > 0 ? shooter.Value(attack) : 0) / 10000.0 +
                        shooter.Value(AttributeIndexId::Damage_Ratio) / 10000.0;
    damage = std::max(0.5, damage * multiplier * player->Stats().bulletDamageMultiplier);

    DamageSample sample;
    float criticalChance = Clamp01(upgrade->CritRate() + shooter.Ratio(AttributeIndexId::CritRate));
    sample.isCriticalHit = Random::Value() < criticalChance;
    if (sample.isCriticalHit) {
        // The bonus scales the stage's own critical multiplier: 5000 basis points on a multiplier
        // of 2 make 1.5 * 2 = 3.
        double more = 1.0 + shooter.Value(AttributeIndexId::CritDamageMultiplier_Ratio) / 10000.0;
        damage = std::max(0.5, damage * (more * upgrade->CritDamageMultiplier()));
    }
    sample.damageRoundedWhole = WholeDamage(damage);
    // The float is taken from the rounded number so that both fields agree; above the int range it
    // jumps to the largest float instead.
    sample.damage = sample.damageRoundedWhole > std::numeric_limits<int>::max()
                        ? std::numeric_limits<float>::max()
                        : static_cast<float>(sample.damageRoundedWhole);
    return sample;
}

std::optional<double> CombatDamageFormula::TryComputeWeaponBaseDamage(const WeaponData* weapon) {
    const ItemData* piece = PieceOf(weapon);
    return piece ? WeaponDamage::OfPiece(*piece, piece->Level) : std::nullopt;
}

float CombatDamageFormula::GetWeaponEquipLevelDamageMultiplier(const WeaponData* weapon) {
    const ItemData* piece = PieceOf(weapon);
    return piece ? WeaponDamage::LevelMultiplier(*piece, piece->Level) : 1;
}

float CombatDamageFormula::GetWeaponTableAccuracy(const WeaponStatsRow* statsRow, const WeaponUpgrade* upgrade) {
    if (statsRow) return statsRow->Accuracy();
    // Without a table row the spread decides: 9 gives 1 - 9 / 45 = 0.8, and 45 or more gives 0.
    // With neither row nor stage each shot counts as accurate.
    return upgrade ? Clamp01(1 - std::max(upgrade->Spread(), 0.0f) / 45) : 1;
}

int CombatDamageFormula::ResolveWeaponSmallType(const WeaponData* weapon) {
    const ItemData* piece = PieceOf(weapon);
    const ItemTableRow* item = piece ? ItemTable::Get(piece->ItemId) : nullptr;
    return item ? item->SmallType : 0;
}

int CombatDamageFormula::SampleEnemyOutgoingDamage(const BaseEnemyBehavior* enemy, const CharacterBehaviour* defender) {
    if (!enemy) return 1;
    const std::map<int, int>& attributes = enemy->EnemyAttributeTermMap();
    // An own Damage attribute wins over the stats even if it is 0; only the middle of the stats is
    // raised to at least 1.
    auto own = attributes.find(AttributeIndexId::Damage);
    auto base =
        static_cast<float>(own != attributes.end() ? own->second : std::max(enemy->Stats().Damage().Lerp(0.5f), 1));
    float span = Span(), high = (1 + span) * base, low = (1 - span) * base;
    float rolled = Random::Range(std::max(std::min(high, low), 1.0f), std::max(high, low));

    float mitigation = 1;
    if (defender) {
        const std::map<int, int>& worn = defender->MergedCombatAttributeList();
        // The enemy's weapon kind picks which special defence of the defender counts; 0 or less
        // means none.
        int kind = AttributeAggregationUtility::GetWeaponDefenseAttributeIndexId(enemy->CachedEnemySmallType());
        // Bonuses against a kind of weapon are written as negative numbers.
        mitigation = 1 - static_cast<float>(ValueIn(worn, AttributeIndexId::OverallDefense)) / Whole +
                     static_cast<float>(kind > 0 ? ValueIn(worn, kind) : 0) / Whole;
        // Overall defence 3000 and a kind bonus of -1000 leave 1 - 0.3 - 0.1 = 0.6. However strong
        // the defence, a twentieth gets through, and negative defence at most triples the hit.
        mitigation = Clamp(mitigation, 0.05f, 3);
    }
    float elite = enemy->Tier() == EnemyTier::Elite ? enemy->Stats().eliteDamageMult : 1;
    float product = rolled * mitigation * elite;
    // The finite check comes before the conversion, as infinity and NaN have no integer value.
    return std::isfinite(product) ? std::max(Numbers::ToInteger(product), 1) : 1;
}

}

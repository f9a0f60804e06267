/*
 * Declares the stats of one weapon at one level and the table that finds them by a text key of
 * both, such as "rifle_3". The row's own Key and the table's Get build it with the same static
 * function, so the two can't differ.
 */
#pragma once

#include <boost/describe/class.hpp>

#include "game/rules/tables/Table.h"
#include "game/services/Duo.h"

namespace Tolvane {

// What a weapon can do at one level.
struct WeaponStatsRow {
    std::string WeaponId;
    int Level = 0;
    DuoInt Damage = {10, 15};
    int MidDamage = 0;
    float CritRate = 0;
    float CritDamageMultiplier = 1.5f;
    float AttackRange = 20;
    float FireRate = 2;
    float Spread = 5;
    int MaxAmmo = 0;
    float ReloadCooldown = 1;
    int Power = 10;
    DuoInt BulletsPerShot = {1, 1};
    DuoFloat BulletSpeed = {10, 15};
    // Set by Read when the line has an accuracy of 0 or more; Accuracy() then ignores Spread.
    bool UseAccuracyFromCsv = false;
    int AccuracyValue = 0;  // basis points

    // The chance to hit, 0 to 1. Weapons without one of their own have it from their spread.
    float Accuracy() const;

    static std::string Key(std::string_view weaponId, int level);
    static constexpr TableFormat Format{
        "WeaponStatsTable", "WeaponStatsTable", {"WeaponId", "Level"}, ByteOrderMark::Kept, ".csv/.txt"};
    std::string Key() const { return Key(WeaponId, Level); }
    bool Read(const CsvTableReader& line);
    // The ranges, MidDamage and the two accuracy members are left out, because Read fills them
    // itself.
    BOOST_DESCRIBE_CLASS(WeaponStatsRow, (),
                         (WeaponId, Level, CritRate, CritDamageMultiplier, AttackRange, FireRate, Spread, MaxAmmo,
                          ReloadCooldown, Power),
                         (), ())
};

class WeaponStatsTable : public Table<WeaponStatsRow> {
public:
    using Table::Get;
    // The using above keeps the inherited Get visible, which this overload would hide.
    static const WeaponStatsRow* Get(std::string_view weaponId, int level) {
        return Get(WeaponStatsRow::Key(weaponId, level));
    }
};

}

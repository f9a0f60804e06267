/*
 * Fills a weapon's stats for one level from a CSV line and works out its chance to hit. Read lets
 * ReadColumns go first, then reads the ranges, the middle damage and the accuracy itself.
 */
#include "game/rules/tables/WeaponStatsTable.h"

#include <fmt/format.h>

#include "engine/core/Numbers.h"
#include "game/rules/tables/ReadColumns.h"

namespace Tolvane {

using namespace Engine;

std::string WeaponStatsRow::Key(std::string_view weaponId, int level) { return fmt::format("{}_{}", weaponId, level); }

float WeaponStatsRow::Accuracy() const {
    if (UseAccuracyFromCsv) return Clamp01(static_cast<float>(AccuracyValue) / 10000);
    // The default spread of 5 gives about 0.89; 45 or more gives 0.
    return Clamp01(1 - std::max(Spread, 0.0f) / 45);
}

bool WeaponStatsRow::Read(const CsvTableReader& line) {
    ReadColumns(line, *this);
    Damage = {line.GetRoundedInt("DamageMin", Damage.firstValue), line.GetRoundedInt("DamageMax", Damage.secondValue)};
    // Without a "Damage" cell the middle of the range counts; 0.0 makes the sum a double, so 10
    // and 15 give 12.5 before ToInteger.
    MidDamage = line.GetRoundedInt("Damage", Numbers::ToInteger((0.0 + Damage.firstValue + Damage.secondValue) / 2));
    BulletsPerShot = {line.GetInt("BulletsPerShotMin", BulletsPerShot.firstValue),
                      line.GetInt("BulletsPerShotMax", BulletsPerShot.secondValue)};
    BulletSpeed = {line.GetFloat("BulletSpeedMin", BulletSpeed.firstValue),
                   line.GetFloat("BulletSpeedMax", BulletSpeed.secondValue)};
    // -1 marks a missing cell, so a written 0 still counts as an accuracy.
    int accuracy = line.GetRoundedInt("Accuracy", -1);
    UseAccuracyFromCsv = accuracy >= 0;
    AccuracyValue = std::clamp(accuracy, 0, 10000);
    return line.TryGetInt("Level", Level) && line.HasCell("WeaponId");
}

}

/*
 * Reads the health and damage formulas of enemies and works them out for a level when asked. The
 * formulas stay text until then.
 */
#include "game/world/enemies/EnemyConfigTable.h"

#include "engine/core/Numbers.h"
#include "game/rules/tables/FormulaExpressionEvaluator.h"
#include "game/world/enemies/EnemiesDatabase.h"

namespace Tolvane {

using namespace Engine;

namespace {

// With "60*(1+0.24*(level-1))", level 1 gives 60 and level 6 gives 132.
int ValueAt(int level, const std::string& formula) {
    double value = FormulaExpressionEvaluator::EvaluateOrDefault(formula, {{"level", level}}, 0);
    return Numbers::ToInteger(static_cast<float>(value));
}

}

bool EnemyConfigTableRow::Read(const CsvTableReader& line) {
    Id = line.GetInt("Id");
    SmallType = line.GetInt("SmallType");
    HpFormula = line.GetCell("Hp");
    DamageFormula = line.GetCell("Damage");
    return true;
}

int EnemyConfigTableRow::HpAt(int level) const { return ValueAt(level, HpFormula); }
int EnemyConfigTableRow::DamageAt(int level) const { return ValueAt(level, DamageFormula); }

const EnemyConfigTableRow* EnemyConfigTable::For(const EnemyData& enemy) {
    // A ConfigId below 1, or one without a row, leads to the row of his kind.
    const EnemyConfigTableRow* own = enemy.ConfigId() >= 1 ? Get(enemy.ConfigId()) : nullptr;
    return own ? own : Get(static_cast<int>(enemy.EnemyType()));
}

}

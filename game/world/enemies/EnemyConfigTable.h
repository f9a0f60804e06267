#pragma once

#include "game/rules/tables/Table.h"

namespace Tolvane {

class EnemyData;

// What an enemy is worth, by his level: "60*(1+0.24*(level-1))".
struct EnemyConfigTableRow {
    int Id = 0;
    int SmallType = 0;  // of the weapon he fights with
    std::string HpFormula, DamageFormula;

    int HpAt(int level) const;  // 0 for a formula that can't be worked out
    int DamageAt(int level) const;

    static constexpr TableFormat Format{"EnemyConfigTable", "EnemyConfig", {"Id"}};
    int Key() const { return Id; }
    bool Read(const CsvTableReader& line);
};

class EnemyConfigTable : public Table<EnemyConfigTableRow> {
public:
    // His own row, else that of his kind, whose number is its id.
    static const EnemyConfigTableRow* For(const EnemyData& enemy);
};

}

#pragma once

#include "game/rules/tables/Table.h"

namespace Tolvane {

struct BossMoneyTableRow {
    int PlayerLevel = 0;
    int ItemId = 0, BaseAmount = 0;  // 0 when the cell is written wrong

    static constexpr TableFormat Format{"BossMoneyTable", "BossMoney", {"PlayerLevel", "Money"}};
    int Key() const { return PlayerLevel; }
    bool Read(const CsvTableReader& line);
};

// What the boss brings, by the player's level.
class BossMoneyTable : public Table<BossMoneyTableRow> {
public:
    // The row of that level, else of the next one below, else the lowest. Empty only without any.
    static const BossMoneyTableRow* GetOrFallback(int playerLevel);
};

}

/*
 * Finds the balance row of a campaign level by world, round and level. The row's key and the
 * lookups both go through MakeKey, so they have to pack the three numbers the same way. The lookup
 * without a round takes it from the save and hands on to the one with a round, which scans all
 * rows when the exact key is missing.
 */
#include "game/rules/tables/LevelStatsTable.h"

#include <tuple>

#include "game/rules/campaign/LevelSave.h"
#include "game/rules/tables/ReadColumns.h"

namespace Tolvane {

std::int64_t LevelStatsTableRow::Key() const { return LevelStatsTable::MakeKey(MapId, LoopID, LevelOrder); }

bool LevelStatsTableRow::Read(const CsvTableReader& line) {
    ReadColumns(line, *this);
    // The lookup raises its round to 1 as well, so a 0 in the cell and a 0 in the call meet at the
    // same key.
    LoopID = std::max(LoopID, 1);
    return true;
}

const LevelStatsTableRow* LevelStatsTable::Get(int mapId, int levelOrder) {
    const LevelSave& save = LevelSave::Get();
    return Get(mapId, levelOrder, LoopIdFromMainCampaignLoopCount(save.MainCampaignLoopCount));
}

const LevelStatsTableRow* LevelStatsTable::Get(int mapId, int levelOrder, int loopId) {
    if (const LevelStatsTableRow* row = Table::Get(MakeKey(mapId, std::max(loopId, 1), levelOrder))) return row;
    const LevelStatsTableRow* last = nullptr;
    auto isLater = [&](const LevelStatsTableRow& row) {
        // The world is compared before the round: world 2 in round 1 is later than world 1 in
        // round 9.
        return !last || std::tie(row.MapId, row.LoopID) > std::tie(last->MapId, last->LoopID);
    };
    for (const LevelStatsTableRow* row : GetAllRows())
        if (row->MapId <= mapId && row->LevelOrder == levelOrder && isLater(*row)) last = row;
    return last;
}

int LevelStatsTable::LoopIdFromMainCampaignLoopCount(int count) { return std::max(count, 0) + 1; }

std::int64_t LevelStatsTable::MakeKey(int mapId, int loopId, int levelOrder) {
    constexpr int Bits = 21;
    // Three parts of 21 bits fill 63, so the key is never negative. The mask keeps a negative or
    // too large number out of its neighbour's bits. World 1, round 2, level 3 gives 2^42 + 2 *
    // 2^21 + 3.
    auto part = [](int number) { return std::int64_t{number} & ((1 << Bits) - 1); };
    return part(mapId) << 2 * Bits | part(loopId) << Bits | part(levelOrder);
}

}

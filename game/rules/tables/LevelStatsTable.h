#pragma once

#include <boost/describe/class.hpp>

#include "game/rules/tables/Table.h"

namespace Tolvane {

struct LevelStatsTableRow {
    int ID = 0;
    int MapId = 0;       // the world, from 0
    int LoopID = 1;      // the round through the world, from 1
    int Power = 0;       // that the player should have
    int LevelOrder = 0;  // the level within the world, from 0
    int BoxRewardLevel = 0;
    int WeaponLevelMin = 1, WeaponLevelMax = 1;  // of dropped items
    int Exp = 0;
    int Star = 0;
    std::vector<int> DropWeaponsId;  // items shown as the level's spoils
    std::string TrialItem;           // a weapon lent for the level; see LevelStatsTrialParsers.h for these three
    std::string TrialValue;
    std::string TrialItemGoods;

    static constexpr TableFormat Format{"LevelStatsTable", "LevelStatsTable", {"MapId", "LevelOrder"}};
    std::int64_t Key() const;
    bool Read(const CsvTableReader& line);
    BOOST_DESCRIBE_CLASS(LevelStatsTableRow, (),
                         (ID, MapId, LoopID, Power, LevelOrder, BoxRewardLevel, WeaponLevelMin, WeaponLevelMax, Exp,
                          Star, DropWeaponsId, TrialItem, TrialValue, TrialItemGoods),
                         (), ())
};

// The balance of every campaign level.
class LevelStatsTable : public Table<LevelStatsTableRow> {
public:
    // In the round the player is in.
    static const LevelStatsTableRow* Get(int mapId, int levelOrder);
    // A round beyond the last one in the table is like the last, and so is a world.
    static const LevelStatsTableRow* Get(int mapId, int levelOrder, int loopId);
    static int LoopIdFromMainCampaignLoopCount(int count);

    static std::int64_t MakeKey(int mapId, int loopId, int levelOrder);
};

}

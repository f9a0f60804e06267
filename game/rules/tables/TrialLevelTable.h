#pragma once

#include <boost/describe/class.hpp>

#include "game/rules/tables/Table.h"

namespace Tolvane {

// How likely a parcel is.
struct TrialLevelDropBoxRoll {
    int BoxId = 0, Weight = 0;
    bool operator==(const TrialLevelDropBoxRoll&) const = default;
};

struct TrialLevelTableRow {
    int Id = 0;
    std::string LevelData;  // settings of the room and of its enemies
    std::string EnemyData;
    int WorldIndex = 0;          // the world whose pieces the room is made of
    std::string DifficultyName;  // text of its title, with a number in it
    int NameParam = 0;
    int Power = 0;
    int EnemyLevel = 0;
    int BoxRewardLevel = 0;
    int WeaponLevelMin = 0, WeaponLevelMax = 0;  // of dropped items
    int Exp = 0;
    int Star = 0;
    std::vector<int> DropWeaponIds;  // items shown as the level's spoils
    std::vector<int> DropPoolIds;
    std::vector<int> PassBoxsDropIds, PassBoxsLuxuryDropIds;
    std::vector<TrialLevelDropBoxRoll> DropBoxRolls, DropBoxLuxuryRolls;

    static constexpr TableFormat Format{"TrialLevelTable", "TrialLevel", {"ID"}};
    int Key() const { return Id; }
    bool Read(const CsvTableReader& line);
    BOOST_DESCRIBE_CLASS(TrialLevelTableRow, (),
                         (Id, LevelData, EnemyData, WorldIndex, DifficultyName, NameParam, Power, EnemyLevel,
                          BoxRewardLevel, WeaponLevelMin, WeaponLevelMax, Exp, Star),
                         (), ())
};

// The floors of the trial tower.
class TrialLevelTable : public Table<TrialLevelTableRow> {
public:
    // The how-manieth floor it is, from 1; 0 for none.
    static int GetSortedIndex(int rowId);
};

}

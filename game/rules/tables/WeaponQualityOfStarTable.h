#pragma once

#include <boost/describe/class.hpp>

#include "game/rules/tables/Table.h"

namespace Tolvane {

struct WeaponQualityOfStarTableRow {
    int Quality = 0;
    int MaxStar = 0;
    int MaxLevel = 0;
    int Maxterm = 0;
    int EquipValueMaxterm = 0;     // bonuses of gear: how many values,
    int EquipTalentMaxterm = 0;    // and how many talents
    int MustQuality = 0;           // quality of the first bonus of either kind
    std::string PoolofTalentTerm;  // qualities of the others with their weights: "1+60;2+30"
    int FightValueRatio = 0;       // power, basis points
    std::string Description;
    std::string QualityText;  // text of its name
    std::string WeaponQualityBg;

    static constexpr TableFormat Format{
        "WeaponQualityOfStarTable", "WeaponQualityOfStarTable", {"Quality", "MaxStar", "MaxLevel"}};
    int Key() const { return Quality; }
    bool Read(const CsvTableReader& line);
    BOOST_DESCRIBE_CLASS(WeaponQualityOfStarTableRow, (),
                         (Quality, MaxStar, MaxLevel, Maxterm, EquipValueMaxterm, EquipTalentMaxterm, MustQuality,
                          PoolofTalentTerm, FightValueRatio, Description, QualityText, WeaponQualityBg),
                         (), ())
};

// What each quality of weapons and gear, from 1, can come to.
class WeaponQualityOfStarTable : public Table<WeaponQualityOfStarTableRow> {};

}

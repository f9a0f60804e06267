#pragma once

#include <boost/describe/class.hpp>

#include "game/rules/tables/Table.h"

namespace Tolvane {

struct ChestInfoTableRow {
    int ID = 0;
    std::string ChestName;  // text
    std::string ChestBg;    // sprites
    std::string ChestIcon, ChestOpenIcon;
    int AdNeed = 0;         // 1: opened by watching an advertisement, and not for diamonds
    int DiamondItemId = 0;  // what a closed one costs: diamonds, or another item that is counted
    int DiamondCount = 0;
    int TimeNeed = 0;  // seconds until it opens
    // What the preview lists.
    std::string ShowRandomItem, ShowMustDropItem, ShowMustDropWeapon, ShowRareWeapon;

    int DiamondSkipCost() const { return AdNeed == 1 ? 0 : DiamondCount; }

    static constexpr TableFormat Format{"ChestInfoTable", "ChestInfo", {"ID"}};
    int Key() const { return ID; }
    bool Read(const CsvTableReader& line);
    BOOST_DESCRIBE_CLASS(ChestInfoTableRow, (),
                         (ID, ChestName, ChestBg, ChestIcon, ChestOpenIcon, AdNeed, TimeNeed, ShowRandomItem,
                          ShowMustDropItem, ShowMustDropWeapon, ShowRareWeapon),
                         (), ())
};

// The parcels of the lobby: how long they take to open, and what it costs to hurry.
class ChestInfoTable : public Table<ChestInfoTableRow> {
public:
    static const ChestInfoTableRow* GetByChestItemId(int itemId);
};

}

#pragma once

#include <boost/describe/class.hpp>

#include "game/rules/tables/Table.h"

namespace Tolvane {

struct GlobeTableRow {
    int ID = 0;
    std::string Des;       // for designers
    int Value = 0;         // 0 also for a blank cell and for texts
    std::string RawValue;  // the same cell as it is written

    static constexpr TableFormat Format{"GlobeTable", "GlobeTable", {"ID"}};
    int Key() const { return ID; }
    bool Read(const CsvTableReader& line);
    BOOST_DESCRIBE_CLASS(GlobeTableRow, (), (ID, Des, Value), (), ())
};

// Numbered constants that designers tune. Every reader brings his own default for a row that is not there.
class GlobeTable : public Table<GlobeTableRow> {
public:
    enum Constant {
        PowerOfAPiece = 1,
        GrowthPerUpgrade = 3,
        GrowthPerTenUpgrades = 4,
        CraftDuration = 6,
        DamageSpan = 7,
        ShopCycleSeconds = 8,
        ShopRefreshAds = 9,
        ShopRefreshPrice = 10,
        TowerTicketItem = 11,
        TowerBonusTickets = 12,
        TowerSweepTickets = 13,
        TowerParcelTickets = 14,
        SupplyGrowthSteps = 15,
        SupplyInterval = 16,
        SupplyGrowthPerStep = 17,
        SupplyInstantClaimPrice = 18,
        SupplyClaimsPerDay = 19,
        SupplyLifetime = 20,
        GrowthPerCreationLevel = 21,
        GiftAfterLevel = 23
    };

    static int GetValue(int id, int otherwise);
    static std::string GetRawValue(int id, std::string_view otherwise);
};

}

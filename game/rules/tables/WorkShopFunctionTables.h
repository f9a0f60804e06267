#pragma once

#include <boost/describe/class.hpp>
#include <boost/describe/enum.hpp>

#include "game/rules/inventory/BigType.h"
#include "game/rules/tables/Table.h"

namespace Tolvane {

enum class WorkshopMakeType {
    Unknown = 0,
    Craft = 1,
    EquipmentRecombine = 2,
    Decompose = 3,
    Upgrade = 4,
    ItemRecombine = 5
};
BOOST_DESCRIBE_ENUM(WorkshopMakeType, Unknown, Craft, EquipmentRecombine, Decompose, Upgrade, ItemRecombine)

struct WorkshopNeedStack {
    int ItemId = 0, Count = 0;
    bool operator==(const WorkshopNeedStack&) const = default;
};

// A recipe. Everything is told for one batch.
struct WorkShopFunctionRow {
    int Id = 0;
    std::string Name;  // text of its title
    WorkshopMakeType MakeType = WorkshopMakeType::Unknown;
    WorkshopNeedStack ShowItemIcon;  // the product
    int NeedType = 0;                // what it takes, as told below
    Tolvane::BigType BigType = BigType::None;
    int Quality = 0;  // that the material must have; 0 for any
    int TypeItemNumbers = 0;
    std::vector<WorkshopNeedStack> NeedItems;
    std::vector<WorkshopNeedStack> NeedMoney;
    int IsRandomDrop = 0;
    std::string DropPoolId;  // pools of the product: "60201;60202"
    int Exp = 0;
    int UnlockLevel = 0;  // of the workshop

    bool TakesListedItems() const { return NeedType == 1; }  // exactly NeedItems
    bool TakesCategory() const { return NeedType == 2; }     // anything of BigType, TypeItemNumbers of it

    int Key() const { return Id; }
    bool Read(const CsvTableReader& line);
    BOOST_DESCRIBE_CLASS(WorkShopFunctionRow, (),
                         (Id, Name, MakeType, NeedType, BigType, Quality, TypeItemNumbers, IsRandomDrop, DropPoolId,
                          Exp, UnlockLevel),
                         (), ())
};

struct WorkShopMakeFunctionTableRow : WorkShopFunctionRow {
    static constexpr TableFormat Format{"WorkShopMakeFunctionTable", "WorkShopMakeFunctionTable", {"ID"}};
};
struct WorkShopChangeFunctionTableRow : WorkShopFunctionRow {
    static constexpr TableFormat Format{"WorkShopChangeFunctionTable", "WorkShopChangeFunctionTable", {"ID"}};
};

// The same id may stand in both tables, for two recipes.
class WorkShopMakeFunctionTable : public Table<WorkShopMakeFunctionTableRow> {};
class WorkShopChangeFunctionTable : public Table<WorkShopChangeFunctionTableRow> {};

}

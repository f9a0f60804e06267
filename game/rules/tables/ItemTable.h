#pragma once

#include <boost/describe/class.hpp>
#include <boost/describe/enum.hpp>

#include "game/rules/inventory/BigType.h"
#include "game/rules/tables/ResourceCell.h"
#include "game/rules/tables/Table.h"

namespace Tolvane {

// The page of the backpack an item lies in.
enum class ItemTableType { Unknown = 0, Weapon = 1, Resource = 2, Equipment = 3, Part = 4 };
BOOST_DESCRIBE_ENUM(ItemTableType, Weapon, Resource, Equipment, Part)

struct ItemTableRow {
    int ItemId = 0;
    std::string TextId;       // of its name
    std::string Description;  // its name when it has no texts
    std::string Icon;
    std::string TextDesc;  // text that describes it
    int Quality = 0;       // from 1
    Tolvane::BigType BigType = {};
    int SmallType = 0;  // what kind of weapon or gear; 10000 for materials
    ItemTableType TabType = ItemTableType::Unknown;
    std::string WeaponId;       // the weapon of the roster that this item is
    std::string Drop3Dmodel;    // template shown when it lies in a level
    std::string FunctionValue;  // drop pools of a parcel
    int CfgId = 0;              // row in another table

    static constexpr TableFormat Format{"ItemTable", "ItemTable", {"ItemId", "TextId"}};
    int Key() const { return ItemId; }
    bool Read(const CsvTableReader& line);
    BOOST_DESCRIBE_CLASS(ItemTableRow, (),
                         (ItemId, TextId, Description, Icon, TextDesc, Quality, BigType, SmallType, WeaponId,
                          FunctionValue, CfgId),
                         (), ())
};

// Everything the player can own.
class ItemTable : public Table<ItemTableRow> {
public:
    static const ItemTableRow* GetByTextId(std::string_view textId);

    static std::string GetWeaponId(int itemId);               // "" when it is no weapon
    static int GetWeaponId(std::string_view weaponId);        // the item that is this weapon, 0 for none
    static std::string GetLocalizedNameByItemId(int itemId);  // the id when it has no name
    static std::vector<int> ParseFunctionValueDropPoolIds(std::string_view functionValue);

    static bool IsWeaponBigType(const ItemTableRow* row) { return row && row->BigType == BigType::Weapon; }
    static std::optional<int> TryGetChestInfoConfigId(const ItemTableRow* row);  // empty for what is no parcel
    // A path as tables have it becomes the name of a template.
    static std::string NormalizeDropModelResourcesPath(std::string_view raw) { return ReadResourceName(raw, ".xml"); }
};

}

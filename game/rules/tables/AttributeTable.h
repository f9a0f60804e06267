#pragma once

#include <boost/describe/class.hpp>
#include <boost/describe/enum.hpp>

#include "game/rules/tables/Table.h"

namespace Tolvane {

// How a value is stored and shown: in hundredths of a percent, ten-thousandths of a metre or second, and so on.
enum class AttributeTableValueKind {
    Unknown = 0,
    Integer = 1,
    Percentage = 2,
    Magnification = 3,
    Millimeter = 4,
    Second = 5
};
BOOST_DESCRIBE_ENUM(AttributeTableValueKind, Unknown, Integer, Percentage, Magnification, Millimeter, Second)

struct AttributeTableRow {
    std::string AttributeId;
    int IndexId = 0;  // what the game calls it by
    std::string TextId;
    AttributeTableValueKind ValueKind = AttributeTableValueKind::Unknown;
    std::string Icon;
    int FightValueRatio = 0;  // weight in the power, basis points
    int GroupId = 0;          // the attribute that this one adds to; 0 for none

    static constexpr TableFormat Format{"AttributeTable", "AttributeTable", {"AttributeId"}};
    std::string Key() const { return AttributeId; }
    bool Read(const CsvTableReader& line);
    BOOST_DESCRIBE_CLASS(AttributeTableRow, (), (AttributeId, IndexId, TextId, Icon, FightValueRatio, GroupId), (), ())
};

// A base attribute with what is added to it and what multiplies it. 0 stands for none.
struct AttributeGroupIds {
    int BaseIndexId = 0, AdditiveIndexId = 0, RatioIndexId = 0;

    bool HasAdditive() const { return AdditiveIndexId > 0; }
    bool HasRatio() const { return RatioIndexId > 0; }
    bool operator==(const AttributeGroupIds&) const = default;
};

// The statistics of heroes, weapons and gear: how they are called, shown and weighed.
class AttributeTable : public Table<AttributeTableRow> {
public:
    static const AttributeTableRow* GetByIndexId(int indexId);

    static std::optional<AttributeGroupIds> TryGetAttributeGroup(int indexId);
    static AttributeGroupIds GetAttributeGroupOrSingle(int indexId);

    static std::string FormatValue(float value, AttributeTableValueKind kind);
    static std::string FormatValueByIndexId(int indexId, float value);
};

}

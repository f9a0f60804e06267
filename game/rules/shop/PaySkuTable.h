#pragma once

#include "game/rules/tables/Table.h"

namespace Tolvane {

struct PaySkuTableRow {
    std::string PaySKU;        // names the product in the shop's tables
    int Type = 1;              // 1 bought once, 2 subscribed
    std::string ChannelSKUID;  // its name in the store, when that is another one
    std::string Price;         // until the store tells its own

    static constexpr TableFormat Format{"PaySkuTable", "PaySku", {"PaySKU"}};
    std::string Key() const { return PaySKU; }
    bool Read(const CsvTableReader& line);
    BOOST_DESCRIBE_CLASS(PaySkuTableRow, (), (PaySKU, Type, ChannelSKUID, Price), (), ())
};

// The products that a store may sell.
class PaySkuTable : public Table<PaySkuTableRow> {
public:
    static const PaySkuTableRow* GetByPaySku(std::string_view key);
    // The keys of one type, each once, joined by commas.
    static std::string BuildCommaSeparatedPaySkus(int type);
};

}

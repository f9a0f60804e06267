/*
 * Collects prices from the platform and answers price questions from them, with the product table
 * as fallback. The two product types are asked for one after the other, and both answers arrive in
 * OnGoodsDetailLoaded, which merges them into one map. The queries only read that map and the
 * table, so they can be used before any answer has come.
 */
#include "game/rules/shop/PaySkuPriceService.h"

#include <algorithm>

#include "engine/core/Fields.h"
#include "engine/core/IgnoreCase.h"
#include "engine/core/Log.h"
#include "engine/core/Utf8.h"
#include "game/rules/shop/PaySkuTable.h"
#include "game/services/platform/HalvaneSDK.h"

namespace Tolvane {

using namespace Engine;

namespace {

// What the store has told about a product, by its key or its name there.
struct StorePrice {
    std::string text;
    std::int64_t micros = 0;
    std::string currency;
};
NameMap<StorePrice> storePrices;

const StorePrice* FindStorePrice(std::string_view name) {
    auto found = storePrices.find(name);
    return found == storePrices.end() ? nullptr : &found->second;
}

// "US$1,299.00" is 1299.
std::optional<double> ReadPrice(std::string_view text) {
    // Commas and currency signs fall away and the dot is taken as the decimal mark: the example
    // leaves "1299.00". A text without digits gives no price.
    std::string digits;
    std::ranges::copy_if(text, std::back_inserter(digits),
                         [](char sign) { return (sign >= '0' && sign <= '9') || sign == '.'; });
    double price = 0;
    return !digits.empty() && ParseText(digits, price) ? std::optional(price) : std::nullopt;
}

}

void PaySkuPriceService::StartBootstrap(Component& host) {
    storePrices.clear();
    HalvaneBridge::OnGoodsDetailLoaded.AddOnce(&OnGoodsDetailLoaded);
    static bool isAsked = false;
    if (!std::exchange(isAsked, true)) host.StartRoutine(AskPlatform());
}

// The platform answers one question at a time.
Routine PaySkuPriceService::AskPlatform() {
    co_await NextFrame();
    LoadBatch(1);
    // Unscaled time, so a changed time scale in the game does not stretch the wait.
    co_await UnscaledSeconds(0.35f);
    LoadBatch(2);
}

void PaySkuPriceService::LoadBatch(int type) {
    std::string keys = PaySkuTable::BuildCommaSeparatedPaySkus(type);
    if (keys.empty()) return;
    // A throwing platform call ends in a warning: the table's prices still serve, and the routine
    // goes on to the second type.
    try {
        HalvaneSDK::LoadGoodsDetail(keys, type);
    } catch (const std::exception& error) {
        Log::Warning("[PaySkuPriceService] LoadGoodsDetail threw: {}", error.what());
    }
}

void PaySkuPriceService::OnGoodsDetailLoaded(const HalvaneBridge::GoodsDetailResult& result) {
    if (!result.Success)
        return Log::Warning("[PaySkuPriceService] GoodsDetail FAILED type={} msg={}", result.IsSubscription ? 2 : 1,
                            result.Message);
    for (const HalvaneBridge::ProductInfo& product : result.Products) {
        std::string_view id = Utf8::Trim(product.ProductId), text = Utf8::Trim(product.Price),
                         currency = Utf8::Trim(product.PriceCurrencyCode);
        if (id.empty()) continue;
        StorePrice& price = storePrices[std::string(id)];
        // Blank or zero fields leave what an earlier answer said, so an incomplete answer does not
        // erase a known price.
        if (!text.empty()) price.text = text;
        if (product.PriceAmountMicros > 0) price.micros = product.PriceAmountMicros;
        if (!currency.empty()) price.currency = currency;
    }
}

// The key must be in the table, even if the store knows it. The store's text under PaySKU comes
// first, then the table's price. The name in the store is tried only when the table has no price.
std::string PaySkuPriceService::GetDisplayPrice(std::string_view key) {
    const PaySkuTableRow* row = PaySkuTable::GetByPaySku(key);
    if (!row) return "";
    const StorePrice* store = FindStorePrice(row->PaySKU);
    if (store && !store->text.empty()) return store->text;
    if (row->Price.empty() && !row->ChannelSKUID.empty()) store = FindStorePrice(row->ChannelSKUID);
    return store && !store->text.empty() ? store->text : row->Price;
}

std::string PaySkuPriceService::ResolveCashDisplayPrice(std::string_view key, std::string_view goodsPriceFallback) {
    std::string price = GetDisplayPrice(key);
    return price.empty() ? std::string(Utf8::Trim(goodsPriceFallback)) : price;
}

std::optional<PaySkuPriceService::PriceInfo> PaySkuPriceService::TryGetPriceInfo(std::string_view key) {
    const StorePrice* store = FindStorePrice(Utf8::Trim(key));
    std::string currency = store ? store->currency : "";
    // Micros are millionths: 4990000 becomes 4.99. This exact amount is preferred to a number read
    // out of a display text.
    if (store && store->micros > 0) return PriceInfo{static_cast<double>(store->micros) / 1e6, currency};
    std::optional<double> price = ReadPrice(GetDisplayPrice(key));
    // A known currency alone is enough for an answer; the price is then 0, so callers should not
    // read 0 as free.
    if (!price && currency.empty()) return std::nullopt;
    return PriceInfo{price.value_or(0), currency};
}

}

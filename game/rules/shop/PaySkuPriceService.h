#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/scene/Component.h"
#include "game/services/platform/HalvaneBridge.h"

namespace Tolvane {

using namespace Engine;

// What products cost in a store: as the table says, until the platform answers with the player's own currency. The
// game's offers cost coins and diamonds and don't ask here; a build with a store does.
class PaySkuPriceService {
public:
    // At every start of the game scene. The platform is asked once, by a routine of the host.
    static void StartBootstrap(Component& host);

    // As the player reads it; "" for what is no product.
    static std::string GetDisplayPrice(std::string_view key);
    static std::string ResolveCashDisplayPrice(std::string_view key, std::string_view goodsPriceFallback);

    struct PriceInfo {
        double price = 0;
        std::string currency;
    };
    // Empty when neither is known.
    static std::optional<PriceInfo> TryGetPriceInfo(std::string_view key);

private:
    static Routine AskPlatform();
    static void LoadBatch(int type);
    static void OnGoodsDetailLoaded(const HalvaneBridge::GoodsDetailResult& result);
};

}

#pragma once

#include <functional>
#include <optional>
#include <string_view>

#include "game/services/platform/EventAction.h"

namespace Tolvane {

enum class AdProvider { Disable, Halvane };

// Shows an advertisement that the player watches for a reward. The answer comes later, on the main thread.
class AdsManager {
public:
    // Disable: buttons that would show one have a price instead.
    static inline AdProvider RewardedVideoType = AdProvider::Halvane;

    // One of the two is called, once.
    static void ShowRewarded(std::function<void()> onDone, std::function<void()> onFail,
                             std::optional<EventAction> action = std::nullopt, std::string_view adPosIdOrAlias = "");
    // Tells whether it was watched; onFail follows when it was not.
    static void ShowRewardBasedVideo(std::function<void(bool isWatched)> onDone, std::function<void()> onFail = {},
                                     std::optional<EventAction> action = std::nullopt, std::string_view alias = "");
};

}

#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Event.h"
#include "game/services/platform/EventAction.h"

namespace Tolvane {

using namespace Engine;

enum class AdProvider { Disable, Halvane };

// Shows an advertisement that the player watches for a reward. The answer comes later, on the main thread.
class AdsManager {
public:
    // Disable: buttons that would show one have a price instead.
    static inline AdProvider RewardedVideoType = AdProvider::Halvane;

    // The places that an advertisement may be asked for.
    static constexpr std::string_view RewardedAdSlotAliases[] = {"Quenby_AND_Reward_001", "Quenby_AND_Reward_002",
                                                                 "Quenby_AND_Reward_003"};
    static constexpr std::string_view DefaultRewardedAdSlotAlias = RewardedAdSlotAliases[0];
    static std::string GetRandomRewardedAdSlotAlias();
    // What the platform calls a place, or a random one when none is given; the alias itself when it is unknown.
    static std::string ResolveRewardedStubAdPosId(std::string_view adPosIdOrAlias = "");
    static bool IsRewardedVideoReady();

    // One of the two is called, once.
    static void ShowRewarded(std::function<void()> onDone, std::function<void()> onFail,
                             std::optional<EventAction> action = std::nullopt, std::string_view adPosIdOrAlias = "");
    // Tells whether it was watched; onFail follows when it was not.
    static void ShowRewardBasedVideo(std::function<void(bool isWatched)> onDone, std::function<void()> onFail = {},
                                     std::optional<EventAction> action = std::nullopt, std::string_view alias = "");

    // For every way out beside an advertisement: one that is still being loaded is given up, and its caller hears that
    // it was not watched. False when one plays; then the player waits for its end.
    static bool StopWaiting();
    static bool IsShowing();

    // For who has asked for one: it takes a while, or there is none. Whoever closes one early knows it himself.
    static inline Event<> Loading, NoneAvailable;
};

}

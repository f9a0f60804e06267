#pragma once

#include <functional>
#include <optional>
#include <string_view>

#include "game/services/platform/EventAction.h"

namespace Tolvane {

// What the game gives for an advertisement. Everybody asks here, so that nobody who has bought "No ads" ever sees one.
//
//     RewardedAd::Watch([slot](bool isWatched) { if (isWatched) Open(slot); }, EventAction::AdSettlementChestDouble);
class RewardedAd {
public:
    // Otherwise it is had at once, and no button shows a film.
    static bool IsNeeded();
    // Tells once whether the reward is earned: at once, or when the advertisement has ended.
    static void Watch(std::function<void(bool isWatched)> onDone, std::optional<EventAction> action = std::nullopt,
                      std::string_view place = "");
};

}

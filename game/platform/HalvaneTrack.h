#pragma once

#include <optional>
#include <string>

namespace Tolvane {

// Sends the publisher's statistics.
class HalvaneTrack {
public:
    // What every later event says about the player; what is not given stays.
    static void UpdateRole(std::optional<std::string> name, std::optional<int> level = std::nullopt,
                           std::optional<std::int64_t> createdAtUnix = std::nullopt);
    static void PushUserProperties();
    static void TrackCityUpgrade(int level);
    static void RoleExp(int expId, int amount, int balance);
};

}

#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Asset.h"

namespace Tolvane {

using namespace Engine;

struct AdSlotEntry {
    std::string alias;   // what the game calls the place
    std::string slotId;  // what the platform calls it
    // As the platform will write it, which answers without the blanks that a hand has left around it.
    std::string Id() const;
    BOOST_DESCRIBE_CLASS(AdSlotEntry, (), (alias, slotId), (), ())
};

// How this game is known to the publisher's platform.
class HalvaneSdkConfig : public SettingsAsset {
public:
    int gameId = 0;
    int channel = 1;
    std::string environment = "release";
    std::string resVersion = "1.0.0";
    bool openV2 = true;
    bool debug = false;
    bool supportPGS = false;
    bool showLoginLoading = true;
    bool closeBuildNewAccount = false;
    std::vector<AdSlotEntry> adSlots;
    bool enableDataSdk = false;
    std::string defaultLanguage;  // empty: the device's

    static HalvaneSdkConfig* Load();
    // Empty for an unknown alias. Capitals don't matter; of equal aliases the first counts.
    std::string ResolveSlotId(std::string_view alias) const;
    std::string BuildSlotIdCsv() const;

    BOOST_DESCRIBE_CLASS(HalvaneSdkConfig, (SettingsAsset),
                         (gameId, channel, environment, resVersion, openV2, debug, supportPGS, showLoginLoading,
                          closeBuildNewAccount, adSlots, enableDataSdk, defaultLanguage),
                         (), ())
};

}

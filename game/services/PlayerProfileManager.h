#pragma once

#include <boost/describe/class.hpp>
#include <cstdint>
#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"

namespace Tolvane {

using namespace Engine;

// One player of this device. The id names the folder of his save.
struct PlayerProfile {
    std::string PlayerId;
    std::string DisplayName;
    std::string SdkUid;  // account on the publisher's platform; "local-..." without one
    std::string SdkAccountType;
    std::int64_t CreatedAtUnix = 0;
    std::int64_t LastPlayedUnix = 0;
    BOOST_DESCRIBE_CLASS(PlayerProfile, (),
                         (PlayerId, DisplayName, SdkUid, SdkAccountType, CreatedAtUnix, LastPlayedUnix), (), ())

    bool IsLocalOnly() const;
};

// Knows the players of this device and which of them is playing. After a start nobody is, until the login page has made
// one current.
class PlayerProfileManager {
public:
    struct Result {
        PlayerProfile profile;
        bool isNew;
    };

    static void Init();
    static const PlayerProfile* Current();
    static bool HasCurrent() { return Current() != nullptr; }
    static bool HasSdkLogin();
    static std::vector<PlayerProfile> AllProfiles();
    static const PlayerProfile* FindBySdkUid(std::string_view sdkUid);

    // The last player, else the first, else a new one, unless somebody plays already.
    static Result EnsureLocalProfile(std::string_view displayName = "");
    // The player who owns a platform account; a new one when nobody does.
    static Result AttachSdkAccount(std::string_view sdkUid, std::string_view sdkAccountType,
                                   std::string_view displayName = "");
    // Gives the current player a platform account. When another player owns it already, that one becomes current.
    static Result BindCurrentSdkAccount(std::string_view sdkUid, std::string_view sdkAccountType,
                                        std::string_view displayName = "");
    // Whether the last attach made a new profile. Answers yes only once.
    static bool ConsumeLastAttachCreatedNewProfile();
    static void DetachCurrent();
    // Throws for the player who is playing.
    static void DeleteProfile(std::string_view playerId, bool deleteSaves);

    static std::filesystem::path SaveFolderOf(const PlayerProfile& profile);

    static inline Event<const PlayerProfile&> OnProfileCreated;
    static inline Event<const PlayerProfile&> OnProfileAttached;
};

}

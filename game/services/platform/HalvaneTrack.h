#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "engine/core/Routine.h"

namespace Tolvane {

using namespace Engine;

struct PlayerProfile;

// Sends the publisher's statistics: who plays and what happens to him. An event that can't be sent is lost; callers
// never notice.
class HalvaneTrack {
public:
    // Once, before the first scene: from then on it hears of every player who comes.
    static void AutoHookToProfileManager();

    // What later events say about the player; what is not given stays.
    static void UpdateRole(std::optional<std::string> name, std::optional<int> level = std::nullopt,
                           std::optional<std::int64_t> createdAtUnix = std::nullopt);
    static void UpdateRegistrationContext(const std::string& newChannel, std::int64_t newInstallTime);
    static void UpdateRegisterCountry(const std::string& country);
    static void PushUserProperties();
    // In place of what the device tells about itself; what is not given stays.
    struct DeviceFacts {
        std::optional<std::string> os, language, adid, registerCountry;
    };
    static void UpdateDevice(const DeviceFacts& facts);
    // After a logout.
    static void ClearIdentity();

    // The login event of the next player waits until the platform knows him.
    static void DeferNextLoginEventsForRoleInfoPush(bool isNewAccount);
    static void FlushPendingLogin();
    static void DiscardPendingLogin();
    // Tells every minute that somebody plays, from the first login on, while the game is in front.
    static void NotifyAppForegroundChanged(bool isInFront);
    static void StopHeartbeat();
    static int OnlineSecs();  // since the login, in whole minutes

    // Any other event, with what is known of the player, or for partners without it. Properties without a name are left
    // out.
    struct Property {
        std::string name;
        std::variant<std::string, std::int64_t, double, bool> value;
    };
    static void Event(const std::string& name, std::vector<Property> properties = {});
    static void EventToAppsFlyer(const std::string& name, const std::vector<Property>& properties = {});

    // What happens in the game
    static void RoleExp(int expId, int amount, int balance);
    static void RoleBuild(int buildId, int level, int lastLevel);
    static void RolePuzzle(const std::string& levelId, int clearSeconds, const std::string& result,
                           const std::string& gifts, const std::string& actions);
    static void RoleItem(int itemId, const std::string& itemType, int change, int balance, const std::string& action);
    static void RoleAdLeave(const std::string& slotId, int watchSeconds, bool isFinished, const std::string& action);

    // For the partners who brought the player. Numbers count from 1; high ones are not asked for.
    static void TrackCityUpgrade(int level);
    static void TrackLevelEnter(int levelIndex);
    static void TrackLevelFinish(int levelIndex);
    static void TrackTrialTowerEnter(int trialIndex);
    static void TrackTrialTowerFinish(int trialIndex);
    static void TrackAdClick();
    static void TrackAdReqFail();
    static void TrackAdShowSuccess();
    static void TrackAdUserReward();

private:
    static void HandleProfileCreated(const PlayerProfile& profile);
    static void HandleProfileAttached(const PlayerProfile& profile);
    static void SendLogin(bool isNew, bool isReconnect);
    static void StartHeartbeat();
    static Routine Beat();
};

}

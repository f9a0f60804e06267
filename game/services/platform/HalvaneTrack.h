#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/core/Routine.h"

namespace Tolvane {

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

    // The login event of the next player waits until the platform knows him.
    static void DeferNextLoginEventsForRoleInfoPush(bool isNewAccount);
    static void FlushPendingLogin();
    static void DiscardPendingLogin();
    // Tells every minute that somebody plays, from the first login on, while the game is in front.
    static void NotifyAppForegroundChanged(bool isInFront);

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
    static Engine::Routine Beat();
};

}

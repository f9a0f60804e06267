#pragma once

#include <string>

namespace Tolvane {

// The publisher's platform, as far as the game calls it. Calls go out at once and may throw a JavaError; every real
// answer comes later through HalvaneBridge.
class HalvaneSDK {
public:
    static constexpr const char* TOURIST = "tourist";  // the channel for guests
    static constexpr int LOGIN = 3;

    // Start-up
    static void SetListener(const std::string& receiverObjectName);
    static void SetDebug(bool debug);
    static void SupportPGS(bool support);
    static void NeedLoadingByLogin(bool isNeeded);
    static void CloseBuildNewAccount(bool isClosed);
    static void InitHalvaneConfig(const std::string& configFileName);
    static void InitSDK(int gameId, int channel, const std::string& language, const std::string& resVersion,
                        bool openV2);
    static void InitAdSDK(int gameId, const std::string& slotIds);
    static void InitDataSDK(const std::string& distinctId);
    static std::string GetDeviceLanguage();
    static std::string GetDeviceId();

    // Players
    static void Login(const std::string& language, const std::string& thirdChannel, int type);
    static void UpdateRoleInfo(const std::string& languageCode, const std::string& sdkAccountId,
                               const std::string& playerId, const std::string& nickName);
    static void GetStorefront();

    // What products cost: their names joined by commas, 1 for those that are bought once, 2 for subscriptions.
    static void LoadGoodsDetail(const std::string& productIds, int type);

    // Advertisements
    static bool IsReady(const std::string& slotId);
    static void ShowAd(const std::string& slotId);

    // Statistics; the values are JSON.
    static void VaxoTrackEvent(const std::string& eventName, const std::string& eventValues);
    static void VaxoTrackUserEvent(const std::string& eventParams);
    static void TrackEventMoreAttribute(const std::string& eventName, const std::string& eventInfo);
};

}

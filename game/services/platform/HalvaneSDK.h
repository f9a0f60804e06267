/*
 * Gathers the names and numbers that the platform's calls take, and declares the calls themselves
 * as static methods, so no object is made and the class holds nothing but constants. Methods that
 * return a text or a bool answer on the spot, while a void method that asks for something leaves
 * its caller without a result at that point. The statistics calls are used by HalvaneTrack, which
 * builds their JSON and catches what they throw. Other callers have to be ready for a throw
 * themselves.
 */
#pragma once

#include <string>

namespace Tolvane {

// The publisher's platform, as far as the game calls it. Calls go out at once and may throw a JavaError; every real
// answer comes later through HalvaneBridge.
class HalvaneSDK {
public:
    // Channels that a player can sign in on; TOURIST is for guests.
    static constexpr const char *FACEBOOK = "facebook", *GOOGLE = "google", *APPLE = "apple", *LINE = "line",
                                *VK = "vk", *EMAIL = "email", *GPG = "gpg", *TOURIST = "tourist",
                                *GAMECENTER = "gamecenter", *HUAWEI = "huawei", *TWITTER = "twitter";
    // Where the platform's servers are
    static constexpr const char *RELEASE = "Release", *FORMAL = "formal", *ADVANCE = "advance", *DEV = "dev";
    // What is asked for on a channel
    static constexpr int BIND_ACCOUNT = 1, UNBIND_ACCOUNT = 2, LOGIN = 3, VERIFY = 4, ENTER_GAME = 5, COVER_LOGIN = 6;

    // Start-up
    static void SetListener(const std::string& receiverObjectName);
    static void SetDebug(bool debug);
    static void SupportPGS(bool support);
    static void NeedLoadingByLogin(bool isNeeded);
    static void CloseBuildNewAccount(bool isClosed);
    static void InitHalvaneConfig(const std::string& configFileName);
    // The game's number and the channel stand side by side as plain ints, so a swapped pair still
    // compiles. This channel is a number, as in HalvaneSdkConfig, and not one of the sign-in names
    // above.
    static void InitSDK(int gameId, int channel, const std::string& language, const std::string& resVersion,
                        bool openV2);
    static void InitAdSDK(int gameId, const std::string& slotIds);
    static void InitDataSDK(const std::string& distinctId);
    static std::string GetDeviceLanguage();
    static std::string GetDeviceId();

    // Players
    static void Login(const std::string& language, const std::string& thirdChannel, int type);
    // Four texts in a row, which the compiler can't tell apart: the language comes first, then the
    // account on the platform, then the player's own id, then his name.
    static void UpdateRoleInfo(const std::string& languageCode, const std::string& sdkAccountId,
                               const std::string& playerId, const std::string& nickName);
    // Returns nothing in spite of its name, as do GetFireBaseToken and GetGrayControl, so code
    // after the call can't count on an answer yet.
    static void GetStorefront();
    // Takes the type first and the channel second, while Login takes the channel first and the
    // type last.
    static void ThirdBusness(int type, const std::string& thirdChannel);
    // An int picks this overload. A channel name such as GOOGLE picks the one that takes a text,
    // because a pointer to characters doesn't turn into an int.
    static bool IsBind(int type);
    static void CreateRole(const std::string& language);
    static void OpenAccountModule();
    static std::string GetUserId();
    static void Bind(const std::string& channel);
    static void Unbind(const std::string& channel);
    static bool IsBind(const std::string& channel);
    static void DeleteAccount();
    static void StartAuthRealName(const std::string& url);
    static void QRCodeScan(int appId, const std::string& roleId, const std::string& roleName);
    static void QueryUnreadMessageNumber();

    // What products cost: their names joined by commas, 1 for those that are bought once, 2 for subscriptions.
    static void LoadGoodsDetail(const std::string& productIds, int type);
    // The product ids move to the end here, while LoadGoodsDetail has them first. The two ints
    // before them can be swapped without a complaint from the compiler.
    static void LoadGoodsDetailV2(int channel, int type, const std::string& productIds);

    // Advertisements
    static bool IsReady(const std::string& slotId);
    // Wants the platform's id of the slot, not the game's alias. HalvaneSdkConfig::ResolveSlotId
    // turns one into the other and gives an empty text for an unknown alias, so look at its result
    // before passing it on.
    static void ShowAd(const std::string& slotId);
    static void InitAdNetwork(const std::string& gameId, bool hasConsent, bool isTest);  // a further one, for videos
    static void ShowDebuggerView();
    static void CloseBannerAd();
    static void SetBannerAdHeight(int height);
    static void TrackAdRevenue(const std::string& unitId, const std::string& adNetwork, const std::string& adType,
                               const std::string& adPlacement, const std::string& currencyCode, double revenue);

    // Statistics; the values are JSON.
    static void VaxoTrackEvent(const std::string& eventName, const std::string& eventValues);
    // HalvaneTrack passes a JSON list here, with one record for each property, whereas
    // VaxoTrackEvent gets a single object.
    static void VaxoTrackUserEvent(const std::string& eventParams);
    // Takes a whole JSON object of properties, where TrackEvent has room for one key and its
    // value. HalvaneTrack sends its partner events this way.
    static void TrackEventMoreAttribute(const std::string& eventName, const std::string& eventInfo);
    static void TrackEvent(const std::string& eventName, const std::string& eventKey, const std::string& eventValue);
    static void FireBaseEvent(const std::string& eventName, const std::string& key, const std::string& eventInfo);
    static void FireBaseEventMoreAttribute(const std::string& eventName, const std::string& eventInfo);
    static void TrackFbEvent(const std::string& eventName, const std::string& eventValues);
    // What the player allows.
    static void SetProtocolState(bool analyticsStorage, bool adStorage, bool adUserData, bool adPersonalization);
    static void GetFireBaseToken();
    static std::string GetAdId();
    static std::string GetAppsflyerID();

    // Pages of the platform and of the phone
    static void JumpToMoudle(const std::string& module);
    static void JumpAndUpLoadFile(const std::string& module, const std::string& parameters);
    static void JumpVaxoWeb(const std::string& jumpInfo);
    static void JumpStore(const std::string& packageName);
    static void StoreReviews();
    static void OpenDMA(const std::string& userProtocolUrl, const std::string& privateProtocolUrl,
                        bool needsSecondPopup);
    static void Share(const std::string& channel, int shareType, const std::string& path, const std::string& content);
    static void ShareToFacebook(const std::string& link);
    static void LoadFBFriendsData();
    static void SelectCustomPic(bool isCamera, int width, int height);
    static void SelectPic(const std::string& type, int maxWidth, int maxHeight);
    static void ShowToast(const std::string& message);
    static bool CopyData(const std::string& text);  // for pasting elsewhere
    static void ShowAlbumPermissonDialog();
    static void RequestPermission(const std::string& permission, int requestCode);

    // The phone
    static std::string GetOpenUrl();  // the address that has opened the game
    static std::string GetDeviceMemInfos();
    static std::string GetDeviceManuf();
    static std::string GetDeviceModel();
    static std::string GetSDKVersion();
    static void SupportASTC(bool isSupported);
    static bool IsEmulator();
    static void GetGrayControl();
};

}

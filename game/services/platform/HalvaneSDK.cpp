/*
 * Passes each call on to a Java method, given by name as text. Call returns nothing, while
 * CallForText and CallForFlag bring back an answer at once. Results that take longer, such as
 * those of InitSDK, Login or ShowAd, come as messages to the object named in SetListener, and
 * HalvaneBridge turns them into events. Apart from UpdateRoleInfo and SelectCustomPic, the
 * arguments go through unchanged and in the same order.
 */
#include "game/services/platform/HalvaneSDK.h"

#include "engine/device/Java.h"

namespace Tolvane {

using namespace Engine;

// Comes before InitSDK in HalvaneBootstrap, since the answers go to the object named here.
void HalvaneSDK::SetListener(const std::string& receiverObjectName) {
    Java::Call("setReceiverObjectName", {receiverObjectName});
}
void HalvaneSDK::SetDebug(bool debug) { Java::Call("requestDebug", {debug}); }
void HalvaneSDK::SupportPGS(bool support) { Java::Call("supportPGS", {support}); }
void HalvaneSDK::NeedLoadingByLogin(bool isNeeded) { Java::Call("needShowLoginLoading", {isNeeded}); }
void HalvaneSDK::CloseBuildNewAccount(bool isClosed) { Java::Call("openBuildNewAccount", {isClosed}); }
void HalvaneSDK::InitHalvaneConfig(const std::string& configFileName) {
    Java::Call("initHalvaneConfig", {configFileName});
}

// Returning without an exception means only that the request was made; success is known when
// OnInitSdkResult says so.
void HalvaneSDK::InitSDK(int gameId, int channel, const std::string& language, const std::string& resVersion,
                         bool openV2) {
    Java::Call("requestInit", {gameId, channel, language, resVersion, openV2});
}

// The slots go in one text, which HalvaneBootstrap builds with BuildSlotIdCsv; it skips the call
// when that is empty.
void HalvaneSDK::InitAdSDK(int gameId, const std::string& slotIds) { Java::Call("initAdSDK", {gameId, slotIds}); }
void HalvaneSDK::InitDataSDK(const std::string& distinctId) { Java::Call("initDataSdk", {distinctId}); }
std::string HalvaneSDK::GetDeviceLanguage() { return Java::CallForText("requestDeviceLanguage"); }
std::string HalvaneSDK::GetDeviceId() { return Java::CallForText("getDeviceID"); }

// The outcome arrives as OnLoginResult, also when it failed.
void HalvaneSDK::Login(const std::string& language, const std::string& thirdChannel, int type) {
    Java::Call("requestLogin", {language, thirdChannel, type});
}

void HalvaneSDK::UpdateRoleInfo(const std::string& languageCode, const std::string& sdkAccountId,
                                const std::string& playerId, const std::string& nickName) {
    // Seven places for four arguments: playerId fills the third and the fourth, and these two
    // constants the fifth and the last. All are texts, so a swapped pair would still compile.
    const std::string onlyServer = "1", noPicture;
    Java::Call("updateUserInfo", {languageCode, sdkAccountId, playerId, playerId, onlyServer, nickName, noPicture});
}

// Nothing comes back here; the country arrives as OnStorefrontResult.
void HalvaneSDK::GetStorefront() { Java::Call("getGooglePlayCountryCode"); }
// The products arrive as OnGoodsDetailLoaded. Here the ids come first, in LoadGoodsDetailV2 last.
void HalvaneSDK::LoadGoodsDetail(const std::string& productIds, int type) {
    Java::Call("loadGoodsDetail", {productIds, type});
}
bool HalvaneSDK::IsReady(const std::string& slotId) { return Java::CallForFlag("isReady", {slotId}); }
// Load and play states follow as events of the bridge, and HalvaneAds ends its session by them.
void HalvaneSDK::ShowAd(const std::string& slotId) { Java::Call("show", {slotId}); }

void HalvaneSDK::VaxoTrackEvent(const std::string& eventName, const std::string& eventValues) {
    Java::Call("reportEventData", {eventName, eventValues});
}
void HalvaneSDK::VaxoTrackUserEvent(const std::string& eventParams) { Java::Call("reportUserEvent", {eventParams}); }
// Shares the Java name "trackEvent" with TrackEvent further down; the number of arguments, two
// here and three there, tells them apart.
void HalvaneSDK::TrackEventMoreAttribute(const std::string& eventName, const std::string& eventInfo) {
    Java::Call("trackEvent", {eventName, eventInfo});
}

// ---- accounts, products, advertisements ----

void HalvaneSDK::ThirdBusness(int type, const std::string& thirdChannel) {
    // The spelling of the text has to match the Java method, so changing it here alone would break
    // the call.
    Java::Call("thirdBusness", {type, thirdChannel});
}
// An int asks "isBind", a text asks "requestIsBind" below: two Java methods under one C++ name,
// chosen by the type of the argument.
bool HalvaneSDK::IsBind(int type) { return Java::CallForFlag("isBind", {type}); }
void HalvaneSDK::CreateRole(const std::string& language) { Java::Call("requestCreateRole", {language}); }
void HalvaneSDK::OpenAccountModule() { Java::Call("openAccountModule"); }
std::string HalvaneSDK::GetUserId() { return Java::CallForText("getUserId"); }
// The outcome of binding and of unbinding alike arrives as OnBindResult.
void HalvaneSDK::Bind(const std::string& channel) { Java::Call("requestBind", {channel}); }
void HalvaneSDK::Unbind(const std::string& channel) { Java::Call("requestUnBind", {channel}); }
bool HalvaneSDK::IsBind(const std::string& channel) { return Java::CallForFlag("requestIsBind", {channel}); }
void HalvaneSDK::DeleteAccount() { Java::Call("deleteAccount"); }
void HalvaneSDK::StartAuthRealName(const std::string& url) { Java::Call("startAuthRealName", {url}); }
void HalvaneSDK::QRCodeScan(int appId, const std::string& roleId, const std::string& roleName) {
    Java::Call("qrCodeScan", {appId, roleId, roleName});
}
void HalvaneSDK::QueryUnreadMessageNumber() { Java::Call("queryUnreadMessageNumber"); }
void HalvaneSDK::LoadGoodsDetailV2(int channel, int type, const std::string& productIds) {
    Java::Call("loadGoodsDetailsV2", {channel, type, productIds});
}
// The game id is text here, but a number in InitAdSDK.
void HalvaneSDK::InitAdNetwork(const std::string& gameId, bool hasConsent, bool isTest) {
    Java::Call("initAdNetwork", {gameId, hasConsent, isTest});
}
// HalvaneAds takes the address of this method for its Guard, so it has to stay without parameters
// and without an overload.
void HalvaneSDK::ShowDebuggerView() { Java::Call("showDebugger"); }
void HalvaneSDK::CloseBannerAd() { Java::Call("destroyBannerAd"); }
void HalvaneSDK::SetBannerAdHeight(int height) { Java::Call("setBannerAdHeight", {height}); }
void HalvaneSDK::TrackAdRevenue(const std::string& unitId, const std::string& adNetwork, const std::string& adType,
                                const std::string& adPlacement, const std::string& currencyCode, double revenue) {
    Java::Call("trackAdRevenue", {unitId, adNetwork, adType, adPlacement, currencyCode, revenue});
}

// ---- statistics ----

void HalvaneSDK::TrackEvent(const std::string& eventName, const std::string& eventKey, const std::string& eventValue) {
    Java::Call("trackEvent", {eventName, eventKey, eventValue});
}
void HalvaneSDK::FireBaseEvent(const std::string& eventName, const std::string& key, const std::string& eventInfo) {
    Java::Call("requestFireBaseEvent", {eventName, key, eventInfo});
}
// Two arguments here, three in FireBaseEvent, both for "requestFireBaseEvent".
void HalvaneSDK::FireBaseEventMoreAttribute(const std::string& eventName, const std::string& eventInfo) {
    Java::Call("requestFireBaseEvent", {eventName, eventInfo});
}
void HalvaneSDK::TrackFbEvent(const std::string& eventName, const std::string& eventValues) {
    Java::Call("trackFbEvent", {eventName, eventValues});
}
// Four flags of one type: a swapped pair would compile and pass on the wrong choice, so callers
// must keep to this order.
void HalvaneSDK::SetProtocolState(bool analyticsStorage, bool adStorage, bool adUserData, bool adPersonalization) {
    Java::Call("setProtocolState", {analyticsStorage, adStorage, adUserData, adPersonalization});
}
// Returns nothing, unlike GetAdId, which brings its text back at once.
void HalvaneSDK::GetFireBaseToken() { Java::Call("getFireBaseToken"); }
std::string HalvaneSDK::GetAdId() { return Java::CallForText("getAdId"); }
std::string HalvaneSDK::GetAppsflyerID() { return Java::CallForText("getAppsFlyerId"); }

// ---- pages and the phone ----

void HalvaneSDK::JumpToMoudle(const std::string& module) { Java::Call("jumpToEntry", {module}); }
// The same Java name as in JumpToMoudle, with a second argument.
void HalvaneSDK::JumpAndUpLoadFile(const std::string& module, const std::string& parameters) {
    Java::Call("jumpToEntry", {module, parameters});
}
void HalvaneSDK::JumpVaxoWeb(const std::string& jumpInfo) { Java::Call("jumpVaxoWeb", {jumpInfo}); }
void HalvaneSDK::JumpStore(const std::string& packageName) { Java::Call("jumpGooglePlayStore", {packageName}); }
void HalvaneSDK::StoreReviews() { Java::Call("storeReviews"); }
void HalvaneSDK::OpenDMA(const std::string& userProtocolUrl, const std::string& privateProtocolUrl,
                         bool needsSecondPopup) {
    Java::Call("openMDA", {userProtocolUrl, privateProtocolUrl, needsSecondPopup});
}
void HalvaneSDK::Share(const std::string& channel, int shareType, const std::string& path, const std::string& content) {
    Java::Call("share", {channel, shareType, path, content});
}
void HalvaneSDK::ShareToFacebook(const std::string& link) { Java::Call("shareInviteLink", {link}); }
void HalvaneSDK::LoadFBFriendsData() { Java::Call("loadFriends"); }
void HalvaneSDK::SelectCustomPic(bool isCamera, int width, int height) {
    // The choice goes as text, "1" for the camera and "2" otherwise; SelectPic below calls another
    // method and takes its type from the caller.
    const std::string source = isCamera ? "1" : "2";
    Java::Call("selectCustomImage", {source, width, height});
}
void HalvaneSDK::SelectPic(const std::string& type, int maxWidth, int maxHeight) {
    Java::Call("vaxoSelectImg", {type, maxWidth, maxHeight});
}
void HalvaneSDK::ShowToast(const std::string& message) { Java::Call("showToast", {message}); }
bool HalvaneSDK::CopyData(const std::string& text) { return Java::CallForFlag("copy", {text}); }
void HalvaneSDK::ShowAlbumPermissonDialog() { Java::Call("showPermissonDialog"); }
// The call itself doesn't tell whether the permission was granted, as it returns no value.
void HalvaneSDK::RequestPermission(const std::string& permission, int requestCode) {
    Java::Call("requestPermisson", {permission, requestCode});
}
std::string HalvaneSDK::GetOpenUrl() { return Java::CallForText("getOpenByUrl"); }
std::string HalvaneSDK::GetDeviceMemInfos() { return Java::CallForText("getDeviceMemoryInfo"); }
std::string HalvaneSDK::GetDeviceManuf() { return Java::CallForText("requestDeviceManuf"); }
std::string HalvaneSDK::GetDeviceModel() { return Java::CallForText("requestDeviceModel"); }
std::string HalvaneSDK::GetSDKVersion() { return Java::CallForText("getSDKVersion"); }
void HalvaneSDK::SupportASTC(bool isSupported) { Java::Call("supportASTC", {isSupported}); }
bool HalvaneSDK::IsEmulator() { return Java::CallForFlag("checkEmulator"); }
// Returns nothing in spite of its name, so a caller gets no value from it directly.
void HalvaneSDK::GetGrayControl() { Java::Call("getControl"); }

}

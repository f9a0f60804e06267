#include "game/services/platform/HalvaneSDK.h"

#include "engine/device/Java.h"

namespace Tolvane {

using Engine::Java;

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

void HalvaneSDK::InitSDK(int gameId, int channel, const std::string& language, const std::string& resVersion,
                         bool openV2) {
    Java::Call("requestInit", {gameId, channel, language, resVersion, openV2});
}

void HalvaneSDK::InitAdSDK(int gameId, const std::string& slotIds) { Java::Call("initAdSDK", {gameId, slotIds}); }
void HalvaneSDK::InitDataSDK(const std::string& distinctId) { Java::Call("initDataSdk", {distinctId}); }
std::string HalvaneSDK::GetDeviceLanguage() { return Java::CallForText("requestDeviceLanguage"); }
std::string HalvaneSDK::GetDeviceId() { return Java::CallForText("getDeviceID"); }

void HalvaneSDK::Login(const std::string& language, const std::string& thirdChannel, int type) {
    Java::Call("requestLogin", {language, thirdChannel, type});
}

void HalvaneSDK::UpdateRoleInfo(const std::string& languageCode, const std::string& sdkAccountId,
                                const std::string& playerId, const std::string& nickName) {
    const std::string onlyServer = "1", noPicture;
    Java::Call("updateUserInfo", {languageCode, sdkAccountId, playerId, playerId, onlyServer, nickName, noPicture});
}

void HalvaneSDK::GetStorefront() { Java::Call("getGooglePlayCountryCode"); }
void HalvaneSDK::LoadGoodsDetail(const std::string& productIds, int type) {
    Java::Call("loadGoodsDetail", {productIds, type});
}
bool HalvaneSDK::IsReady(const std::string& slotId) { return Java::CallForFlag("isReady", {slotId}); }
void HalvaneSDK::ShowAd(const std::string& slotId) { Java::Call("show", {slotId}); }

void HalvaneSDK::VaxoTrackEvent(const std::string& eventName, const std::string& eventValues) {
    Java::Call("reportEventData", {eventName, eventValues});
}
void HalvaneSDK::VaxoTrackUserEvent(const std::string& eventParams) { Java::Call("reportUserEvent", {eventParams}); }
void HalvaneSDK::TrackEventMoreAttribute(const std::string& eventName, const std::string& eventInfo) {
    Java::Call("trackEvent", {eventName, eventInfo});
}

}

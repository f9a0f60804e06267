#include "game/pages/login/PlatformStandIn.h"

#include <fmt/format.h>

#include "engine/device/Device.h"
#include "engine/device/Java.h"
#include "engine/device/Messages.h"
#include "game/pages/login/UIAdCountdown.h"
#include "game/services/platform/HalvaneBridge.h"

namespace Tolvane {

using namespace Engine;

namespace {

void Answer(const std::string& text) { Messages::Send(HalvaneBridge::ReceiverObjectName, "VaxoNativeBack", text); }

void AnswerAd(const char* name, const std::string& slot, int state) {
    Answer(fmt::format(R"({{"event_name":"{}","code":"0","data":{{"gameSlotId":"{}","state":"{}"}}}})", name, slot,
                       state));
}

std::string TextOf(const JavaValues& arguments, std::size_t index) {
    return std::get<std::string>(arguments.at(index));
}

void Login() {
    if (PlatformStandIn::behaviour.answersLogin)
        Answer(fmt::format(
            R"({{"event_name":"loginSuccess","code":"0","data":{{"account_id":"guest-{}","channel":"tourist"}}}})",
            Device::Id()));
}

void ShowAd(const std::string& slot) {
    constexpr int started = 0, closed = 5, rewarded = 6;
    AnswerAd("onRewardPlayStateChanged", slot, started);
    UIAdCountdown::Show(PlatformStandIn::behaviour.adSeconds, [slot](bool isWatched) {
        if (isWatched) AnswerAd("onRewardPlayStateChanged", slot, rewarded);
        AnswerAd("onRewardPlayStateChanged", slot, closed);
    });
}

}

void PlatformStandIn::Install() {
    auto standIn = std::make_unique<JavaStandIn>();
    auto silent = [](const JavaValues&) { return JavaValue(); };
    for (const char* method : {"setReceiverObjectName", "requestDebug", "supportPGS", "needShowLoginLoading",
                               "openBuildNewAccount", "initHalvaneConfig", "initDataSdk", "updateUserInfo",
                               "reportEventData", "reportUserEvent", "trackEvent", "loadGoodsDetail"})
        standIn->Teach(method, silent);
    // Accounts, shares and pages that only a phone has.
    for (const char* method : {"thirdBusness",
                               "requestCreateRole",
                               "openAccountModule",
                               "queryUnreadMessageNumber",
                               "loadGoodsDetailsV2",
                               "showDebugger",
                               "destroyBannerAd",
                               "setBannerAdHeight",
                               "trackAdRevenue",
                               "requestFireBaseEvent",
                               "getFireBaseToken",
                               "getAdId",
                               "getAppsFlyerId",
                               "jumpToEntry",
                               "jumpVaxoWeb",
                               "jumpGooglePlayStore",
                               "storeReviews",
                               "openMDA",
                               "share",
                               "shareInviteLink",
                               "loadFriends",
                               "selectCustomImage",
                               "vaxoSelectImg",
                               "showToast",
                               "requestPermisson",
                               "getOpenByUrl",
                               "getDeviceMemoryInfo",
                               "getControl",
                               "getUserId",
                               "requestBind",
                               "requestUnBind",
                               "deleteAccount",
                               "startAuthRealName",
                               "qrCodeScan",
                               "initAdNetwork",
                               "trackFbEvent",
                               "setProtocolState",
                               "showPermissonDialog",
                               "requestDeviceManuf",
                               "requestDeviceModel",
                               "getSDKVersion",
                               "supportASTC"})
        standIn->Teach(method, silent);
    for (const char* question : {"isBind", "requestIsBind", "copy", "checkEmulator"})
        standIn->Teach(question, [](const JavaValues&) { return JavaValue(false); });
    standIn->Teach("requestDeviceLanguage", [](const JavaValues&) { return JavaValue(Device::Language()); });
    standIn->Teach("getDeviceID", [](const JavaValues&) { return JavaValue(Device::Id()); });
    standIn->Teach("requestInit", [](const JavaValues&) {
        Answer(R"({"event_name":"initSuccess","code":"0"})");
        return JavaValue();
    });
    standIn->Teach("requestLogin", [](const JavaValues&) {
        Login();
        return JavaValue();
    });
    standIn->Teach("getGooglePlayCountryCode", [](const JavaValues&) {
        Answer(fmt::format(R"({{"event_name":"storefrontInfoResult","code":"0","data":{{"country":"{}"}}}})",
                           Device::Region()));
        return JavaValue();
    });
    standIn->Teach("initAdSDK", silent);
    standIn->Teach("isReady", [](const JavaValues&) { return JavaValue(behaviour.hasAds); });
    standIn->Teach("show", [](const JavaValues& arguments) {
        ShowAd(TextOf(arguments, 0));
        return JavaValue();
    });
    Java::SetBridge(std::move(standIn));
}

}

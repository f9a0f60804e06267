/*
 * Takes the platform from Idle through Requested to Ready. Initialize checks the settings, Request
 * hands them over one call after another, and the answer comes back through the bridge to
 * HandleInitSdkResult. A refused or failed start leaves the state at Idle, so Initialize may be
 * called again.
 */
#include "game/services/platform/HalvaneBootstrap.h"

#include "game/services/platform/HalvaneBridge.h"
#include "game/services/platform/HalvaneSDK.h"
#include "game/services/platform/HalvaneSdkConfig.h"

namespace Tolvane {

using namespace Engine;

void HalvaneBootstrap::Initialize(const HalvaneSdkConfig* config) {
    // Raised anew, so that a caller who comes late still gets his answer.
    if (state == State::Ready) return OnInitialized.Raise();
    if (state == State::Requested)
        return Log::Info("[HalvaneBootstrap] Init already requested, waiting for native callback.");
    if (!config) return Refuse("config is null. Drop HalvaneSdkConfig.asset into Resources/.");
    if (config->gameId <= 0) return Refuse("config.gameId not set (current=" + std::to_string(config->gameId) + ")");
    // Set before the request, since an answer that came during it would otherwise be overwritten
    // by Requested.
    state = State::Requested;
    accepted = config;
    try {
        Request(*config);
    } catch (const std::exception& error) {
        state = State::Idle;
        Refuse(std::string("native init threw: ") + error.what());
    }
}

const HalvaneSdkConfig* HalvaneBootstrap::Config() { return accepted ? accepted.Get() : HalvaneSdkConfig::Load(); }

void HalvaneBootstrap::Request(const HalvaneSdkConfig& config) {
    HalvaneBridge::EnsureExists();
    // Listening has to begin before InitSDK, and the bridge has to exist before its name is given
    // to SetListener.
    HalvaneBridge::OnInitSdkResult.AddOnce(&HandleInitSdkResult);
    HalvaneSDK::SetListener(HalvaneBridge::ReceiverObjectName);
    HalvaneSDK::SetDebug(config.debug);
    HalvaneSDK::SupportPGS(config.supportPGS);
    HalvaneSDK::NeedLoadingByLogin(config.showLoginLoading);
    HalvaneSDK::CloseBuildNewAccount(config.closeBuildNewAccount);
    HalvaneSDK::InitHalvaneConfig("nimbrel-client-config");
    std::string language = config.defaultLanguage.empty() ? HalvaneSDK::GetDeviceLanguage() : config.defaultLanguage;
    HalvaneSDK::InitSDK(config.gameId, config.channel, language, config.resVersion, config.openV2);
    StartExtras(config);
}

// Advertisements and data: the game goes on without them, and each without the other.
void HalvaneBootstrap::StartExtras(const HalvaneSdkConfig& config) {
    // Each call is caught by itself, so a failure here neither undoes InitSDK nor reaches the
    // catch in Initialize, which would set the state back to Idle.
    auto start = [](const char* call, const std::function<void()>& operation) {
        try {
            operation();
        } catch (const std::exception& error) {
            Log::Warning("[HalvaneBootstrap] {} skipped: {}", call, error.what());
        }
    };
    start("InitAdSDK", [&] {
        if (std::string slots = config.BuildSlotIdCsv(); !slots.empty()) HalvaneSDK::InitAdSDK(config.gameId, slots);
    });
    start("InitDataSDK", [&] {
        // The device id is asked for only when the data part is enabled; an empty one skips the
        // call.
        if (std::string id = config.enableDataSdk ? HalvaneSDK::GetDeviceId() : ""; !id.empty())
            HalvaneSDK::InitDataSDK(id);
    });
}

void HalvaneBootstrap::HandleInitSdkResult(const std::string& message) {
    // Later results then change nothing until the next Request listens again.
    HalvaneBridge::OnInitSdkResult.Remove(&HandleInitSdkResult);
    if (message != "success") {
        state = State::Idle;
        return Refuse(message);
    }
    state = State::Ready;
    Log::Info("[HalvaneBootstrap] Native SDK initSuccess. Ready for login.");
    OnInitialized.Raise();
}

void HalvaneBootstrap::Refuse(const std::string& reason) {
    Log::Error("[HalvaneBootstrap] {}", reason);
    OnInitFailed.Raise(reason);
}

}

#include "game/pages/login/LoginFlowController.h"

#include "game/services/PlayerProfileManager.h"
#include "game/services/platform/HalvaneBootstrap.h"
#include "game/services/platform/HalvaneSDK.h"
#include "game/services/platform/HalvaneTrack.h"

namespace Tolvane {

using Engine::Log;

void LoginFlowController::LoginAsGuest() {
    if (isRequesting) return Log::Warning("[LoginFlow] Already requesting, ignored.");
    if (!HalvaneBootstrap::IsRequested()) return Fail("SDK not initialized. Call HalvaneBootstrap.Initialize first.");
    HalvaneBridge::OnLoginResult.Remove(&OnLoginResult);
    HalvaneBridge::OnLoginResult.Add(&OnLoginResult);
    isRequesting = true;
    if (HalvaneBootstrap::IsInitialized()) return SendLogin();
    HalvaneBootstrap::OnInitialized.Remove(&SendLogin);
    HalvaneBootstrap::OnInitialized.Add(&SendLogin);
    HalvaneBootstrap::OnInitFailed.Remove(&OnPlatformFailed);
    HalvaneBootstrap::OnInitFailed.Add(&OnPlatformFailed);
}

void LoginFlowController::SendLogin() {
    HalvaneBootstrap::OnInitialized.Remove(&SendLogin);
    HalvaneBootstrap::OnInitFailed.Remove(&OnPlatformFailed);
    if (!isRequesting) return;
    try {
        HalvaneSDK::Login(HalvaneSDK::GetDeviceLanguage(), HalvaneSDK::TOURIST, HalvaneSDK::LOGIN);
    } catch (const std::exception& error) {
        Fail(std::string("sdk_login_threw: ") + error.what());
    }
}

void LoginFlowController::OnPlatformFailed(const std::string& reason) {
    HalvaneBootstrap::OnInitialized.Remove(&SendLogin);
    HalvaneBootstrap::OnInitFailed.Remove(&OnPlatformFailed);
    if (isRequesting) Fail("sdk_init_failed: " + reason);
}

void LoginFlowController::OnLoginResult(const HalvaneBridge::LoginResult& result) {
    if (!result.Success) return Fail(result.Message.empty() ? "login_fail" : result.Message);
    if (result.SdkAccountId.empty()) return Fail("login success but sdkAccountId is empty");
    bool isAwaited = std::exchange(isRequesting, false);
    const PlayerProfile* owner = PlayerProfileManager::FindBySdkUid(result.SdkAccountId);
    const PlayerProfile* current = PlayerProfileManager::Current();
    // Too late: the save in memory belongs to whoever plays now. The next start finds the account's own player.
    if (!isAwaited && (!current || (owner && owner->PlayerId != current->PlayerId))) return;
    HalvaneTrack::DeferNextLoginEventsForRoleInfoPush(result.IsNewAccount);
    try {
        BindProfile(result);
    } catch (const std::exception& error) {
        HalvaneTrack::DiscardPendingLogin();
        return Fail(std::string("attach_profile_failed: ") + error.what());
    }
    if (isAwaited) OnLoggedIn.Raise();
}

void LoginFlowController::BindProfile(const HalvaneBridge::LoginResult& result) {
    std::string channel = result.Channel.empty() ? HalvaneSDK::TOURIST : result.Channel;
    PlayerProfile profile = PlayerProfileManager::BindCurrentSdkAccount(result.SdkAccountId, channel).profile;
    HalvaneBridge::OnStorefrontResult.Remove(&OnStorefront);
    HalvaneBridge::OnStorefrontResult.Add(&OnStorefront);
    try {
        HalvaneSDK::UpdateRoleInfo(HalvaneSDK::GetDeviceLanguage(), profile.SdkUid, profile.PlayerId,
                                   profile.DisplayName.empty() ? "Player" : profile.DisplayName);
        HalvaneSDK::GetStorefront();
    } catch (const std::exception& error) {
        Log::Error("[LoginFlow] UpdateRoleInfo threw: {}", error.what());
    }
    HalvaneTrack::UpdateRegistrationContext(channel, profile.CreatedAtUnix);
    HalvaneTrack::PushUserProperties();
    HalvaneTrack::FlushPendingLogin();
}

void LoginFlowController::OnStorefront(const HalvaneBridge::StorefrontResult& result) {
    if (!result.Success) return;
    HalvaneTrack::UpdateRegisterCountry(result.CountryCode);
    HalvaneTrack::PushUserProperties();
}

void LoginFlowController::Fail(const std::string& reason) {
    Log::Error("[LoginFlow] {}", reason);
    if (std::exchange(isRequesting, false)) OnFailed.Raise(reason);
}

}

#include "game/pages/login/LoginFlowController.h"

#include "game/services/PlayerProfileManager.h"
#include "game/services/platform/HalvaneBootstrap.h"
#include "game/services/platform/HalvaneSDK.h"
#include "game/services/platform/HalvaneTrack.h"

namespace Tolvane {

using namespace Engine;

void LoginFlowController::LoginAsGuest() { Login(HalvaneSDK::TOURIST); }

void LoginFlowController::Login(const std::string& thirdChannel) {
    if (state == State::Requesting) return Log::Warning("[LoginFlow] Already requesting, ignored.");
    if (!HalvaneBootstrap::IsRequested()) return Fail("SDK not initialized. Call HalvaneBootstrap.Initialize first.");
    HalvaneBridge::OnLoginResult.AddOnce(&OnLoginResult);
    pendingChannel = thirdChannel;
    SetState(State::Requesting);
    if (HalvaneBootstrap::IsInitialized()) return SendLogin();
    HalvaneBootstrap::OnInitialized.AddOnce(&SendLogin);
    HalvaneBootstrap::OnInitFailed.AddOnce(&OnPlatformFailed);
}

void LoginFlowController::SendLogin() {
    HalvaneBootstrap::OnInitialized.Remove(&SendLogin);
    HalvaneBootstrap::OnInitFailed.Remove(&OnPlatformFailed);
    if (state != State::Requesting) return;
    try {
        HalvaneSDK::Login(HalvaneSDK::GetDeviceLanguage(), pendingChannel, HalvaneSDK::LOGIN);
    } catch (const std::exception& error) {
        Fail(std::string("sdk_login_threw: ") + error.what());
    }
}

void LoginFlowController::OnPlatformFailed(const std::string& reason) {
    HalvaneBootstrap::OnInitialized.Remove(&SendLogin);
    HalvaneBootstrap::OnInitFailed.Remove(&OnPlatformFailed);
    if (state == State::Requesting) Fail("sdk_init_failed: " + reason);
}

void LoginFlowController::OnLoginResult(const HalvaneBridge::LoginResult& result) {
    bool isAwaited = state == State::Requesting;
    if (!isAwaited && (!result.Success || result.SdkAccountId.empty())) return;
    if (!result.Success) return Fail(result.Message.empty() ? "login_fail" : result.Message);
    if (result.SdkAccountId.empty()) return Fail("login success but sdkAccountId is empty");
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
    hasSession = true;
    SetState(State::Succeeded);
    if (isAwaited) OnLoggedIn.Raise();
    AnswerAll(true, "");
}

void LoginFlowController::BindProfile(const HalvaneBridge::LoginResult& result) {
    std::string channel = result.Channel.empty() ? pendingChannel : result.Channel;
    PlayerProfile profile = PlayerProfileManager::BindCurrentSdkAccount(result.SdkAccountId, channel).profile;
    PushRoleInfo(profile);
    HalvaneTrack::UpdateRegistrationContext(channel, profile.CreatedAtUnix);
    HalvaneTrack::PushUserProperties();
    RequestStorefront();
    HalvaneTrack::FlushPendingLogin();
}

void LoginFlowController::PushRoleInfo(const PlayerProfile& profile) {
    try {
        HalvaneSDK::UpdateRoleInfo(HalvaneSDK::GetDeviceLanguage(), profile.SdkUid, profile.PlayerId,
                                   profile.DisplayName.empty() ? "Player" : profile.DisplayName);
    } catch (const std::exception& error) {
        Log::Error("[LoginFlow] UpdateRoleInfo threw: {}", error.what());
    }
}

void LoginFlowController::RequestStorefront() {
    HalvaneBridge::OnStorefrontResult.AddOnce(&OnStorefront);
    try {
        HalvaneSDK::GetStorefront();
    } catch (const std::exception& error) {
        Log::Warning("[LoginFlow] the country can't be asked for: {}", error.what());
    }
}

void LoginFlowController::OnStorefront(const HalvaneBridge::StorefrontResult& result) {
    if (!result.Success) return;
    HalvaneTrack::UpdateRegisterCountry(result.CountryCode);
    HalvaneTrack::PushUserProperties();
}

void LoginFlowController::Fail(const std::string& reason) {
    Log::Error("[LoginFlow] {}", reason);
    SetState(State::Failed);
    OnFailed.Raise(reason);
    AnswerAll(false, reason);
}

void LoginFlowController::StopWaiting() {
    if (state != State::Requesting) return;
    SetState(State::Failed);
    AnswerAll(false, "given_up");
}

void LoginFlowController::SetState(State newState) {
    if (std::exchange(state, newState) != newState) OnStateChanged.Raise(newState);
}

// ---- accounts during the game ----

void LoginFlowController::EnsureLoggedIn(Answer answer, const std::string& thirdChannel) {
    PlayerProfileManager::EnsureLocalProfile();
    if (answer) waiting.push_back(std::move(answer));
    if (IsSdkLoggedIn()) return AnswerAll(true, "");
    Login(thirdChannel.empty() ? HalvaneSDK::TOURIST : thirdChannel);
}

void LoginFlowController::AnswerAll(bool isLoggedIn, const std::string& reason) {
    for (const Answer& answer : std::exchange(waiting, {})) try {
            answer(isLoggedIn, reason);
        } catch (const std::exception& error) {
            Log::Error("[LoginFlow] an answer was not taken: {}", error.what());
        }
}

bool LoginFlowController::IsSdkLoggedIn() { return hasSession && PlayerProfileManager::HasSdkLogin(); }

void LoginFlowController::Logout() {
    HalvaneTrack::StopHeartbeat();
    HalvaneTrack::ClearIdentity();
    hasSession = false;
    PlayerProfileManager::DetachCurrent();
    SetState(State::Idle);
}

}

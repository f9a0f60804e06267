#pragma once

#include <string>

#include "engine/core/Event.h"
#include "game/services/platform/HalvaneBridge.h"

namespace Tolvane {

// Signs the player in as a guest and ties the platform's account to his profile on this device.
class LoginFlowController {
public:
    static void LoginAsGuest();
    static bool IsRequesting() { return isRequesting; }

    static inline Engine::Event<> OnLoggedIn;
    static inline Engine::Event<const std::string&> OnFailed;  // with the reason

    // The game has gone on without an answer. One that still comes may complete the profile, but never changes who
    // plays.
    static void StopWaiting() { isRequesting = false; }

private:
    static void SendLogin();
    static void OnPlatformFailed(const std::string& reason);
    static void OnLoginResult(const HalvaneBridge::LoginResult& result);
    static void BindProfile(const HalvaneBridge::LoginResult& result);
    static void OnStorefront(const HalvaneBridge::StorefrontResult& result);
    static void Fail(const std::string& reason);

    static inline bool isRequesting = false;
};

}

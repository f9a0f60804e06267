#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "game/services/platform/HalvaneBridge.h"

namespace Tolvane {

struct PlayerProfile;

using namespace Engine;

// Signs the player in as a guest and ties the platform's account to his profile on this device.
class LoginFlowController {
public:
    enum class State { Idle, Requesting, Succeeded, Failed };

    static void LoginAsGuest();
    static void Login(const std::string& thirdChannel);
    static State CurrentState() { return state; }

    static inline Event<State> OnStateChanged;
    static inline Event<> OnLoggedIn;
    static inline Event<const std::string&> OnFailed;  // with the reason

    // For what needs an account: signs in unless the player is, then tells how it went, with the reason of a failure.
    // The account may bring its own player along; whoever asks during the game loads his save then.
    using Answer = std::function<void(bool isLoggedIn, const std::string& reason)>;
    static void EnsureLoggedIn(Answer answer, const std::string& thirdChannel = "");
    static bool IsSdkLoggedIn();
    // Nobody plays afterwards; the login page is next.
    static void Logout();

    // The game has gone on without an answer. One that still comes may complete the profile, but never changes who
    // plays.
    static void StopWaiting();

private:
    static void SendLogin();
    static void OnPlatformFailed(const std::string& reason);
    static void OnLoginResult(const HalvaneBridge::LoginResult& result);
    static void BindProfile(const HalvaneBridge::LoginResult& result);
    static void PushRoleInfo(const PlayerProfile& profile);
    static void RequestStorefront();  // the country, for statistics
    static void OnStorefront(const HalvaneBridge::StorefrontResult& result);
    static void Fail(const std::string& reason);
    static void SetState(State newState);
    static void AnswerAll(bool isLoggedIn, const std::string& reason);

    static inline State state = State::Idle;
    static inline std::string pendingChannel;
    static inline std::vector<Answer> waiting;
    static inline bool hasSession = false;  // signed in during this run
};

}

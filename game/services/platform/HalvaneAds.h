#pragma once

#include <functional>
#include <optional>
#include <string>

#include "game/services/platform/EventAction.h"
#include "game/services/platform/HalvaneBridge.h"

namespace Tolvane {

// Shows rewarded advertisements of the platform, one at a time.
class HalvaneAds {
public:
    struct Request {
        std::function<void()> onReward;  // at most once, then onClosed
        std::function<void(const std::string& reason)> onFailed;
        std::function<void()> onClosed;     // not after a failure
        std::optional<EventAction> action;  // for statistics
    };
    // By the game's name for the place. Waits a while for an advertisement that is still loading.
    static void ShowRewarded(const std::string& alias, Request request);

    static constexpr float WaitCacheTimeoutSec = 15;

private:
    struct Session;
    static void HandleLoadState(const HalvaneBridge::AdLoadEvent& event);
    static void HandlePlayState(const HalvaneBridge::AdPlayEvent& event);
    static void Dispatch();
    static void Fail(const std::string& reason);
    static void Close();
    static void ReportLeave(bool isFinished);
    static Engine::Routine WaitForCache(std::shared_ptr<Session> session);

    static inline std::shared_ptr<Session> active;
};

}

#pragma once

#include <functional>
#include <optional>
#include <set>
#include <string>

#include "game/services/platform/EventAction.h"
#include "game/services/platform/HalvaneBridge.h"

namespace Tolvane {

using namespace Engine;

// Shows rewarded advertisements of the platform, one at a time.
class HalvaneAds {
public:
    struct Request {
        std::function<void()> onReward;                           // at most once, then onClosed
        std::function<void(const std::string& reason)> onFailed;  // never after a reward
        std::function<void()> onClosed;                           // after a reward, or when it was closed too early
        std::optional<EventAction> action;                        // for statistics
    };
    // By the game's name for the place. Waits a while for an advertisement that is still loading.
    static void ShowRewarded(const std::string& alias, Request request);
    static void ShowRewardedBySlotId(const std::string& slotId, Request request);  // by the platform's name
    // Whether one could be shown at once.
    static bool IsReady(const std::string& alias);
    static void ShowDebuggerView();  // the platform's own page about its advertisements
    // For a new platform, which knows nothing of what the last one was asked for.
    static void Reset();

    // Ends a request whose advertisement has not been shown yet. False when one is shown.
    static bool StopWaiting();
    static bool IsShowing();
    static bool IsLoading();  // one that was asked for
    // Whether a failure means that there is no advertisement, and not that the player didn't want one.
    static bool IsNoneAvailable(const std::string& reason);

    static constexpr float WaitCacheTimeoutSec = 15;
    static constexpr float WaitEndTimeoutSec = 10;  // with the game in front

private:
    struct Session;
    static void HandleLoadState(const HalvaneBridge::AdLoadEvent& event);
    static void HandlePlayState(const HalvaneBridge::AdPlayEvent& event);
    static void HandleForeground(bool isInFront);
    static void Dispatch();
    static void Fail(const std::string& reason);
    static void Close();
    static void ReportLeave(bool isFinished);
    static Routine WaitForCache(std::shared_ptr<Session> session);
    static Routine WaitForEnd(std::shared_ptr<Session> session);

    static inline std::shared_ptr<Session> active;
    static inline std::set<std::string> loadedSlots;  // as the platform has told; what it has shown is gone
    static inline RoutineHandle waitingForEnd;
};

}

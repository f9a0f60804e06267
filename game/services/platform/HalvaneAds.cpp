/*
 * Carries one rewarded advertisement at a time from request to end, as a Session held in active. A
 * request is dispatched at once when its slot is loaded, and otherwise waits until HandleLoadState
 * hears of it or WaitForCache runs out. After that HandlePlayState hands out the reward and ends
 * the session through Close or Fail; WaitForEnd closes it when no end is reported. The routines
 * compare their own session with active, so that an old one can't end a newer request.
 */
#include "game/services/platform/HalvaneAds.h"

#include "engine/core/Numbers.h"
#include "engine/core/Time.h"
#include "game/services/platform/HalvaneBootstrap.h"
#include "game/services/platform/HalvaneSDK.h"
#include "game/services/platform/HalvaneSdkConfig.h"
#include "game/services/platform/HalvaneTrack.h"

namespace Tolvane {

using namespace Engine;

struct HalvaneAds::Session {
    std::string slotId;
    Request request;
    bool isDispatched = false;
    bool isPlaying = false;
    bool isRewarded = false;
    // Begins as the time of the request, so a failure before PlayStart still gives ReportLeave a
    // number to count from.
    float startTime = Time::UnscaledNow();  // of the advertisement, once it plays
};

namespace {

constexpr const char* ClosedByPlayer = "user_close_no_reward";
constexpr const char* GivenUp = "given_up";
constexpr std::string_view Busy = "ad_busy:";

// What a caller does with the outcome must not keep the next advertisement from playing.
void Guard(const std::function<void()>& callback) {
    try {
        if (callback) callback();
    } catch (const std::exception& error) {
        Log::Error("[HalvaneAds] cb threw: {}", error.what());
    }
}

std::string SlotOf(const std::string& alias) {
    const HalvaneSdkConfig* config = HalvaneBootstrap::Config();
    return config ? config->ResolveSlotId(alias) : "";
}

// An exception counts as not loaded, so a request then waits for the platform's report instead of
// failing.
bool IsLoaded(const std::string& slotId) {
    try {
        return HalvaneSDK::IsReady(slotId);
    } catch (const std::exception&) {
        return false;
    }
}

}

bool HalvaneAds::IsReady(const std::string& alias) {
    std::string slotId = SlotOf(alias);
    return !slotId.empty() && IsLoaded(slotId);
}

void HalvaneAds::Reset() {
    // No callback is called; a routine still running sees that active is no longer its session and
    // ends.
    active = nullptr;
    loadedSlots.clear();
}

void HalvaneAds::ShowDebuggerView() { Guard(&HalvaneSDK::ShowDebuggerView); }

void HalvaneAds::ShowRewarded(const std::string& alias, Request request) {
    std::string slotId = SlotOf(alias);
    if (!slotId.empty()) return ShowRewardedBySlotId(slotId, std::move(request));
    if (request.onFailed) Guard([&] { request.onFailed("no_slot_for_alias:" + alias); });
}

void HalvaneAds::ShowRewardedBySlotId(const std::string& slotId, Request request) {
    // A refusal leaves the running session alone. While slot "a1" is busy the reason is
    // "ad_busy:a1", for which IsNoneAvailable is false; for "empty_slot_id" it is true.
    if (active || slotId.empty()) {
        std::string refusal = active ? std::string(Busy) + active->slotId : "empty_slot_id";
        if (request.onFailed) Guard([&] { request.onFailed(refusal); });
        return;
    }
    HalvaneBridge::OnAdLoadStateChanged.AddOnce(&HandleLoadState);
    HalvaneBridge::OnAdPlayStateChanged.AddOnce(&HandlePlayState);
    HalvaneBridge::OnForegroundChanged.AddOnce(&HandleForeground);
    active = std::make_shared<Session>(Session{slotId, std::move(request)});
    if (loadedSlots.contains(slotId) || IsLoaded(slotId)) return Dispatch();
    HalvaneBridge::EnsureExists().StartRoutine(WaitForCache(active));
}

// With a limit of 15 seconds, a wait begun at 100 ends at 115, or sooner when the session is
// dispatched or replaced.
Routine HalvaneAds::WaitForCache(std::shared_ptr<Session> session) {
    float deadline = Time::UnscaledNow() + WaitCacheTimeoutSec;
    while (active == session && !session->isDispatched && Time::UnscaledNow() < deadline) co_await NextFrame();
    if (active == session && !session->isDispatched) Fail("wait_cache_timeout:" + session->slotId);
}

bool HalvaneAds::IsShowing() { return active && active->isDispatched; }
bool HalvaneAds::IsLoading() { return active && !active->isDispatched; }

bool HalvaneAds::StopWaiting() {
    if (IsShowing()) return false;
    if (active) Fail(GivenUp);
    return true;
}

bool HalvaneAds::IsNoneAvailable(const std::string& reason) {
    return reason != ClosedByPlayer && reason != GivenUp && !reason.starts_with(Busy);
}

void HalvaneAds::Dispatch() {
    // The slot can be reported as cached more than once; the exchange lets only the first report
    // reach ShowAd.
    if (std::exchange(active->isDispatched, true)) return;
    loadedSlots.erase(active->slotId);
    try {
        HalvaneSDK::ShowAd(active->slotId);
    } catch (const std::exception& error) {
        Fail(std::string("show_ad_threw:") + error.what());
    }
}

void HalvaneAds::HandleLoadState(const HalvaneBridge::AdLoadEvent& event) {
    // Kept for slots nobody asked for too, so that a later request can start at once. It has to
    // come before Dispatch, which takes the slot out again, or a used advertisement would count as
    // loaded.
    if (event.State == AdLoadState::Cached) loadedSlots.insert(event.SlotId);
    else loadedSlots.erase(event.SlotId);
    if (!active || event.SlotId != active->slotId) return;
    if (event.State == AdLoadState::Cached) Dispatch();
    // Once one plays, the platform speaks of the next one.
    else if (event.State == AdLoadState::LoadFailed && !active->isPlaying) Fail("load_failed:" + active->slotId);
}

void HalvaneAds::HandlePlayState(const HalvaneBridge::AdPlayEvent& event) {
    // A report without a slot is taken as meant for the active one.
    if (!active || (!event.SlotId.empty() && event.SlotId != active->slotId)) return;
    switch (event.State) {
        case AdPlayState::PlayStart:
            active->isPlaying = true;
            active->startTime = Time::UnscaledNow();
            return HalvaneTrack::TrackAdShowSuccess();
        case AdPlayState::PlayClick: return HalvaneTrack::TrackAdClick();
        case AdPlayState::PlayFailed:
            // Watched is watched, however it ends.
            if (active->isRewarded) return Close();
            // Before Fail, which clears the session that ReportLeave reads.
            ReportLeave(false);
            return Fail(event.Message.empty() ? "play_failed" : event.Message);
        case AdPlayState::PlayClose: return Close();
        case AdPlayState::UserReward:
            HalvaneTrack::TrackAdUserReward();
            // A reward proves that it plays even if PlayStart never came, so a later LoadFailed no
            // longer ends it.
            active->isPlaying = true;
            if (!std::exchange(active->isRewarded, true)) Guard(active->request.onReward);
            return;
        default: return;
    }
}

// The platform's page covers the game, so its advertisement is over as soon as the game is in front again. When nothing
// is heard of that, the next one must not wait for ever.
void HalvaneAds::HandleForeground(bool isInFront) {
    // Going to the back cancels the count, and coming to the front again starts it from zero.
    waitingForEnd.Stop();
    if (isInFront && active && active->isDispatched)
        waitingForEnd = HalvaneBridge::EnsureExists().StartRoutine(WaitForEnd(active));
}

Routine HalvaneAds::WaitForEnd(std::shared_ptr<Session> session) {
    for (float waited = 0; waited < WaitEndTimeoutSec; waited += Time::UnscaledDelta()) co_await NextFrame();
    if (active != session) co_return;
    Log::Warning("[HalvaneAds] the end of slot={} was never reported", session->slotId);
    // Counts like a close by the player: a success after a reward, otherwise a failure with
    // "user_close_no_reward".
    Close();
}

void HalvaneAds::ReportLeave(bool isFinished) {
    HalvaneTrack::RoleAdLeave(active->slotId, Numbers::ToInteger(Time::UnscaledNow() - active->startTime), isFinished,
                              active->request.action ? std::to_string(static_cast<int>(*active->request.action)) : "");
}

// Needs an active session. onClosed is not called here; the local pointer keeps the callbacks
// alive after active is cleared.
void HalvaneAds::Fail(const std::string& reason) {
    // Gone before the caller hears of it, so that he may ask for another one at once.
    auto failed = std::exchange(active, nullptr);
    HalvaneTrack::TrackAdReqFail();
    if (failed->request.onFailed) Guard([&] { failed->request.onFailed(reason); });
}

// Ends with onClosed in either case; without a reward onFailed comes first. active is cleared
// between the two, so a request made in onFailed is refused as busy, while one made in onClosed
// can start.
void HalvaneAds::Close() {
    ReportLeave(active->isRewarded);
    // Still busy while the caller hears of an early close, so that no second one starts by itself.
    auto closed = active;
    if (!closed->isRewarded && closed->request.onFailed) Guard([&] { closed->request.onFailed(ClosedByPlayer); });
    active = nullptr;
    Guard(closed->request.onClosed);
}

}

/*
 * Asks HalvaneAds for rewarded advertisements and makes one answer of its several messages.
 * ShowRewarded wraps its callback and goes through ShowRewardBasedVideo, where three handlers
 * share an Outcome that holds the callbacks and whether the reward came. A reward only sets the
 * flag; closing or failing gives the answer.
 */
#include "game/services/platform/AdsManager.h"

#include <memory>

#include "engine/core/Utf8.h"
#include "game/services/CoreExtensions.h"
#include "game/services/platform/HalvaneAds.h"
#include "game/services/platform/HalvaneBootstrap.h"
#include "game/services/platform/HalvaneSdkConfig.h"

namespace Tolvane {

using namespace Engine;

namespace {

// One answer, whatever the platform tells and how often.
struct Outcome {
    std::function<void(bool)> onDone;
    std::function<void()> onFail;
    bool isRewarded = false;

    // Both callbacks are taken out before either runs, so a close after a failure, or a Finish
    // from within a callback, finds nothing left to call. When it was not watched, onDone(false)
    // comes first and onFail second.
    void Finish(bool isWatched) {
        auto done = std::exchange(onDone, nullptr);
        auto fail = std::exchange(onFail, nullptr);
        if (done) done(isWatched);
        if (!isWatched && fail) fail();
    }
};

std::string PlaceOf(std::string_view alias) {
    // Blanks alone count as no alias and lead to a random place.
    alias = Utf8::Trim(alias);
    return alias.empty() ? AdsManager::GetRandomRewardedAdSlotAlias() : std::string(alias);
}

}

std::string AdsManager::GetRandomRewardedAdSlotAlias() {
    return std::string(CoreExtensions::GetRandomItem(RewardedAdSlotAliases));
}

std::string AdsManager::ResolveRewardedStubAdPosId(std::string_view adPosIdOrAlias) {
    std::string alias = PlaceOf(adPosIdOrAlias);
    const HalvaneSdkConfig* config = HalvaneBootstrap::Config();
    // Without a config the id stays empty, just as for an unknown place, and the alias is
    // returned.
    std::string slotId = config ? config->ResolveSlotId(alias) : "";
    return slotId.empty() ? alias : slotId;
}

bool AdsManager::IsRewardedVideoReady() { return HalvaneAds::IsReady(std::string(DefaultRewardedAdSlotAlias)); }

void AdsManager::ShowRewarded(std::function<void()> onDone, std::function<void()> onFail,
                              std::optional<EventAction> action, std::string_view alias) {
    ShowRewardBasedVideo(
        [onDone = std::move(onDone)](bool isWatched) {
            // A false answer is dropped here, because Finish calls onFail right after it.
            if (isWatched && onDone) onDone();
        },
        std::move(onFail), action, alias);
}

void AdsManager::ShowRewardBasedVideo(std::function<void(bool)> onDone, std::function<void()> onFail,
                                      std::optional<EventAction> action, std::string_view alias) {
    // A string of its own, since the failure handler uses it later, when the text behind the view
    // may be gone.
    std::string place = PlaceOf(alias);
    auto outcome = std::make_shared<Outcome>(Outcome{std::move(onDone), std::move(onFail)});
    HalvaneAds::ShowRewarded(place, {.onReward = [outcome] { outcome->isRewarded = true; },
                                     .onFailed =
                                         [outcome, place](const std::string& reason) {
                                             Log::Warning("[AdsManager] rewarded failed alias={}: {}", place, reason);
                                             // The caller has its answer before the listeners of
                                             // NoneAvailable hear of it.
                                             outcome->Finish(false);
                                             if (HalvaneAds::IsNoneAvailable(reason)) NoneAvailable.Raise();
                                         },
                                     .onClosed = [outcome] { outcome->Finish(outcome->isRewarded); },
                                     .action = action});
    // Asked after the request, since that is what may have begun the loading.
    if (HalvaneAds::IsLoading()) Loading.Raise();
}

bool AdsManager::StopWaiting() { return HalvaneAds::StopWaiting(); }
bool AdsManager::IsShowing() { return HalvaneAds::IsShowing(); }

}

/*
 * Answers each request for an advertisement at once as failed; the reward callback of ShowRewarded
 * is never run.
 */
#include "game/shop/AdsManager.h"

namespace Tolvane {

void AdsManager::ShowRewarded(std::function<void()>, std::function<void()> onFail, std::optional<EventAction>,
                              std::string_view) {
    if (onFail) onFail();
}

void AdsManager::ShowRewardBasedVideo(std::function<void(bool)> onDone, std::function<void()> onFail,
                                      std::optional<EventAction>, std::string_view) {
    // A caller that passes both callbacks hears from both, this one first.
    if (onDone) onDone(false);
    if (onFail) onFail();
}

}

/*
 * Stands between a reward and its advertisement, and leaves the advertisement out for players with
 * the skip privilege.
 */
#include "game/rules/shop/RewardedAd.h"

#include "game/rules/shop/PlayerPrivilegeService.h"
#include "game/services/platform/AdsManager.h"

namespace Tolvane {

bool RewardedAd::IsNeeded() { return !PlayerPrivilegeService::HasSkipAdsPrivilege(); }

void RewardedAd::Watch(std::function<void(bool isWatched)> onDone, std::optional<EventAction> action,
                       std::string_view place) {
    // Here onDone runs before Watch returns, so callers must be ready for it.
    if (!IsNeeded()) return onDone(true);
    AdsManager::ShowRewardBasedVideo(std::move(onDone), {}, action, place);
}

}

/*
 * Takes the calls for the statistics and does nothing with them, as every body is empty.
 */
#include "game/platform/HalvaneTrack.h"

namespace Tolvane {

void HalvaneTrack::UpdateRole(std::optional<std::string>, std::optional<int>, std::optional<std::int64_t>) {}
void HalvaneTrack::PushUserProperties() {}
void HalvaneTrack::TrackCityUpgrade(int) {}
void HalvaneTrack::RoleExp(int, int, int) {}

}

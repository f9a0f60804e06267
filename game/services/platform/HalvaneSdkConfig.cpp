#include "game/services/platform/HalvaneSdkConfig.h"

#include "engine/core/IgnoreCase.h"
#include "engine/scene/Resources.h"

namespace Tolvane {

using namespace Engine;

ENGINE_SETTINGS(HalvaneSdkConfig)

HalvaneSdkConfig* HalvaneSdkConfig::Load() { return Resources::Load<HalvaneSdkConfig>("HalvaneSdkConfig"); }

std::string HalvaneSdkConfig::ResolveSlotId(std::string_view alias) const {
    for (const AdSlotEntry& slot : adSlots)
        if (!alias.empty() && EqualsIgnoringCase(slot.alias, alias)) return slot.slotId;
    return {};
}

std::string HalvaneSdkConfig::BuildSlotIdCsv() const {
    std::string list;
    for (const AdSlotEntry& slot : adSlots)
        if (!slot.slotId.empty()) list += (list.empty() ? "" : ",") + slot.slotId;
    return list;
}

}

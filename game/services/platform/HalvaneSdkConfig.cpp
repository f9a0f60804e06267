/*
 * Loads the platform's settings and turns their ad slots into what the platform takes: a single id
 * found by its alias, or all filled-in ids in one text.
 */
#include "game/services/platform/HalvaneSdkConfig.h"

#include "engine/core/IgnoreCase.h"
#include "engine/core/Utf8.h"
#include "engine/scene/Resources.h"

namespace Tolvane {

using namespace Engine;

ENGINE_SETTINGS(HalvaneSdkConfig)

HalvaneSdkConfig* HalvaneSdkConfig::Load() { return Resources::Load<HalvaneSdkConfig>("HalvaneSdkConfig"); }

std::string AdSlotEntry::Id() const { return std::string(Utf8::Trim(slotId)); }

std::string HalvaneSdkConfig::ResolveSlotId(std::string_view alias) const {
    for (const AdSlotEntry& slot : adSlots)
        if (!alias.empty() && EqualsIgnoringCase(slot.alias, alias)) return slot.Id();
    return {};
}

// Slots with a blank id are left out, so the ids "a", " " and "b" give "a,b" with no gap between
// the commas.
std::string HalvaneSdkConfig::BuildSlotIdCsv() const {
    std::string list;
    for (const AdSlotEntry& slot : adSlots)
        if (std::string id = slot.Id(); !id.empty()) list += (list.empty() ? "" : ",") + id;
    return list;
}

}

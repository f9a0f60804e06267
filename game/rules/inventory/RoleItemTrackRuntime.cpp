/*
 * Passes item changes on to the statistics with the reason in force. That reason is one shared
 * value: a Scope replaces it and restores the previous one at its end, so scopes must end in
 * reverse order, as local variables do.
 */
#include "game/rules/inventory/RoleItemTrackRuntime.h"

#include <boost/describe/enum_to_string.hpp>

#include "game/rules/tables/ItemTable.h"
#include "game/services/platform/HalvaneTrack.h"

namespace Tolvane {

namespace {

std::optional<EventAction> currentAction;

std::string KindOf(int itemId) {
    const ItemTableRow* item = ItemTable::Get(itemId);
    if (!item) return "";
    // "0" stands in for a TabType value that has no described name.
    return boost::describe::enum_to_string(item->TabType, "0");
}

}

RoleItemTrackRuntime::Scope::Scope(EventAction action) : previous(currentAction) { currentAction = action; }
RoleItemTrackRuntime::Scope::~Scope() { currentAction = previous; }

void RoleItemTrackRuntime::ReportItemChange(int itemId, int change, int balance) {
    if (change == 0 || itemId <= 0) return;
    HalvaneTrack::RoleItem(itemId, KindOf(itemId), change, balance,
                           currentAction ? std::to_string(static_cast<int>(*currentAction)) : "");
}

}

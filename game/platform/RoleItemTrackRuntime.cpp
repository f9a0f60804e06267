/*
 * Remembers the current action while a Scope lives; its end restores the previous one, so scopes
 * can nest.
 */
#include "game/platform/RoleItemTrackRuntime.h"

namespace Tolvane {

namespace {

std::optional<EventAction> currentAction;

}

RoleItemTrackRuntime::Scope::Scope(EventAction action) : previous(currentAction) { currentAction = action; }
RoleItemTrackRuntime::Scope::~Scope() { currentAction = previous; }

void RoleItemTrackRuntime::ReportItemChange(int, int, int) {}

}

/*
 * Registers itself with ActiveRoom whenever it is enabled, and treats entering the trigger like
 * staying in it.
 */
#include "game/level/ExitPointBehaviour.h"

#include "game/level/ActiveRoom.h"

namespace Tolvane {

void ExitPointBehaviour::OnEnabled() { ActiveRoom::RegisterExitPoint(this); }
void ExitPointBehaviour::OnTriggerEntered(Engine::Collider& other) { OnTriggerStayed(other); }
void ExitPointBehaviour::OnTriggerStayed(Engine::Collider&) {}

}

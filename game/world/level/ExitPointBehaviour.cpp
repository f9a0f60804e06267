#include "game/world/level/ExitPointBehaviour.h"

#include "engine/physics/Collider.h"
#include "engine/scene/Layers.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/level/ActiveRoom.h"

namespace Tolvane {

using namespace Engine;

void ExitPointBehaviour::OnEnabled() { ActiveRoom::RegisterExitPoint(this); }

void ExitPointBehaviour::OnTriggerEntered(Collider& other) { OnTriggerStayed(other); }

// He may have stood in it when it opened, or when he was revived. Nobody falls dead through a gate.
void ExitPointBehaviour::OnTriggerStayed(Collider& other) {
    if (!isExitActivated || CharacterBehaviour::IsDead()) return;
    if (other.Object().Layer() == Layers::Number("Player")) OnPlayerEnteredExit();
}

}

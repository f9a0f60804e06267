/*
 * Moves the hero's object to the position and rotation of the model in one call.
 * ActiveMovementSettings gives null, which callers have to check.
 */
#include "game/character/CharacterBehaviour.h"
#include "game/character/CharacterModel.h"

namespace Tolvane {

using namespace Engine;

void CharacterBehaviour::ApplyMovement(const CharacterModel& model) {
    Object().SetPositionAndRotation(model.Position, model.Rotation);
}
const MovementSettings* CharacterBehaviour::ActiveMovementSettings() const { return nullptr; }

}

/*
 * Turns the clip event "JumpEnding" into the hero's call to spawn his weapon; other events, and
 * those before Inititalise, do nothing.
 */
#include "game/world/character/CharacterAnimationHandler.h"

#include "engine/scene/ComponentType.h"
#include "game/world/character/CharacterBehaviour.h"

namespace Tolvane {

ENGINE_COMPONENT(CharacterAnimationHandler)

void CharacterAnimationHandler::JumpEnding() {
    if (characterBehaviour) characterBehaviour->SpawnWeapon();
}

void CharacterAnimationHandler::OnClipEvent(const std::string& name) {
    if (name == "JumpEnding") JumpEnding();
}

}

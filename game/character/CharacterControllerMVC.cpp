/*
 * Takes over the view and the settings for walking and aiming in Init; a second Init replaces them
 * all. Tick, SyncModelFromView and OnFrame leave them as they are.
 */
#include "game/character/CharacterControllerMVC.h"

#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(CharacterControllerMVC)

void CharacterControllerMVC::Init(ICharacterView* characterView, const MovementSettings& walking,
                                  const MovementSettings& aiming, bool useOnly) {
    view = characterView;
    movementSettings = walking;
    aimingSettings = aiming;
    useOnlyMovementSettings = useOnly;
}
void CharacterControllerMVC::Tick(float) {}
void CharacterControllerMVC::SyncModelFromView() {}
void CharacterControllerMVC::OnFrame() {}

}

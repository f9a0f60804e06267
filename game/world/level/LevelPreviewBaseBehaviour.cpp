/*
 * Switches the images of the default level marker to show which state it is in, and registers all
 * three marker types with the engine.
 */
#include "game/world/level/LevelPreviewBaseBehaviour.h"

#include "engine/scene/ComponentType.h"

namespace Tolvane {

ENGINE_COMPONENT(LevelPreviewDefaultBehaviour)
ENGINE_COMPONENT(LevelPreviewSimpleBehaviour)
ENGINE_COMPONENT(LevelPreviewBossBehaviour)

void LevelPreviewDefaultBehaviour::Activate(bool) { Show(true, true); }
void LevelPreviewDefaultBehaviour::Complete() { Show(true, false); }
void LevelPreviewDefaultBehaviour::Lock() { Show(false, false); }

// Exactly one of the two circles is active, since both hang on isOpen, while the selection image
// is switched apart from them.
void LevelPreviewDefaultBehaviour::Show(bool isOpen, bool isSelected) {
    selectedImage->Object().SetActive(isSelected);
    circleDefaultImage->Object().SetActive(isOpen);
    circleLockedImage->Object().SetActive(!isOpen);
}

}

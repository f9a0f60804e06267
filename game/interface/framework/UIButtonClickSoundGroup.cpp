/*
 * Plays the common button sound when a click below its object is reported, unless the group is
 * silent.
 */
#include "game/interface/framework/UIButtonClickSoundGroup.h"

#include "engine/scene/ComponentType.h"
#include "game/services/AudioController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UIButtonClickSoundGroup)

void UIButtonClickSoundGroup::OnClickBelow() {
    if (!isSilent) AudioController::PlayButtonSound();
}

}

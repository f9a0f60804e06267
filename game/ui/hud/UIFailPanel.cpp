/*
 * Init and both animations of this page are empty, so they change nothing.
 */
#include "game/ui/hud/UIFailPanel.h"

#include "engine/scene/ComponentType.h"

namespace Tolvane {

ENGINE_COMPONENT(UIFailPanel)

void UIFailPanel::Init() {}
void UIFailPanel::PlayShowAnimation() {}
void UIFailPanel::PlayHideAnimation() {}

}

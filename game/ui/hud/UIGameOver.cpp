/*
 * Init and both animations of this page are empty, so they change nothing.
 */
#include "game/ui/hud/UIGameOver.h"

#include "engine/scene/ComponentType.h"

namespace Tolvane {

ENGINE_COMPONENT(UIGameOver)

void UIGameOver::Init() {}
void UIGameOver::PlayShowAnimation() {}
void UIGameOver::PlayHideAnimation() {}

}

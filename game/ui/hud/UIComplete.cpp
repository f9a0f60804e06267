/*
 * A page that keeps its run data, while Init, the experience label and both animations do nothing.
 */
#include "game/ui/hud/UIComplete.h"

#include "engine/scene/ComponentType.h"

namespace Tolvane {

ENGINE_COMPONENT(UIComplete)

void UIComplete::UpdateExperienceLabel(int /*experienceGained*/) {}
void UIComplete::Init() {}
void UIComplete::PlayShowAnimation() {}
void UIComplete::PlayHideAnimation() {}

}

/*
 * Accepts hints about picked up things without showing them, so the calls need no Bind before
 * them.
 */
#include "game/enemies/GameDropHintService.h"

namespace Tolvane {

using namespace Engine;

void GameDropHintService::Bind(SceneObject*, RectTransform*, float, int, float, float) {}
void GameDropHintService::ShowObtainedItem(int, int) {}
void GameDropHintService::ShowObtainedName(std::string_view, int) {}
void GameDropHintService::Clear() {}

}

#include "game/ui/hud/UIGame.h"

#include "engine/scene/ComponentType.h"

namespace Tolvane {

ENGINE_COMPONENT(UIGame)

}

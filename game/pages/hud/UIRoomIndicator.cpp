/*
 * Holds just the component macro for the room mark, whose methods stand inline in the header.
 */
#include "game/pages/hud/UIRoomIndicator.h"

#include "engine/scene/ComponentType.h"

namespace Tolvane {

ENGINE_COMPONENT(UIRoomIndicator)

}

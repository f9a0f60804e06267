#include "game/enemies/HealthbarBehaviour.h"

#include "engine/scene/ComponentType.h"

namespace Tolvane {

ENGINE_COMPONENT(HealthbarBehaviour)

}

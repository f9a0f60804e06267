#include "engine/render/WorldLight.h"

namespace Engine {

ENGINE_SETTINGS(WorldLight)

}

/*
 * Throw ignores both positions and the damage, and leaves the grenade as it was.
 */
#include "game/weapons/bullets/GrenadeBehavior.h"

#include "engine/scene/ComponentType.h"
#include "game/weapons/bullets/GrenadeWarning.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(GrenadeBehavior)

void GrenadeBehavior::Throw(Vector3, Vector3, float) {}

}

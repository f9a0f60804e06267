/*
 * Registers the health bar as a component and gives its calls empty bodies. They leave the health
 * and the offset untouched, whatever order they come in.
 */
#include "game/enemies/HealthbarBehaviour.h"

#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(HealthbarBehaviour)

void HealthbarBehaviour::Init(SceneObject&, IHealth&, bool, Vector3, int, bool) {}
void HealthbarBehaviour::OnHealthChanged() {}
void HealthbarBehaviour::RedrawHealth() {}
void HealthbarBehaviour::FollowUpdate() {}
void HealthbarBehaviour::EnableBar() {}
void HealthbarBehaviour::DisableBar() {}
void HealthbarBehaviour::Unload() {}
void HealthbarBehaviour::OnFrame() {}

}

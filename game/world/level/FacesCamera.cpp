/*
 * Copies the main camera's rotation, not the direction to it, so signs stay parallel to the
 * screen.
 */
#include "game/world/level/FacesCamera.h"

#include "engine/render/Camera.h"
#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(FacesCamera)

void FacesCamera::OnAfterFrame() {
    if (const Camera* camera = Camera::Main()) Object().SetRotation(camera->Object().Rotation());
}

}

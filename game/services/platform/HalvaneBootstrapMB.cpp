/*
 * Starts the platform when the component is created, and keeps its object through scene changes.
 */
#include "game/services/platform/HalvaneBootstrapMB.h"

#include "engine/scene/ComponentType.h"
#include "engine/scene/Resources.h"
#include "engine/scene/SceneObject.h"
#include "game/services/platform/HalvaneBootstrap.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(HalvaneBootstrapMB)

void HalvaneBootstrapMB::OnCreated() {
    Object().SurviveSceneLoads();
    // Settings set in the scene win over those loaded by name.
    if (!config && !resourcesConfigName.empty()) config = Resources::Load<HalvaneSdkConfig>(resourcesConfigName);
    HalvaneBootstrap::Initialize(config.Get());
}

}

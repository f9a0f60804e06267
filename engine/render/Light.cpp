/*
 * Lists the lights that are on in the order they were switched on, so On finds the earliest whose
 * mask shares a layer with the one asked for.
 */
#include "engine/render/Light.h"

#include "engine/scene/ComponentType.h"

namespace Engine {

ENGINE_COMPONENT(Light)

namespace {

std::vector<Light*>& Lights() {
    static std::vector<Light*> lights;
    return lights;
}

}

void Light::OnEnabled() { Lights().push_back(this); }
void Light::OnDisabled() { std::erase(Lights(), this); }

Light* Light::On(std::uint32_t layers) {
    for (Light* light : Lights())
        if (light->layerMask & layers) return light;
    return nullptr;
}

}

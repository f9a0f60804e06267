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

Light* Light::On(int layer) {
    for (Light* light : Lights())
        if (light->layerMask >> layer & 1) return light;
    return nullptr;
}

}

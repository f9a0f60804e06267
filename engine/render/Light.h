#pragma once

#include "engine/core/Color.h"
#include "engine/scene/Component.h"

namespace Engine {

// A second light beside the sun, for previews: it shines along its object's forward direction, throws no shadow, and
// only reaches objects on its layers.
class Light final : public Component {
public:
    float Intensity() const { return intensity; }
    void SetIntensity(float newIntensity) { intensity = newIntensity; }
    const Color& LightColor() const { return color; }
    void SetLayerMask(std::uint32_t mask) { layerMask = mask; }

    void OnEnabled() override;
    void OnDisabled() override;

    // The first that is on and shines on one of those layers; empty when there is none.
    static Light* On(std::uint32_t layers);

private:
    Color color;
    float intensity = 1;
    std::uint32_t layerMask = 0xFFFFFFFF;
    BOOST_DESCRIBE_CLASS(Light, (Component), (), (), (color, intensity))
};

}

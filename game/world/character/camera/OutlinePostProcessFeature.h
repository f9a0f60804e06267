#pragma once

#include <memory>

#include "engine/render/Material.h"
#include "engine/scene/Component.h"

namespace Tolvane {

// Draws lines around everything solid in the 3D picture while it is on. Sits on the main camera.
class OutlinePostProcessFeature : public Engine::Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    std::string shader = "Hidden/FPS/OutlinePostDepth";
    Engine::Color outlineColor{0.08f, 0.08f, 0.12f, 0.9f};
    float outlineWidthPixels = 1.5f;
    float depthThreshold = 0.04f;
    bool useHalfResolution = true;

    std::unique_ptr<Engine::Material> material;
    BOOST_DESCRIBE_CLASS(OutlinePostProcessFeature, (Engine::Component), (), (),
                         (shader, outlineColor, outlineWidthPixels, depthThreshold, useHalfResolution))
};

}

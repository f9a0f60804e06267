#pragma once

#include <memory>

#include "engine/render/Material.h"
#include "engine/scene/Component.h"

namespace Tolvane {

using namespace Engine;

// Draws lines around everything solid in the 3D picture while it is on. Sits on the main camera.
class OutlinePostProcessFeature : public Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    std::string shader = "Hidden/FPS/OutlinePostDepth";
    Color outlineColor{0.08f, 0.08f, 0.12f, 0.9f};
    float outlineWidthPixels = 1.5f;
    float depthThreshold = 0.04f;
    bool useHalfResolution = true;

    std::unique_ptr<Material> material;
    BOOST_DESCRIBE_CLASS(OutlinePostProcessFeature, (Component), (), (),
                         (shader, outlineColor, outlineWidthPixels, depthThreshold, useHalfResolution))
};

}

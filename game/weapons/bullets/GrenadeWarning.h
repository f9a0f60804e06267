#pragma once

#include <map>
#include <memory>
#include <vector>

#include "engine/render/MeshRenderer.h"
#include "engine/scene/Component.h"

namespace Tolvane {

// Shows that a grenade is about to go off: a sphere that grows to the reach of its blast, and the grenade flashing.
// Everything is as before once the grenade is switched off.
class GrenadeWarning : public Engine::Component {
public:
    void Begin(float newRadius);       // nothing is seen yet
    void ShowProgress(float progress);  // 1: now
    void StartFlashing();
    void StopFlashing();

    void OnDisabled() override;

private:
    Engine::Routine Flash();
    std::vector<Engine::Renderer*> FlashingRenderers() const;
    void SetBright(bool isBright);

    Engine::Ref<Engine::Renderer> sphereRenderer;
    Engine::Color startColor{1, 0.8f, 0, 0.3f}, endColor{1, 0.15f, 0, 0.5f};
    float flashInterval = 0.12f;
    Engine::Color flashColor = Engine::Color::White;
    std::vector<Engine::Ref<Engine::Renderer>> flashRenderers;  // all of the grenade when none is named

    float radius = 0;
    Engine::RoutineHandle flash;
    std::unique_ptr<Engine::Material> flashMaterial;
    std::vector<std::pair<Engine::Ref<Engine::Renderer>, std::vector<Engine::Ref<Engine::Material>>>> ownMaterials;
    BOOST_DESCRIBE_CLASS(GrenadeWarning, (Engine::Component), (), (),
                         (sphereRenderer, startColor, endColor, flashInterval, flashColor, flashRenderers))
};

}

#pragma once

#include <memory>

#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/scene/Component.h"

namespace Engine {
class MeshRenderer;
}

namespace Tolvane {

// The dashed circle on the floor that shows how far the hero's gun reaches. It sends out a wave when the range changes
// and is red while no gun is ready.
class AimRingBehavior : public Engine::Component {
public:
    // Leaves its parent and follows from then on, so it has to be told when the hero is gone.
    void Init(Engine::SceneObject* followed);
    void OnPlayerDestroyed();

    void SetRadius(float newRadius);
    float Radius() const { return radius; }
    void UpdatePosition();
    void Show();
    void Hide();

    void SetRingColor(const Engine::Color& color);
    Engine::Color GetCurrentRingColor() const;
    void PlayReloadColorTransition();
    void StopReloadColorTransition();

private:
    float width = 0.085f;
    int detalisation = 72;                       // steps around the circle
    float stripeLength = 0.5f, gapLength = 0.4f; // metres along the circle
    float rotationSpeed = 6;                     // degrees a second
    Engine::Ref<Engine::Material> waveMaterial;
    float waveWidth = 0.5f, waveExpandDuration = 0.35f, waveFadeDuration = 0.2f;

    float radius = 0;
    BOOST_DESCRIBE_CLASS(AimRingBehavior, (Engine::Component), (), (),
                         (width, detalisation, stripeLength, gapLength, rotationSpeed, waveMaterial, waveWidth,
                          waveExpandDuration, waveFadeDuration))
};

}

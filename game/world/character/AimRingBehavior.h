#pragma once

#include <memory>

#include "engine/render/MeshRenderer.h"
#include "engine/render/ShapeRenderer.h"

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

    // Flat rings in x and z, seen from above. Steps are those of a whole circle.
    void GenerateDashedRingMesh(Engine::Mesh& target, float innerRadius, float ringWidth) const;
    void GenerateClosedRingMesh(Engine::Mesh& target, float innerRadius, float ringWidth) const;

private:
    void EnsureWaveObjects();
    void SetWaveAlpha(float alpha);
    Engine::Routine Wave();
    void BeginColorTransition(Engine::Color from, Engine::Color to);
    Engine::Routine ColorTransition(Engine::Color from, Engine::Color to);

    float width = 0.085f;
    int detalisation = 72;                        // steps around the circle
    float stripeLength = 0.5f, gapLength = 0.4f;  // metres along the circle
    float rotationSpeed = 6;                      // degrees a second
    Engine::Ref<Engine::ShapeRenderer> tint;      // a haze inside the circle
    Engine::Ref<Engine::Material> waveMaterial;
    float waveWidth = 0.5f, waveExpandDuration = 0.35f, waveFadeDuration = 0.2f;

    Engine::Ref<Engine::SceneObject> followTransform;
    Engine::Ref<Engine::MeshRenderer> ring, wave;
    std::unique_ptr<Engine::Mesh> mesh, waveMesh;
    std::unique_ptr<Engine::Material> ownWaveMaterial;
    float radius = 0;
    Engine::RoutineHandle waveRoutine, colorRoutine;
    BOOST_DESCRIBE_CLASS(AimRingBehavior, (Engine::Component), (), (),
                         (width, detalisation, stripeLength, gapLength, rotationSpeed, tint, waveMaterial, waveWidth,
                          waveExpandDuration, waveFadeDuration))
};

}

#pragma once

#include <memory>

#include "engine/render/MeshRenderer.h"
#include "engine/render/ShapeRenderer.h"

namespace Tolvane {

using namespace Engine;

// The dashed circle on the floor that shows how far the hero's gun reaches. It sends out a wave when the range changes
// and is red while no gun is ready.
class AimRingBehavior : public Component {
public:
    // Leaves its parent and follows from then on, so it has to be told when the hero is gone.
    void Init(SceneObject* followed);
    void OnPlayerDestroyed();

    void SetRadius(float newRadius);
    float Radius() const { return radius; }
    void UpdatePosition();
    void Show();
    void Hide();

    void SetRingColor(const Color& color);
    Color GetCurrentRingColor() const;
    void PlayReloadColorTransition();
    void StopReloadColorTransition();

    // Flat rings in x and z, seen from above. Steps are those of a whole circle.
    void GenerateDashedRingMesh(Mesh& target, float innerRadius, float ringWidth) const;
    void GenerateClosedRingMesh(Mesh& target, float innerRadius, float ringWidth) const;

private:
    void EnsureWaveObjects();
    void SetWaveAlpha(float alpha);
    Routine Wave();
    void BeginColorTransition(Color from, Color to);
    Routine ColorTransition(Color from, Color to);

    float width = 0.085f;
    int detalisation = 72;                        // steps around the circle
    float stripeLength = 0.5f, gapLength = 0.4f;  // metres along the circle
    float rotationSpeed = 6;                      // degrees a second
    Ref<ShapeRenderer> tint;                      // a haze inside the circle
    Ref<Material> waveMaterial;
    float waveWidth = 0.5f, waveExpandDuration = 0.35f, waveFadeDuration = 0.2f;

    Ref<SceneObject> followTransform;
    Ref<MeshRenderer> ring, wave;
    std::unique_ptr<Mesh> mesh, waveMesh;
    std::unique_ptr<Material> ownWaveMaterial;
    float radius = 0;
    RoutineHandle waveRoutine, colorRoutine;
    BOOST_DESCRIBE_CLASS(AimRingBehavior, (Component), (), (),
                         (width, detalisation, stripeLength, gapLength, rotationSpeed, tint, waveMaterial, waveWidth,
                          waveExpandDuration, waveFadeDuration))
};

}

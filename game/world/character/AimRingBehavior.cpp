/*
 * Builds a flat dashed ring, keeps it under a followed object and plays two kinds of routine on
 * it: a wave that grows out to the ring, and a colour blend. Init creates an empty mesh, and
 * SetRadius fills it and starts the wave. Each kind of routine has its own handle, which is
 * stopped before a new one starts, so two waves or two blends never run against each other.
 * UpdatePosition has to be called regularly, as the ring has no parent to carry it.
 */
#include "game/world/character/AimRingBehavior.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/core/Log.h"
#include "engine/core/Motion.h"
#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(AimRingBehavior)

namespace {

constexpr Color DefaultRingColor{1, 1, 1, 0.92f};
constexpr Color ReloadColor{1, 0, 0, 1};
constexpr float ColorTransitionDuration = 0.5f;
// Lifts the ring a little, so that it doesn't lie in the same plane as the floor and flicker.
constexpr Vector3 AboveFloor{0, 0.035f, 0};

Vector3 PointOn(float radius, float degrees) {
    float angle = degrees * std::numbers::pi_v<float> / 180;
    return {radius * std::cos(angle), 0, radius * std::sin(angle)};
}

}

void AimRingBehavior::Init(SceneObject* followed) {
    followTransform = followed;
    ring = GetComponent<MeshRenderer>();
    Object().SetParent(nullptr);
    mesh = std::make_unique<Mesh>();
    // The renderer gets a plain pointer, while the mesh stays owned here. It has no shape until
    // SetRadius is called.
    if (ring) ring->SetMesh(mesh.get());
    SetRingColor(DefaultRingColor);
}

void AimRingBehavior::OnPlayerDestroyed() { Destroy(&Object()); }

void AimRingBehavior::Show() {
    if (ring) ring->SetEnabled(true);
    if (tint) tint->SetEnabled(true);
}

void AimRingBehavior::Hide() {
    if (ring) ring->SetEnabled(false);
    if (tint) tint->SetEnabled(false);
}

void AimRingBehavior::UpdatePosition() {
    if (!followTransform) return;
    Object().SetPosition(followTransform->Position() + AboveFloor);
    Object().SetRotation(Object().Rotation() * Quaternion::Euler(0, rotationSpeed * Time::Delta(), 0));
}

void AimRingBehavior::SetRadius(float newRadius) {
    // Zero is refused and leaves the old ring as it was. Anything else below 1 is raised to 1, so
    // 0.4 gives a ring of radius 1 and the mesh code never divides by zero.
    if (newRadius == 0) return Log::Error("Aiming radius can't be 0!");
    radius = std::max(newRadius, 1.0f);
    if (mesh) GenerateDashedRingMesh(*mesh, radius, width);
    if (tint) tint->SetRadius(radius);
    waveRoutine.Stop();
    if (Object().IsActive()) waveRoutine = StartRoutine(Wave());
}

// ---- shapes ----

void AimRingBehavior::GenerateDashedRingMesh(Mesh& target, float innerRadius, float ringWidth) const {
    const float step = 360.0f / static_cast<float>(detalisation);
    auto stepsOf = [&](float length) {
        // Turns a length along the circle into whole steps, rounded down but at least one. With 72
        // steps of 5 degrees and radius 2, a stripe of 0.5 covers 14.3 degrees and gets 2 steps; a
        // gap of 0.4 covers 11.5 degrees and gets 2 as well.
        float degrees = length * 180 / (std::numbers::pi_v<float> * innerRadius);
        return std::max(static_cast<int>(degrees / step), 1);
    };
    const int dash = stepsOf(stripeLength), gap = stepsOf(gapLength);
    const float outerRadius = innerRadius + ringWidth;

    std::vector<Vector3> vertices;
    std::vector<std::uint32_t> triangles;
    for (int i = 0; i < detalisation; ++i) {
        // Dashes and gaps repeat from step 0. With 2 and 2, steps 0 and 1 are drawn, 2 and 3 are
        // left out, and so on.
        if (i % (dash + gap) >= dash) continue;
        float from = static_cast<float>(i) * step, to = from + step;
        auto first = static_cast<std::uint32_t>(vertices.size());
        vertices.insert(vertices.end(), {PointOn(innerRadius, from), PointOn(outerRadius, from),
                                         PointOn(innerRadius, to), PointOn(outerRadius, to)});
        // Corners 0 and 1 are the inner and outer point at the start of the step, 2 and 3 those at
        // its end. Both triangles must keep the same winding, or one of them would face down.
        for (std::uint32_t corner : {2, 1, 0, 2, 3, 1}) triangles.push_back(first + corner);
    }
    target.Clear();
    target.SetVertices(std::move(vertices));
    target.SetTriangles(std::move(triangles));
}

void AimRingBehavior::GenerateClosedRingMesh(Mesh& target, float innerRadius, float ringWidth) const {
    const int steps = std::max(detalisation, 3);
    const float outerRadius = innerRadius + std::max(ringWidth, 0.02f);
    std::vector<Vector3> vertices;
    std::vector<Vector2> coordinates;
    std::vector<std::uint32_t> triangles;
    // Runs one step past the last, because the closing points lie on the first ones but need
    // texture coordinate 1 instead of 0. 72 steps give 73 pairs of points.
    for (int i = 0; i <= steps; ++i) {
        float part = static_cast<float>(i) / static_cast<float>(steps);
        vertices.insert(vertices.end(), {PointOn(innerRadius, part * 360), PointOn(outerRadius, part * 360)});
        coordinates.insert(coordinates.end(), {{part, 0}, {part, 1}});
        // The closing pair has no next pair to be joined to.
        if (i == steps) break;
        for (int corner : {0, 2, 1, 1, 2, 3}) triangles.push_back(static_cast<std::uint32_t>(2 * i + corner));
    }
    target.Clear();
    target.SetVertices(std::move(vertices));
    target.SetTriangles(std::move(triangles));
    target.SetTextureCoordinates(std::move(coordinates));
}

// ---- the wave ----

void AimRingBehavior::EnsureWaveObjects() {
    if (wave) return;
    wave = &SceneObject::Create("AimRing_Wave", &Object()).AddComponent<MeshRenderer>();
    wave->SetEnabled(false);
    waveMesh = std::make_unique<Mesh>();
    wave->SetMesh(waveMesh.get());
    // Works on a copy, so that fading the wave doesn't change the material it was given.
    if (waveMaterial) ownWaveMaterial = waveMaterial->Copy();
    else ownWaveMaterial = Material::Create("Tolv/AimRing Radial Fade");
    if (!ownWaveMaterial) ownWaveMaterial = Material::Create("Sprites/Default");
    wave->SetMaterials({ownWaveMaterial.get()});
}

void AimRingBehavior::SetWaveAlpha(float alpha) {
    if (ownWaveMaterial) ownWaveMaterial->SetColor("_Color", ownWaveMaterial->ColorOf("_Color").WithAlpha(alpha));
}

Routine AimRingBehavior::Wave() {
    EnsureWaveObjects();
    // The wave's outer edge ends up exactly on the radius: with radius 5 and a wave width of 0.5
    // it reaches from 4.5 to 5. The lower limit keeps the hole open if the wave is set wider than
    // the radius.
    float inner = std::max(radius - waveWidth, 0.1f);
    GenerateClosedRingMesh(*waveMesh, inner, radius - inner);
    wave->SetEnabled(true);
    // Alpha and scale are set anew each time, since a wave that was stopped halfway leaves them
    // where they were.
    SetWaveAlpha(1);
    wave->Object().SetLocalScale(0);
    // Fast at first and slower towards the end: after half the time the wave has three quarters of
    // its size.
    co_await Motion::Play(waveExpandDuration,
                          [this](float part) { wave->Object().SetLocalScale(1 - (1 - part) * (1 - part)); });
    co_await Motion::Play(waveFadeDuration, [this](float part) { SetWaveAlpha(1 - part); });
    wave->SetEnabled(false);
}

// ---- colours ----

void AimRingBehavior::SetRingColor(const Color& color) {
    Material* material = ring ? ring->OwnMaterial() : nullptr;
    if (!material) return Log::Warning("[AimRing] SetRingColor: ringMaterialInstance is null!");
    // One of the two names is enough, as shaders differ in what they call their main colour.
    if (!material->HasProperty("_BaseColor") && !material->HasProperty("_Color"))
        return Log::Warning("[AimRing] SetRingColor: material has neither _BaseColor nor _Color property!");
    material->SetColor("_BaseColor", color);
    material->SetColor("_Color", color);
}

Color AimRingBehavior::GetCurrentRingColor() const {
    Material* material = ring ? ring->OwnMaterial() : nullptr;
    if (!material) return DefaultRingColor;
    return material->ColorOf(material->HasProperty("_BaseColor") ? "_BaseColor" : "_Color");
}

void AimRingBehavior::PlayReloadColorTransition() { BeginColorTransition(DefaultRingColor, ReloadColor); }
// Starts from the colour shown now, so a blend to red that is cut short turns back without a jump.
void AimRingBehavior::StopReloadColorTransition() { BeginColorTransition(GetCurrentRingColor(), DefaultRingColor); }

void AimRingBehavior::BeginColorTransition(Color from, Color to) {
    colorRoutine.Stop();
    if (Object().IsActive()) colorRoutine = StartRoutine(ColorTransition(from, to));
}

Routine AimRingBehavior::ColorTransition(Color from, Color to) {
    auto blend = [this, from, to](float part) {
        // Alpha stays at that of the default colour, so only the hue changes on the way to red.
        SetRingColor(Lerp(from, to, Motion::Smooth(part)).WithAlpha(DefaultRingColor.a));
    };
    co_await Motion::Play(ColorTransitionDuration, blend);
}

}

#include "engine/render/ParticleSystem.h"

#include <algorithm>

#include "engine/scene/ComponentType.h"
#include "engine/ui/Canvas.h"

namespace Engine {

ENGINE_COMPONENT(ParticleSystem)

namespace {

// Looks only: the game's own draws must not depend on how many sparks fly.
float Chance() {
    static std::uint32_t state = 2463534242u;
    state ^= state << 13;
    state ^= state >> 17;
    state ^= state << 5;
    return static_cast<float>(state >> 8) / static_cast<float>(1 << 24);
}

float Between(Vector2 range) { return range.x + (range.y - range.x) * Chance(); }

Vector3 OnBall() {
    float height = Between({-1, 1}), turn = Chance() * 2 * Pi, across = std::sqrt(1 - height * height);
    return {across * std::cos(turn), height, across * std::sin(turn)};
}

}

template <class Operation>
void ParticleSystem::ForEachBelow(const Operation& operation) {
    for (ParticleSystem* system : Object().GetComponentsInChildren<ParticleSystem>(Include::Inactive))
        operation(*system);
}

void ParticleSystem::Play() {
    ForEachBelow([](ParticleSystem& system) {
        system.isEmitting = true;
        system.time = 0;
        system.owed = 0;
    });
}

void ParticleSystem::StopEmitting() {
    ForEachBelow([](ParticleSystem& system) { system.isEmitting = false; });
}

void ParticleSystem::StopAndClear() {
    ForEachBelow([](ParticleSystem& system) {
        system.isEmitting = false;
        system.particles.clear();
    });
}

void ParticleSystem::OnEnabled() {
    Renderer::OnEnabled();
    if (!playsAtStart || isEmitting) return;
    isEmitting = true;
    time = owed = 0;
}

void ParticleSystem::OnDisabled() {
    Renderer::OnDisabled();
    isEmitting = false;
    particles.clear();
}

void ParticleSystem::UpdateAll(float seconds) {
    std::vector<Ref<ParticleSystem>> systems;
    for (Renderer* renderer : All())
        if (auto* system = dynamic_cast<ParticleSystem*>(renderer)) systems.push_back(system);
    for (const auto& system : systems)
        if (system) system->Update(seconds);
    for (const auto& system : systems)
        if (system && system->endAction == EndAction::SwitchOff && system->HasEnded())
            system->Object().SetActive(false);
}

bool ParticleSystem::HasEnded() {
    bool hasEnded = true;
    ForEachBelow(
        [&](ParticleSystem& system) { hasEnded = hasEnded && !(system.IsActiveAndEnabled() && system.IsPlaying()); });
    return hasEnded;
}

void ParticleSystem::Update(float seconds) {
    for (Particle& particle : particles) {
        particle.age += seconds;
        particle.velocity.y -= gravity * seconds;
        particle.velocity *= 1 - std::min(drag * seconds, 1.0f);
        particle.position += particle.velocity * seconds;
        particle.angle += particle.spin * seconds;
    }
    std::erase_if(particles, [](const Particle& particle) { return particle.age >= particle.lifetime; });
    if (!isEmitting || seconds <= 0) return;

    bool isBeginning = time <= delay;
    time += seconds;
    if (time <= delay) return;
    if (isBeginning) Emit(burst);
    owed += rate * std::min(seconds, time - delay);
    Emit(static_cast<int>(owed));
    owed -= std::floor(owed);
    if (time < delay + duration) return;
    isEmitting = isLoop;
    time = delay;
}

void ParticleSystem::Emit(int count) {
    const Matrix4& toWorld = Object().ToWorld();
    Quaternion rotation = movesWithObject ? Quaternion::Identity : Object().Rotation();
    float scale = movesWithObject ? 1 : Object().AccumulatedScale().x;
    for (; count > 0; --count) {
        Vector3 direction = OnBall();
        if (source == Source::Dome) direction.y = std::fabs(direction.y);
        Vector3 start = direction * radius * std::cbrt(Chance());
        if (source == Source::Circle) {
            direction = direction.WithY(0).Normalized();
            start = direction * radius * std::sqrt(Chance());
        } else if (source == Source::Cone) {
            float lean = std::sqrt(Chance()) * std::tan(angle * DegreesToRadians);
            Vector3 side = Vector3{direction.x, direction.y, 0}.Normalized();
            start = side * radius * std::sqrt(Chance());
            direction = (Vector3::Forward + side * lean).Normalized();
        } else if (source == Source::Point) start = {};
        Particle particle;
        particle.position = movesWithObject ? start : toWorld.TransformPoint(start);
        particle.velocity = rotation * direction * (Between(speed) * scale);
        particle.age = 0;
        particle.lifetime = std::max(Between(lifetime), 0.001f);
        particle.size = Between(size) * scale;
        particle.angle = Between(turn);
        particle.spin = Between(spin);
        particle.color = color;
        if (look == Look::Confetti && !colors.empty())
            particle.color =
                color * colors[static_cast<std::size_t>(Chance() * (static_cast<float>(colors.size()) - 0.01f))];
        particles.push_back(particle);
    }
}

bool ParticleSystem::IsOnScreen() const {
    const Canvas* canvas = Canvas::Of(Object());
    return canvas && canvas->CurrentMode() != Canvas::Mode::World;
}

Bounds ParticleSystem::WorldBounds() const {
    Bounds bounds{Object().Position(), {}};
    for (const Particle& particle : particles) {
        Vector3 position = movesWithObject ? Object().LocalToWorld(particle.position) : particle.position;
        bounds.Include(Bounds{position, Vector3::One * (particle.size / 2)});
    }
    return bounds;
}

}

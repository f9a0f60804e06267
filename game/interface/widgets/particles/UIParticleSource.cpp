/*
 * Moves the living particles each frame and then adds new ones, so a newcomer gets its first Tick
 * in the next frame and its head start alone places it in this one.
 */
#include "game/interface/widgets/particles/UIParticleSource.h"

#include "engine/core/Time.h"

namespace Tolvane {

using namespace Engine;

void UIParticleSource::OnAfterFrame() {
    if (!settings) return;
    MoveParticles();
    if (particles.empty() && disableWhenReady) Object().SetActive(false);
    if (!isPlaying) {
        // Keeps the clock current while stopped, so that playing again does not release the whole
        // pause at once.
        lastSpawnTime = Time::Now();
        return;
    }
    SpawnEvenly();
    SpawnMore();
}

void UIParticleSource::MoveParticles() {
    std::erase_if(particles, [](const Ref<UIParticle>& particle) {
        if (!particle) return true;
        if (particle->Tick()) return false;
        particle->Object().SetActive(false);
        return true;
    });
}

void UIParticleSource::SpawnEvenly() {
    if (settings->emissionPerSecond < 1) return;
    float spawnRate = 1.0f / static_cast<float>(settings->emissionPerSecond);
    float elapsed = Time::Now() - lastSpawnTime;
    while (elapsed >= spawnRate) {
        // At 50 a second the step is 0.02 s: an elapsed 0.05 gives two particles with head starts
        // of 0.03 and 0.01, and the remaining 0.01 carries over.
        elapsed -= spawnRate;
        Spawn(elapsed);
    }
    lastSpawnTime = Time::Now() - elapsed;
}

void UIParticleSource::Add(UIParticle* particle, float headStart, Vector2 position, Vector2 direction) {
    if (!particle) return;
    particle->Object().SetActive(true);
    particle->Init(*settings, headStart, position, direction);
    particles.push_back(particle);
}

}

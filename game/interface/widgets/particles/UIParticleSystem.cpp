/*
 * Lets pooled particles go from a point, circle or rect, at the even rate of its base and in
 * bursts. Init builds the pool and the list of bursts, and needs settings to do so. After that the
 * base calls Spawn for the even flow and SpawnMore for the bursts; both end in Add, which starts
 * the particle.
 */
#include "game/interface/widgets/particles/UIParticleSystem.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UIParticleSystem)

void UIParticleSystem::Init() {
    if (!settings) return;
    ForgetParticles();
    particlesPool = std::make_unique<Pool>(settings->uiParticleTemplate.Get(), 0, &Object());
    particlesPool->Prewarm(MostParticlesAtOnce());
    burstsData.clear();
    // A burst with no loops is listed but inactive. Its delay counts from this call and does not
    // include the start delay.
    for (const auto& burst : settings->bursts)
        burstsData.push_back({burst, burst.loopsCount != 0, 0, Time::Now() + burst.delay});
    SetLastSpawnTime(Time::Now() + settings->startDelay);
}

// Estimates how many live together, to fill the pool beforehand. A life of 2 s at 12 a second
// gives 28.8 with the margin, rounded up to 29; an endless burst of 5 every 0.5 s adds four
// overlapping loops, 20 more, so 49.
int UIParticleSystem::MostParticlesAtOnce() const {
    float longestLife = settings->lifetime.Max();
    float most = std::ceil(longestLife * static_cast<float>(std::max(settings->emissionPerSecond, 0)) * 1.2f);
    for (const auto& burst : settings->bursts) {
        float bursts = burst.interval > 0 ? std::ceil(longestLife / burst.interval) : 1;
        if (burst.loopsCount >= 0) bursts = std::min(bursts, static_cast<float>(burst.loopsCount));
        most += static_cast<float>(burst.count) * bursts;
    }
    return std::max(Numbers::ToInteger(most), 1);
}

void UIParticleSystem::OnEnabled() {
    if (!settings) return;
    // In the future when there is a start delay: the elapsed time is then negative and the even
    // flow waits.
    SetLastSpawnTime(Time::Now() + settings->startDelay);
    if (!settings->playOnAwake) return;
    SetPlaying(true);
    SetDisableWhenReady(false);
}

void UIParticleSystem::Spawn(float headStart) {
    Add(particlesPool->GetPooledComponent<UIParticle>(), headStart, StartPosition(), {0, 1});
}

Vector2 UIParticleSystem::StartPosition() const {
    switch (settings->shape) {
        case UIParticleSettings::Shape::Circle: return Random::InsideUnitCircle() * settings->circleRadius;
        case UIParticleSettings::Shape::Rect: {
            float x = Random::Range(-0.5f, 0.5f);
            // Centred on the emitter: a rect 200 wide gives x from -100 to 100.
            return settings->rectSize * Vector2{x, Random::Range(-0.5f, 0.5f)};
        }
        default: return {};
    }
}

void UIParticleSystem::SpawnMore() {
    // Each burst releases at most one loop a frame, however late it is.
    for (BurstData& burst : burstsData)
        if (burst.isActive && burst.timeToSpawn <= Time::Now()) SpawnDue(burst);
}

void UIParticleSystem::SpawnDue(BurstData& burst) {
    const auto& [count, loopsCount, interval, delay] = burst.burstSettings;
    // One that was due while nothing played comes now, not long ago.
    float headStart = std::min(Time::Now() - burst.timeToSpawn, Time::Delta());
    for (int i = 0; i < count; ++i) Spawn(headStart);
    burst.counter += 1;
    burst.isActive = loopsCount < 0 || burst.counter < loopsCount;
    // Counts from the due time, so small delays do not add up: due at 10 and released at 10.02, a
    // burst with an interval of 1 comes next at 11. After a longer wait no more than one frame is
    // counted back.
    burst.timeToSpawn = Time::Now() - headStart + interval;
}

}

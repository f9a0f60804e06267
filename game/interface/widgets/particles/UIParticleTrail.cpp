/*
 * Drops pooled particles where the target rect is now, along the direction last set; Init and
 * OnEnabled restart the spawn clock, so idle time leaves no backlog.
 */
#include "game/interface/widgets/particles/UIParticleTrail.h"

#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UIParticleTrail)

void UIParticleTrail::Init() {
    SetDisableWhenReady(false);
    SetLastSpawnTime(Time::Now());
}

void UIParticleTrail::OnEnabled() { SetLastSpawnTime(Time::Now()); }

void UIParticleTrail::Spawn(float headStart) {
    if (!particlePool || !targetRect) return;
    Add(particlePool->GetPooledComponent<UIParticle>(), headStart, targetRect->AnchoredPosition(), normalizedVelocity);
}

}

/*
 * Finds the template of a named effect, takes a copy from the pool that all users of that template
 * share, and wraps it so that calls to place it can be chained. The pools used are remembered, and
 * ending everything switches off the copies of just those pools.
 */
#include "game/services/ParticlesController.h"

#include <set>
#include <string>

#include "engine/core/Log.h"
#include "engine/scene/Resources.h"
#include "game/services/Pool.h"
#include "game/services/Tween.h"

namespace Tolvane {

using namespace Engine;

ParticleCase& ParticleCase::SetPosition(Vector3 position) {
    if (effect) effect->SetPosition(position);
    return *this;
}

ParticleCase& ParticleCase::SetRotation(Quaternion rotation) {
    if (effect) effect->SetRotation(rotation);
    return *this;
}

ParticleCase& ParticleCase::SetScale(Vector3 scale) {
    if (effect) effect->SetLocalScale(scale);
    return *this;
}

ParticleCase& ParticleCase::SetDuration(float seconds) {
    // Zero or less sets no timer.
    if (effect && seconds > 0)
        Tween::DelayedCall(seconds, [played = effect] {
            if (played) played->SetActive(false);
        });
    return *this;
}

namespace {

std::set<Pool*> played;

}

ParticleCase ParticlesController::PlayParticle(std::string_view name) {
    std::string path = "Effects/" + std::string(name);
    const SceneObject* stored = Resources::LoadTemplate(path);
    if (!stored) {
        // A missing effect may be asked for again and again, so its path is logged once. The empty
        // case returned ignores its setters.
        static std::set<std::string> reported;
        if (reported.insert(path).second) Log::Warning("[Particles] there is no effect \"{}\"", name);
        return {};
    }
    Pool& pool = PoolManager::PoolOf(*stored);
    // PoolOf keeps its pools in a map that never drops one, so these plain pointers stay valid.
    played.insert(&pool);
    return ParticleCase(pool.GetPooledObject());
}

void ParticlesController::EndEverything() {
    for (Pool* pool : played) pool->ReturnToPoolEverything();
}

}

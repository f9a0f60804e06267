#pragma once

#include <memory>

#include "game/interface/widgets/particles/UIParticleSource.h"
#include "game/services/Pool.h"

namespace Tolvane {

using namespace Engine;

// Leaves particles behind a rect that moves. Several trails may share a pool, whose parent should be that of the rect.
class UIParticleTrail : public UIParticleSource {
public:
    void SetPool(std::shared_ptr<Pool> pool) { particlePool = std::move(pool); }
    // Before it is used again.
    void Init();

    // Where new particles start to.
    Vector2 NormalizedVelocity() const { return normalizedVelocity; }
    void SetNormalizedVelocity(Vector2 direction) { normalizedVelocity = direction; }

    void OnEnabled() override;

protected:
    void Spawn(float headStart) override;

private:
    Ref<RectTransform> targetRect;
    std::shared_ptr<Pool> particlePool;
    Vector2 normalizedVelocity;
    BOOST_DESCRIBE_CLASS(UIParticleTrail, (UIParticleSource), (), (), (targetRect))
};

}

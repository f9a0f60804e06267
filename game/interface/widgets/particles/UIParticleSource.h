#pragma once

#include <vector>

#include "game/interface/widgets/particles/UIParticle.h"

namespace Tolvane {

using namespace Engine;

// Base of what lets interface particles go: it moves them until they are gone and makes new ones at an even rate.
class UIParticleSource : public Component {
public:
    // Without it no new particles come; those that are there live on.
    bool IsPlaying() const { return isPlaying; }
    void SetPlaying(bool plays) { isPlaying = plays; }
    // Switches its object off as soon as the last particle is gone.
    bool DisableWhenReady() const { return disableWhenReady; }
    void SetDisableWhenReady(bool disable) { disableWhenReady = disable; }

    void OnAfterFrame() override;

protected:
    virtual void Spawn(float headStart) = 0;
    // What comes besides the even rate.
    virtual void SpawnMore() {}
    // Lets the next particle come as if the last one had left at that time.
    void SetLastSpawnTime(float time) { lastSpawnTime = time; }
    void Add(UIParticle* particle, float headStart, Vector2 position, Vector2 direction);
    void ForgetParticles() { particles.clear(); }

    Ref<UIParticleSettings> settings;

private:
    void MoveParticles();
    void SpawnEvenly();

    std::vector<Ref<UIParticle>> particles;  // in the order they came
    float lastSpawnTime = 0;
    bool isPlaying = false;
    bool disableWhenReady = false;
    BOOST_DESCRIBE_CLASS(UIParticleSource, (Component), (), (settings), ())
};

}

#pragma once

#include <memory>

#include "game/interface/widgets/particles/UIParticleSource.h"
#include "game/services/Pool.h"

namespace Tolvane {

using namespace Engine;

// Lets particles go from its own place on a page, evenly and in bursts:
//
//     <Object name="Confetti" rect="top 0 0 100 100"><UIParticleSystem settings="Confetti"/></Object>
class UIParticleSystem : public UIParticleSource {
public:
    // Starts anew, bursts included. Runs by itself when the object wakes.
    void Init();

    void OnCreated() override { Init(); }
    void OnEnabled() override;

protected:
    void Spawn(float headStart) override;
    void SpawnMore() override;

private:
    struct BurstData {
        UIParticleSettings::BurstSettings burstSettings;
        bool isActive = false;
        int counter = 0;
        float timeToSpawn = 0;
    };

    int MostParticlesAtOnce() const;
    void SpawnDue(BurstData& burst);
    Vector2 StartPosition() const;

    std::unique_ptr<Pool> particlesPool;
    std::vector<BurstData> burstsData;
    BOOST_DESCRIBE_CLASS(UIParticleSystem, (UIParticleSource), (), (), ())
};

}

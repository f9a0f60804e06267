#pragma once

#include "engine/ui/Image.h"
#include "game/interface/widgets/UIParticleSettings.h"

namespace Tolvane {

// One picture of an interface effect. It comes from a pool and goes back when it is switched off.
class UIParticle : public Engine::Component {
public:
    // The head start is the time since it should have appeared, so that slow frames leave no gaps.
    void Init(UIParticleSettings& settings, float headStart, Engine::Vector2 position, Engine::Vector2 direction);
    // Moves it on by a frame. False when its life is over.
    bool Tick();

    float Dumping() const { return dumping; }

private:
    Engine::Vector2 StartVelocity(Engine::Vector2 position, Engine::Vector2 direction) const;

    Engine::Ref<UIParticleSettings> settings;
    Engine::Ref<Engine::Image> image;
    float spawnTime = 0, lifetime = 0;
    Engine::Color startColor;
    float startSize = 0;
    Engine::Vector2 velocity;
    float dumping = 0;
    float angularVelocity = 0;
    BOOST_DESCRIBE_CLASS(UIParticle, (Engine::Component), (), (), ())
};

}

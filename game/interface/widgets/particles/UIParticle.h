#pragma once

#include "engine/ui/Image.h"
#include "game/interface/widgets/particles/UIParticleSettings.h"

namespace Tolvane {

using namespace Engine;

// One picture of an interface effect. It comes from a pool and goes back when it is switched off.
class UIParticle : public Component {
public:
    // The head start is the time since it should have appeared, so that slow frames leave no gaps.
    void Init(UIParticleSettings& settings, float headStart, Vector2 position, Vector2 direction);
    // Moves it on by a frame. False when its life is over.
    bool Tick();

    float Dumping() const { return dumping; }

private:
    Vector2 StartVelocity(Vector2 position, Vector2 direction) const;

    Ref<UIParticleSettings> settings;
    Ref<Image> image;
    float spawnTime = 0, lifetime = 0;
    Color startColor;
    float startSize = 0;
    Vector2 velocity;
    float dumping = 0;
    float angularVelocity = 0;
    BOOST_DESCRIBE_CLASS(UIParticle, (Component), (), (), ())
};

}

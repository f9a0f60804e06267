#pragma once

#include <string_view>

#include "engine/scene/SceneObject.h"

namespace Tolvane {

using namespace Engine;

// An effect that is being shown. Place, turn and size count until the end of the frame, when its first particles are
// born.
class ParticleCase {
public:
    ParticleCase() = default;
    explicit ParticleCase(SceneObject* effect) : effect(effect) {}
    explicit operator bool() const { return bool(effect); }

    ParticleCase& SetPosition(Vector3 position);
    ParticleCase& SetRotation(Quaternion rotation);
    ParticleCase& SetScale(Vector3 scale);
    // Ends it early. Without this it ends by itself.
    ParticleCase& SetDuration(float seconds);

private:
    Ref<SceneObject> effect;
};

// Shows effects by name: content/templates/Effects/<name>.xml. Each one starts when it is switched on and switches
// itself off at its end; the copies are used again.
class ParticlesController {
public:
    static ParticleCase PlayParticle(std::string_view name);
    // At once, and whatever they would still have shown, for a place that is left.
    static void EndEverything();
};

}

#pragma once

#include <memory>
#include <vector>

#include "game/services/Pool.h"

namespace Tolvane {

// Wakes a spark now here, now there, at places around something precious. A spark is over in the moment it wakes, so
// what the player notices is what its template does then.
class SparksUIAnimation : public Engine::Component {
public:
    void StartAnimation();
    void StopAnimation() { animation.Stop(); }

    void OnFirstFrame() override;

private:
    Engine::Routine Sparkle();
    Engine::SceneObject* FreePosition() const;
    void Spark(Engine::SceneObject& position);

    Engine::Ref<Engine::SceneObject> sparkTemplate;
    std::vector<Engine::Ref<Engine::SceneObject>> sparkPositions;  // free while they are off

    std::unique_ptr<Pool> sparkPool;
    Engine::RoutineHandle animation;
    BOOST_DESCRIBE_CLASS(SparksUIAnimation, (Engine::Component), (), (), (sparkTemplate, sparkPositions))
};

}

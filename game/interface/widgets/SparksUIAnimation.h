#pragma once

#include <memory>
#include <vector>

#include "game/services/Pool.h"

namespace Tolvane {

using namespace Engine;

// Wakes a spark now here, now there, at places around something precious. A spark is over in the moment it wakes, so
// what the player notices is what its template does then.
class SparksUIAnimation : public Component {
public:
    void StartAnimation();
    void StopAnimation() { animation.Stop(); }

    void OnFirstFrame() override;

private:
    Routine Sparkle();
    SceneObject* FreePosition() const;
    void Spark(SceneObject& position);

    Ref<SceneObject> sparkTemplate;
    std::vector<Ref<SceneObject>> sparkPositions;  // free while they are off

    std::unique_ptr<Pool> sparkPool;
    RoutineHandle animation;
    BOOST_DESCRIBE_CLASS(SparksUIAnimation, (Component), (), (), (sparkTemplate, sparkPositions))
};

}

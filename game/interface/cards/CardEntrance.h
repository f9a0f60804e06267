#pragma once

#include <functional>

#include "engine/core/Routine.h"
#include "engine/scene/SceneObject.h"

namespace Tolvane {

using namespace Engine;

// The cards of a list spring up one after the other and shoot a little beyond their size.
class CardEntrance {
public:
    static Routine Play(const SceneObject& list, float secondsBetween, float secondsEach, float size = 1,
                        std::function<void()> onCardBegins = {});
};

}

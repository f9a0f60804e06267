#pragma once

#include "engine/ui/RectTransform.h"

namespace Tolvane {

// Lets a rect move between its place and another one, there and back without end.
class TabAnimation {
public:
    static Engine::Routine Play(Engine::RectTransform& tweenObject, Engine::Vector2 resultValue, float duration);
};

}

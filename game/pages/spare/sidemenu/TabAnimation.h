#pragma once

#include "engine/ui/RectTransform.h"

namespace Tolvane {

using namespace Engine;

// Lets a rect move between its place and another one, there and back without end.
class TabAnimation {
public:
    static Routine Play(RectTransform& tweenObject, Vector2 resultValue, float duration);
};

}

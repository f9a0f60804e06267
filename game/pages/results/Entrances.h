#pragma once

#include <vector>

#include "engine/core/Routine.h"
#include "engine/ui/CanvasGroup.h"

namespace Tolvane {

using namespace Engine;

// How parts of the pages after a run arrive.
class Entrances {
public:
    // Falls to its place from above the screen, bounces once and settles.
    static Routine DropIn(Ref<RectTransform> part);
    static Routine PopIn(Ref<RectTransform> part);
    static Routine FadeIn(Ref<CanvasGroup> part, float seconds, float delay = 0);
    static Routine FadeInOneByOne(std::vector<Ref<CanvasGroup>> parts);
};

}

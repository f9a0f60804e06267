#pragma once

#include "engine/core/Routine.h"
#include "engine/ui/CanvasGroup.h"

namespace Tolvane {

// How parts of the pages after a run arrive.
class Entrances {
public:
    // Falls to its place from above the screen, bounces once and settles.
    static Engine::Routine DropIn(Engine::Ref<Engine::RectTransform> part);
    static Engine::Routine PopIn(Engine::Ref<Engine::RectTransform> part);
    static Engine::Routine FadeIn(Engine::Ref<Engine::CanvasGroup> part, float seconds, float delay = 0);
};

}

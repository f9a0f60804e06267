#pragma once

#include <vector>

#include "engine/core/Rect.h"
#include "engine/ui/RectTransform.h"

namespace Tolvane {

using namespace Engine;

// Finds ground around a control where something can lie and cover little that can be read or pressed.
class FreeGround {
public:
    // Frames are given in units of the canvas.
    FreeGround(const RectTransform& canvas, const SceneObject& control) : canvas(canvas), control(control) {}

    // The frame that covers least; an earlier one if a later one is hardly better.
    std::size_t Choose(const std::vector<Rect>& frames) const;

private:
    int CountHiddenValues(Rect frame) const;
    int CountCovered(Rect frame) const;
    int WeightAt(Vector2 place) const;

    const RectTransform& canvas;
    const SceneObject& control;
};

}

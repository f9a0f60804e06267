#pragma once

#include "engine/ui/RectTransform.h"

namespace Engine {

// Keeps rects in line with layout groups and size fitters. What has changed is remembered and brought up to date once a
// frame, or inside the calls below.
class Layout {
public:
    // Final positions and sizes of everything at and below the rect, now.
    static void LayOutNow(RectTransform& rect);
    // The same for everything.
    static void UpdateAllNow();

    // For the engine's own components: something that groups and fitters at or above the rect depend on has changed.
    static void MarkChanged(RectTransform& rect);
    static void MarkResized(RectTransform& rect);
    static void MarkChildrenChanged(RectTransform* parent);

    // The length a rect would like to have: what its layout element says, or its group and its graphic need.
    // Axis 0 is the width, 1 the height.
    static float PreferredLength(const RectTransform& rect, int axis);

private:
    static void LayOut(std::vector<RectTransform*>& rects);
    static void TellResized();
};

}

#pragma once

#include "engine/ui/RectTransform.h"

namespace Tolvane {

using namespace Engine;

// Moves what lies at the upper edge of the screen down when a notch covers it: a part of the notch's height, since its
// content starts below the edge anyway. What follows below goes along as far as its anchors don't take it there: short
// screens have no room to spare.
class UISafeAreaTopOffset : public Component {
public:
    void ApplyNow();

    void OnCreated() override;
    void OnFrame() override { ApplyNow(); }

private:
    float Offset() const;

    bool keepsLowerEdge = false;  // gets lower, in place of moving
    Vector2 basePosition, baseSize;
    BOOST_DESCRIBE_CLASS(UISafeAreaTopOffset, (Component), (), (), (keepsLowerEdge))
};

}

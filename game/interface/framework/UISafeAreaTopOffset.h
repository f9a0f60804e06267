#pragma once

#include "engine/ui/RectTransform.h"

namespace Tolvane {

using namespace Engine;

// Moves what lies at the upper edge of the screen down when a notch covers it: a part of the notch's height, since its
// content starts below the edge anyway.
class UISafeAreaTopOffset : public Component {
public:
    void ApplyNow();

    void OnCreated() override;
    void OnFrame() override { ApplyNow(); }

private:
    Vector2 basePosition;
    BOOST_DESCRIBE_CLASS(UISafeAreaTopOffset, (Component), (), (), ())
};

}

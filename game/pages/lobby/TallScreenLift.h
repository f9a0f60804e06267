#pragma once

#include "engine/ui/RectTransform.h"

namespace Tolvane {

using namespace Engine;

// Phones are longer than the design. What hangs on the lower edge and has to be reached by the thumb comes up a little
// there.
class TallScreenLift : public Component {
public:
    void ApplyNow();

    void OnCreated() override;
    void OnFrame() override { ApplyNow(); }

private:
    float share = 1;  // of the whole way
    Vector2 basePosition;
    BOOST_DESCRIBE_CLASS(TallScreenLift, (Component), (), (), (share))
};

}

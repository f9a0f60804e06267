#pragma once

#include "engine/ui/RectTransform.h"

namespace Tolvane {

// Phones are longer than the design. What hangs on the lower edge and has to be reached by the thumb comes up a little
// there.
class TallScreenLift : public Engine::Component {
public:
    void ApplyNow();

    void OnCreated() override;
    void OnFrame() override { ApplyNow(); }

private:
    float share = 1;  // of the whole way
    Engine::Vector2 basePosition;
    BOOST_DESCRIBE_CLASS(TallScreenLift, (Engine::Component), (), (), (share))
};

}

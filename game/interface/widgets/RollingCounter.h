#pragma once

#include "engine/ui/text/Label.h"

namespace Tolvane {

using namespace Engine;

// An amount that rolls to its new value, on a label. The first one is shown at once.
class RollingCounter : public Component {
public:
    void Show(int amount);
    void OnFrame() override;

private:
    void Write(int amount);

    int displayed = 0, target = 0;
    int start = 0;  // where the present roll began
    float startTime = 0;
    bool isRolling = false;
    BOOST_DESCRIBE_CLASS(RollingCounter, (Component), (), (), ())
};

}

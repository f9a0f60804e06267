#pragma once

#include "engine/ui/text/Label.h"

namespace Tolvane {

using namespace Engine;

// Tells before a fight which power it takes: green for whoever has it, red for whoever would lose.
class RecommendedPower {
public:
    static void Show(Label& label, int power);
};

}

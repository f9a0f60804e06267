#pragma once

namespace Engine {

// Drives all animators, clip players and hand constraints.
class Animation {
public:
    static void WritePoses();  // and raises the clips' events
    static void BendHands();
};

}

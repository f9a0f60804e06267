#pragma once

namespace Tolvane {

// Slows the world down for a moment when the hero falls.
class TimeScaleDeathEffect {
public:
    static void Play();
};

}

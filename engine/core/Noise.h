#pragma once

namespace Engine {

// Smooth chance: close points have close values. 0 to 1, and 0.5 wherever both coordinates are whole numbers.
float Noise(float x, float y);

}

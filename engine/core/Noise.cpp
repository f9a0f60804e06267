#include "engine/core/Noise.h"

#define STB_PERLIN_IMPLEMENTATION
#include <stb_perlin.h>

#include "engine/core/Vector.h"

namespace Engine {

float Noise(float x, float y) { return Clamp01(0.5f + 0.5f * stb_perlin_noise3(x, y, 0, 0, 0, 0)); }

}

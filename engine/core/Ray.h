#pragma once

#include "engine/core/Vector.h"

namespace Engine {

struct Ray {
    Vector3 origin;
    Vector3 direction = {0, 0, 1};  // of length 1

    Vector3 At(float distance) const { return origin + direction * distance; }
};

}

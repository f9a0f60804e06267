#pragma once

#include <algorithm>
#include <array>
#include <cstdint>

#include "engine/core/Matrix.h"

namespace Engine {

class Camera;

// What a camera sees at this moment, worked out once for everything that is drawn for it.
struct View {
    explicit View(const Camera& camera);

    bool Sees(const Bounds& bounds) const;
    float DistanceTo(Vector3 point) const { return Dot(point - eye, forward); }  // along the view
    // Metres that one pixel covers at a distance.
    float PixelAt(float distance) const { return std::max(distance, nearPlane) * pixelSlope; }

    Matrix4 toClip;  // upside down for textures, whose first row is the upper one
    bool isUpsideDown;
    Vector3 eye, forward, right, up;
    float nearPlane, farPlane, pixelSlope;
    Vector2 reach;  // half of what is seen at a distance of 1, to the side and up
    std::uint32_t layers;

private:
    struct Plane {
        Vector3 normal;
        float distance;
    };
    std::array<Plane, 5> sides;
};

}

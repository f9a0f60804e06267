#pragma once

#include <array>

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
    std::uint32_t layers;

private:
    struct Plane {
        Vector3 normal;
        float distance;
    };
    std::array<Plane, 5> sides;
};

}

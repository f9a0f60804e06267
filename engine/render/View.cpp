#include "engine/render/View.h"

#include <algorithm>

#include "engine/render/Camera.h"

namespace Engine {

View::View(const Camera& camera)
    : toClip(camera.WorldToClip()),
      isUpsideDown(camera.Target() != nullptr),
      eye(camera.Object().Position()),
      forward(camera.Object().Forward()),
      right(camera.Object().Right()),
      up(camera.Object().Up()),
      nearPlane(camera.NearPlane()),
      farPlane(camera.FarPlane()),
      layers(camera.LayerMask()) {
    const float* m = toClip.m;
    reach = {1 / Vector3{m[0], m[4], m[8]}.Length(), 1 / Vector3{m[1], m[5], m[9]}.Length()};
    pixelSlope = 2 * reach.y / std::max(camera.PixelSize().y, 1.0f);
    // Left, right, lower, upper, near: w plus or minus a row of the matrix is 0 on each of them.
    constexpr int Rows[] = {0, 0, 1, 1, 2};
    for (std::size_t i = 0; i < sides.size(); ++i) {
        float sign = i % 2 == 0 ? 1.0f : -1.0f;
        auto part = [&](int column) { return m[column * 4 + 3] + sign * m[column * 4 + Rows[i]]; };
        sides[i] = {{part(0), part(1), part(2)}, part(3)};
    }
    if (!isUpsideDown) return;
    for (int column = 0; column < 4; ++column) toClip.m[column * 4 + 1] *= -1;
}

bool View::Sees(const Bounds& bounds) const {
    return std::ranges::all_of(sides, [&](const Plane& side) {
        Vector3 n = side.normal;
        float reach =
            std::fabs(n.x) * bounds.extents.x + std::fabs(n.y) * bounds.extents.y + std::fabs(n.z) * bounds.extents.z;
        return Dot(n, bounds.center) + side.distance + reach >= 0;
    });
}

}

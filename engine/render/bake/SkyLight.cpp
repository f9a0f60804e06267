#include "engine/render/bake/SkyLight.h"

#include "engine/render/WorldLight.h"

namespace Engine {

namespace {

constexpr int Rings = 7, RaysInRing = 9;

RayTree TreeOf(const std::vector<RoomPieces::Triangle>& pieces) {
    std::vector<RayTree::Triangle> triangles;
    for (const RoomPieces::Triangle& piece : pieces)
        triangles.push_back({piece.corners[0].position, piece.corners[1].position, piece.corners[2].position});
    return RayTree(triangles);
}

}

SkyLight::SkyLight(const std::vector<RoomPieces::Triangle>& pieces, const WorldLight& world)
    : pieces(pieces),
      tree(TreeOf(pieces)),
      above(world.skyAbove.ToLinear() * world.skyStrength),
      side(world.skySide.ToLinear() * world.skyStrength),
      below(world.skyBelow.ToLinear() * world.skyStrength),
      sun(world.sun),
      toSun(-world.sunDirection.Normalized()) {
    for (const RoomPieces::Triangle& piece : pieces) normals.push_back(piece.Normal());
    for (int ring = 0; ring < Rings; ++ring) {
        float across = std::sqrt((static_cast<float>(ring) + 0.5f) / Rings), height = std::sqrt(1 - across * across);
        for (int i = 0; i < RaysInRing; ++i) {
            float turn =
                2 * Pi * (static_cast<float>(i) + std::fmod(static_cast<float>(ring) * 0.618f, 1.0f)) / RaysInRing;
            spread.push_back({across * std::cos(turn), height, across * std::sin(turn)});
        }
    }
}

Vector3 SkyLight::FromSky(Vector3 direction) const {
    return direction.y > 0 ? side + (above - side) * direction.y : side + (below - side) * -direction.y;
}

SkyLight::Measure SkyLight::At(Vector3 point, Vector3 normal) const {
    Vector3 right = Cross(std::fabs(normal.y) < 0.9f ? Vector3::Up : Vector3::Right, normal).Normalized();
    Vector3 forward = Cross(normal, right);
    Vector3 start = point + normal * 0.012f, sum;
    int inside = 0;
    for (Vector3 ray : spread) {
        Vector3 direction = right * ray.x + normal * ray.y + forward * ray.z;
        RayTree::Hit hit = tree.Nearest(start, direction);
        if (hit.triangle < 0) {
            sum += FromSky(direction);
            continue;
        }
        auto place = static_cast<std::size_t>(hit.triangle);
        Vector3 met = normals[place];
        if (Dot(met, direction) > 0) {
            ++inside;
            continue;
        }
        Vector3 light = FromSky(met);
        float slope = Dot(met, toSun);
        if (slope > 0 && tree.IsFree(start + direction * hit.distance + met * 0.01f, toSun)) light += sun * slope;
        sum += pieces[place].corners[0].color * light;
    }
    auto rays = static_cast<int>(spread.size());
    if (inside * 20 > rays * 7) return {{}, true};
    return {sum / static_cast<float>(std::max(rays - inside, 1)), false};
}

}

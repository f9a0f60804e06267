#include "engine/render/bake/SkyLight.h"

#include <algorithm>

#include "engine/render/WorldLight.h"

namespace Engine {

namespace {

constexpr int Fans = 5;  // 40 rays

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
      toSun(-world.sunDirection.Normalized()),
      sunMap(pieces, toSun),
      lampStrength(world.lamps),
      lampReach(world.lampReach) {
    for (const RoomPieces::Triangle& piece : pieces) normals.push_back(piece.Normal());
    if (lampStrength > 0) FindLamps();
    // Slices of the half sphere, so that the rays of a fan stay close together.
    for (int fan = 0; fan < Fans; ++fan)
        for (std::size_t i = 0; i < RayTree::FanSize; ++i) {
            if (i == 0) spread.emplace_back();
            auto number = static_cast<float>(i);
            float across = std::sqrt((number + 0.5f) / RayTree::FanSize), height = std::sqrt(1 - across * across);
            float inSlice = std::fmod(0.5f + number * 0.618f, 1.0f);
            float turn = 2 * Pi * (static_cast<float>(fan) + inSlice) / Fans;
            spread.back()[i] = {across * std::cos(turn), height, across * std::sin(turn)};
        }
}

void SkyLight::FindLamps() {
    for (auto start = pieces.begin(); start != pieces.end();) {
        auto end = std::find_if(start, pieces.end(), [&](const auto& other) { return other.piece != start->piece; });
        Lamp lamp;
        float corners = 0;
        for (; start != end; ++start)
            for (const RoomPieces::Corner& corner : start->corners) {
                if (!start->isGlowing) continue;
                lamp.place += corner.position;
                lamp.light += corner.color * lampStrength;
                ++corners;
            }
        if (corners > 0) lamps.push_back({lamp.place / corners, lamp.light / corners});
    }
}

// They hang high enough for nothing to stand in their way. Two beside each other don't shine twice as bright: that would
// only wash out the colours.
Vector3 SkyLight::FromLamps(Vector3 point, Vector3 normal) const {
    Vector3 squares;
    for (const Lamp& lamp : lamps) {
        Vector3 way = lamp.place - point;
        float distance = way.Length(), slope = Dot(way, normal);
        if (distance >= lampReach || slope <= 0) continue;
        float left = 1 - distance * distance / (lampReach * lampReach);
        Vector3 light = lamp.light * (left * left * slope / distance);
        squares += light * light;
    }
    return {std::sqrt(squares.x), std::sqrt(squares.y), std::sqrt(squares.z)};
}

Vector3 SkyLight::FromSky(Vector3 direction) const {
    return direction.y > 0 ? side + (above - side) * direction.y : side + (below - side) * -direction.y;
}

// Nothing from the back of a piece.
std::optional<Vector3> SkyLight::LightFrom(Vector3 start, Vector3 direction, RayTree::Hit hit) const {
    if (hit.triangle < 0) return FromSky(direction);
    auto place = static_cast<std::size_t>(hit.triangle);
    Vector3 met = normals[place];
    if (Dot(met, direction) > 0) return std::nullopt;
    Vector3 light = FromSky(met);
    float slope = Dot(met, toSun);
    if (slope > 0 && sunMap.IsReached(start + direction * hit.distance, met)) light += sun * slope;
    return pieces[place].corners[0].color * light;
}

SkyLight::Measure SkyLight::At(Vector3 point, Vector3 normal) const {
    Vector3 right = Cross(std::fabs(normal.y) < 0.9f ? Vector3::Up : Vector3::Right, normal).Normalized();
    Vector3 forward = Cross(normal, right);
    Vector3 start = point + normal * 0.012f, sum;
    int inside = 0;
    for (const RayTree::Fan& fan : spread) {
        RayTree::Fan directions;
        std::ranges::transform(fan, directions.begin(),
                               [&](Vector3 ray) { return right * ray.x + normal * ray.y + forward * ray.z; });
        std::array<RayTree::Hit, RayTree::FanSize> hits = tree.Nearest(start, directions);
        for (std::size_t i = 0; i < hits.size(); ++i)
            if (std::optional<Vector3> light = LightFrom(start, directions[i], hits[i])) sum += *light;
            else ++inside;
    }
    int rays = Fans * static_cast<int>(RayTree::FanSize);
    if (inside * 20 > rays * 7) return {{}, true};
    return {sum / static_cast<float>(std::max(rays - inside, 1)) + FromLamps(point, normal), false};
}

}

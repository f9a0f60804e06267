#include "engine/render/bake/RoomBaker.h"

#include <algorithm>
#include <array>
#include <boost/functional/hash.hpp>
#include <optional>
#include <unordered_map>

#include "engine/core/Parallel.h"
#include "engine/render/WorldLight.h"

namespace Engine {

namespace {

using Kind = RoomPieces::Kind;

// What is alike shares a number.
template <class Key>
using Numbered = std::unordered_map<Key, std::uint32_t, boost::hash<Key>>;

// The game's camera never turns, so each place on the screen is looked at along one direction.
constexpr float CameraPitch = 60;

std::array<RayTree::Fan, 3> WaysToEye() {
    Quaternion turn = Quaternion::Euler(CameraPitch, 0, 0);
    std::array<RayTree::Fan, 3> ways;
    std::size_t count = 0;
    for (float up : {-0.06f, 0.06f, 0.24f, 0.36f, -0.3f, -0.62f, 0.62f, 0.5f})  // tall phones see more above and below
        for (float side : {-0.28f, 0.0f, 0.28f}) {
            ways[count / RayTree::FanSize][count % RayTree::FanSize] = -(turn * Vector3{side, up, 1}.Normalized());
            ++count;
        }
    return ways;
}

float LongestSideOf(const RoomPieces::Triangle& triangle) {
    const auto& [a, b, c] = triangle.corners;
    return std::max(
        {Distance(a.position, b.position), Distance(b.position, c.position), Distance(c.position, a.position)});
}

// Points spread evenly over a triangle, its middle first.
std::vector<Vector3> PointsOn(const RoomPieces::Triangle& triangle, float spacing) {
    const auto& [a, b, c] = triangle.corners;
    std::vector<Vector3> points{(a.position + b.position + c.position) / 3};
    int steps = std::clamp(static_cast<int>(LongestSideOf(triangle) / spacing), 2, 12);
    for (int i = 0; i < steps; ++i)
        for (int j = 0; i + j < steps; ++j) {
            float u = (static_cast<float>(i) + 1.0f / 3) / static_cast<float>(steps);
            float v = (static_cast<float>(j) + 1.0f / 3) / static_cast<float>(steps);
            points.push_back(a.position * u + b.position * v + c.position * (1 - u - v));
        }
    return points;
}

// Halves the longest edge until none is longer. Neighbours cut their common edge alike, so no gap opens.
void AddCut(const RoomPieces::Triangle& triangle, float longest, std::vector<RoomPieces::Triangle>& cut) {
    const auto& corners = triangle.corners;
    auto lengthOf = [&](std::size_t edge) {
        return Distance(corners[edge].position, corners[(edge + 1) % 3].position);
    };
    std::size_t edge = lengthOf(0) >= lengthOf(1) && lengthOf(0) >= lengthOf(2) ? 0
                       : lengthOf(1) >= lengthOf(2)                             ? 1
                                                                                : 2;
    if (lengthOf(edge) <= longest) {
        cut.push_back(triangle);
        return;
    }
    const RoomPieces::Corner &a = corners[edge], &b = corners[(edge + 1) % 3], &opposite = corners[(edge + 2) % 3];
    RoomPieces::Corner middle{(a.position + b.position) * 0.5f, (a.normal + b.normal).Normalized(),
                              (a.color + b.color) * 0.5f};
    RoomPieces::Triangle half = triangle;
    half.corners = {a, middle, opposite};
    AddCut(half, longest, cut);
    half.corners = {middle, b, opposite};
    AddCut(half, longest, cut);
}

std::array<std::uint8_t, 4> Bytes(Vector3 light) {
    Color shown = Color::FromLinear(light);
    auto byte = [](float value) { return static_cast<std::uint8_t>(std::lround(value * 255)); };
    return {byte(shown.r), byte(shown.g), byte(shown.b), 255};
}

}

std::unique_ptr<RoomMesh> RoomBaker::Bake(const std::vector<Triangle>& pieces, const WorldLight& world) {
    auto mesh = std::make_unique<RoomMesh>();
    BakeInto(*mesh, pieces, world);
    return mesh;
}

void RoomBaker::BakeInto(RoomMesh& mesh, const std::vector<Triangle>& pieces, const WorldLight& world) {
    RoomBaker baker(mesh, pieces, world);
    baker.KeepSeen();
    baker.CutFloors();
    baker.Join();
    baker.MeasureLight();
    baker.Write();
    baker.WriteCaster();
}

RoomBaker::RoomBaker(RoomMesh& mesh, const std::vector<Triangle>& pieces, const WorldLight& world)
    : pieces(pieces), world(world), sky(pieces, world), mesh(mesh) {
    std::optional<Bounds> all, ofTiles;
    auto include = [](std::optional<Bounds>& bounds, Vector3 point) {
        if (bounds) bounds->Include(point);
        else bounds = Bounds{point, {}};
    };
    for (const Triangle& piece : pieces)
        for (const Corner& corner : piece.corners) {
            include(all, corner.position);
            if (piece.kind == Kind::Tile) include(ofTiles, corner.position);
        }
    mesh.bounds = all.value_or(Bounds());
    tiles = ofTiles.value_or(mesh.bounds);
}

void RoomBaker::KeepSeen() {
    // Asking costs more than the few large ones that could be left out.
    constexpr float Large = 0.3f;
    std::array<RayTree::Fan, 3> ways = WaysToEye();
    std::vector<unsigned char> isSeen(pieces.size());
    ParallelFor(pieces.size(), [&](std::size_t i) {
        Vector3 normal = pieces[i].Normal();
        auto looksAt = [&](const RayTree::Fan& fan) {
            return std::ranges::any_of(fan, [&](Vector3 way) { return Dot(way, normal) > 0; });
        };
        if (std::ranges::none_of(ways, looksAt)) return;
        isSeen[i] =
            LongestSideOf(pieces[i]) > Large || std::ranges::any_of(PointsOn(pieces[i], 0.06f), [&](Vector3 point) {
                return std::ranges::any_of(ways, [&](const RayTree::Fan& fan) {
                    return looksAt(fan) && sky.Tree().IsAnyFree(point + normal * 0.004f, fan);
                });
            });
    });
    for (std::size_t i = 0; i < pieces.size(); ++i)
        if (isSeen[i]) seen.push_back(pieces[i]);
}

void RoomBaker::CutFloors() {
    std::vector<std::span<const Triangle>> parts;
    for (auto start = seen.begin(); start != seen.end();) {
        auto end = std::find_if(start, seen.end(), [&](const Triangle& other) { return other.piece != start->piece; });
        parts.emplace_back(start, end);
        start = end;
    }
    std::vector<std::vector<Triangle>> cut(parts.size());
    ParallelFor(parts.size(), [&](std::size_t i) {
        constexpr float OnTiles = 0.75f, OnGround = 3;
        float longest = parts[i].front().kind == Kind::Ground                             ? OnGround
                        : parts[i].front().kind == Kind::Tile && HasUnevenLight(parts[i]) ? OnTiles
                                                                                          : 1e9f;
        for (const Triangle& triangle : parts[i]) AddCut(triangle, longest, cut[i]);
    });
    seen.clear();
    for (const auto& triangles : cut)
        std::ranges::copy_if(triangles, std::back_inserter(seen),
                             [&](const Triangle& triangle) { return IsInReach(triangle); });
    std::ranges::stable_partition(seen, [](const Triangle& triangle) { return triangle.kind == Kind::Standing; });
}

bool RoomBaker::HasUnevenLight(std::span<const Triangle> tile) const {
    constexpr int Steps = 4;
    constexpr float Noticeable = 0.05f;
    Bounds bounds{tile.front().corners[0].position, {}};
    for (const Triangle& triangle : tile)
        for (const Corner& corner : triangle.corners) bounds.Include(corner.position);
    float height = std::max(bounds.High().y, 0.0f) + 0.03f;
    auto lightAt = [&](int x, int z) {
        Vector3 part{static_cast<float>(x * 2 - Steps) / Steps, 0, static_cast<float>(z * 2 - Steps) / Steps};
        return sky.At((bounds.center + bounds.extents * part * 0.98f).WithY(height), Vector3::Up);
    };
    SkyLight::Measure corners[] = {lightAt(0, 0), lightAt(Steps, 0), lightAt(0, Steps), lightAt(Steps, Steps)};
    if (std::ranges::any_of(corners, &SkyLight::Measure::isInside)) return true;
    for (int x = 0; x <= Steps; ++x)
        for (int z = 0; z <= Steps; ++z) {
            SkyLight::Measure measured = lightAt(x, z);
            float u = static_cast<float>(x) / Steps, v = static_cast<float>(z) / Steps;
            Vector3 expected =
                Lerp(Lerp(corners[0].light, corners[1].light, u), Lerp(corners[2].light, corners[3].light, u), v);
            Vector3 off = measured.light - expected;
            if (measured.isInside || std::max({std::fabs(off.x), std::fabs(off.y), std::fabs(off.z)}) > Noticeable)
                return true;
        }
    return false;
}

// The land around goes on for longer than the camera sees from inside the room.
bool RoomBaker::IsInReach(const Triangle& triangle) const {
    constexpr float Aside = 30, Before = 10, Behind = 24;
    Vector3 middle = triangle.corners[0].position, low = tiles.Low(), high = tiles.High();
    return triangle.kind != Kind::Ground || (middle.x > low.x - Aside && middle.x < high.x + Aside &&
                                             middle.z > low.z - Before && middle.z < high.z + Behind);
}

void RoomBaker::Join() {
    Numbered<std::array<int, 10>> known;
    for (const Triangle& triangle : seen)
        for (const Corner& corner : triangle.corners) {
            auto round = [](float value, float steps) { return static_cast<int>(std::lround(value * steps)); };
            Vector3 p = corner.position, n = corner.normal, c = corner.color;
            std::array key{
                round(p.x, 2000), round(p.y, 2000), round(p.z, 2000), round(n.x, 40),  round(n.y, 40),
                round(n.z, 40),   round(c.x, 512),  round(c.y, 512),  round(c.z, 512), triangle.isGlowing ? 1 : 0};
            auto [entry, isNew] = known.emplace(key, static_cast<std::uint32_t>(points.size()));
            if (isNew) points.push_back({corner, triangle.isGlowing, {}});
            triangles.push_back(entry->second);
        }
}

void RoomBaker::MeasureLight() {
    std::vector<unsigned char> isInside(points.size());
    Vector3 open = sky.OpenSky();
    ParallelFor(points.size(), [&](std::size_t i) {
        auto [position, normal, color] = points[i].corner;
        if (points[i].isGlowing) return;
        bool isFloor = position.y < 0.06f && normal.y > 0.5f, isJoint = isFloor && position.y < -0.02f;
        if (isJoint) position.y = 0.03f;
        SkyLight::Measure measured = sky.At(position, normal);
        isInside[i] = measured.isInside;
        points[i].light = isJoint ? measured.light * 0.85f : measured.light;
        // Or crates and pots would stand on dirty spots.
        if (isFloor) points[i].light = Max(points[i].light, open * 0.62f);
    });

    // Points that are stuck in another piece take what their neighbours have.
    for (int round = 0; round < 6 && std::ranges::count(isInside, 1) > 0; ++round) {
        std::vector<Vector3> sums(points.size());
        std::vector<int> counts(points.size());
        for (std::size_t i = 0; i < triangles.size(); ++i)
            for (std::size_t other = i / 3 * 3; other < i / 3 * 3 + 3; ++other) {
                std::uint32_t point = triangles[i], neighbour = triangles[other];
                if (!isInside[point] || isInside[neighbour]) continue;
                sums[point] += points[neighbour].light;
                ++counts[point];
            }
        for (std::size_t i = 0; i < points.size(); ++i)
            if (counts[i] > 0) {
                points[i].light = sums[i] * (0.95f / static_cast<float>(counts[i]));
                isInside[i] = 0;
            }
    }
    for (std::size_t i = 0; i < points.size(); ++i)
        if (isInside[i]) points[i].light = open * 0.4f;
}

void RoomBaker::Write() {
    Vector3 toSun = -world.sunDirection.Normalized();
    std::vector<std::uint32_t> places;
    Numbered<std::array<int, 9>> known;
    for (const Point& point : points) {
        auto [position, normal, color] = point.corner;
        Vector3 inShade = color * point.light;
        Vector3 inSun = inShade + color * world.sun * std::max(Dot(normal, toSun), 0.0f);
        if (point.isGlowing) inShade = inSun = color * 1.25f;
        RoomMesh::Point written{mesh.PlaceOf(position), Bytes(inShade), Bytes(inSun)};
        // Colours that nobody can tell apart share a point.
        constexpr int Step = 6;
        const auto& [place, shade, sunny] = written;
        std::array key{int(place[0]),   int(place[1]),   int(place[2]),   shade[0] / Step, shade[1] / Step,
                       shade[2] / Step, sunny[0] / Step, sunny[1] / Step, sunny[2] / Step};
        auto [entry, isNew] = known.emplace(key, static_cast<std::uint32_t>(mesh.points.size()));
        if (isNew) mesh.points.push_back(written);
        places.push_back(entry->second);
    }
    for (std::uint32_t point : triangles) mesh.triangles.push_back(places[point]);
}

// Only what the sun sees throws a shadow; the rest stands in it. Faces that look a little away from the sun close the
// gaps at the edges.
void RoomBaker::WriteCaster() {
    constexpr float Lowest = 0.12f;
    Vector3 toSun = -world.sunDirection.Normalized();
    std::vector<unsigned char> isCaster(pieces.size());
    ParallelFor(pieces.size(), [&](std::size_t i) {
        if (std::ranges::none_of(pieces[i].corners, [](const Corner& corner) { return corner.position.y > Lowest; }))
            return;
        Vector3 normal = pieces[i].Normal();
        float slope = Dot(normal, toSun);
        isCaster[i] = slope < 0 ? slope > -0.5f : std::ranges::any_of(PointsOn(pieces[i], 0.06f), [&](Vector3 point) {
            return sky.Sun().IsReached(point, normal);
        });
    });
    Numbered<RoomMesh::Place> known;
    for (std::size_t i = 0; i < pieces.size(); ++i) {
        if (!isCaster[i]) continue;
        for (const Corner& corner : pieces[i].corners) {
            if (known.empty()) mesh.casterBounds = {corner.position, {}};
            mesh.casterBounds.Include(corner.position);
            RoomMesh::Place place = mesh.PlaceOf(corner.position);
            auto [entry, isNew] = known.emplace(place, static_cast<std::uint32_t>(mesh.casterPoints.size()));
            if (isNew) mesh.casterPoints.push_back(place);
            mesh.casterTriangles.push_back(entry->second);
        }
    }
}

}

/*
 * Turns the solid shapes of a level into a mesh that agents can walk on. Shapes on the ground
 * layer are rasterized into a grid of cells, whose edges are worn off by an agent's radius; shapes
 * on the obstacle layer then only cut holes into what is left. Regions, contours and polygons are
 * made from the remaining cells, one from the other, and Detour's data from the polygons. Each
 * step needs the result of the one before, and a failed build step ends the bake with a null mesh.
 */
#include "engine/navigation/NavigationBaker.h"

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/Recast.h>

#include <algorithm>
#include <array>
#include <span>

#include "engine/physics/ShapeStore.h"
#include "engine/physics/TriangleTree.h"
#include "engine/scene/Layers.h"

namespace Engine {

namespace {

constexpr float CellSize = 0.2f, CellHeight = 0.1f;
constexpr float AgentRadius = 0.4f, AgentHeight = 1.0f, HighestStep = 0.3f;
constexpr float SmallestRegion = 2.0f;  // square metres
// A normal's height is the cosine of the slope, so 0.7 allows about 45 degrees.
constexpr float Steepest = 0.7f;        // the height of a face's normal

// Makes a type of Recast's matching free function, so that the early returns in the bake release
// whatever was allocated until then.
template <class T, void (*Free)(T*)>
struct Release {
    void operator()(T* object) const { Free(object); }
};
template <class T, void (*Free)(T*)>
using Owned = std::unique_ptr<T, Release<T, Free>>;

struct Scenery {
    std::vector<PhysicsShape> grounds, obstacles;
};

// Triggers, empty shapes and colliders outside the level are left out. A layer that doesn't exist
// counts as one without shapes.
Scenery Collect(const SceneObject& level) {
    auto solidsOn = [&level](const char* layer) {
        std::vector<PhysicsShape> shapes;
        int number = Layers::Number(layer);
        if (number < 0) return shapes;
        for (const ShapeStore::Entry& entry : ShapeStore::OnLayer(number))
            if (!entry.isTrigger && !entry.shape.IsNothing() && entry.collider->Object().IsBelow(level))
                shapes.push_back(entry.shape);
        return shapes;
    };
    return {solidsOn("Ground"), solidsOn("Obstacle")};
}

// The outline of points seen from above, widened by a radius.
std::vector<Vector3> Outline(std::span<const Vector3> corners, float radius) {
    // The half step puts the points at 15, 45, 75 degrees and so on, which turns flat sides
    // towards the x and z axes. There a radius of 0.4 reaches only 0.4 * cos(15°), about 0.39.
    constexpr int directions = 12;
    std::vector<Vector3> points;
    for (Vector3 corner : corners)
        for (int i = 0; i < directions; ++i) {
            float angle = (static_cast<float>(i) + 0.5f) * 2 * Pi / directions;
            points.push_back(corner + Vector3{std::cos(angle), 0, std::sin(angle)} * radius);
        }
    // Their hull, from left to right along one side and back along the other.
    std::ranges::sort(points, [](Vector3 a, Vector3 b) { return a.x != b.x ? a.x < b.x : a.z < b.z; });
    std::vector<Vector3> hull;
    // Drops earlier points that would make the outline bend inwards or run straight on. Equal
    // points go the same way, which matters for a radius of 0, where each corner comes twelve
    // times.
    auto add = [&hull](Vector3 point, std::size_t least) {
        auto turnsBack = [&] {
            Vector3 a = hull.back() - hull[hull.size() - 2], b = point - hull.back();
            return a.x * b.z - a.z * b.x <= 0;
        };
        while (hull.size() > least && turnsBack()) hull.pop_back();
        hull.push_back(point);
    };
    // Needs at least one corner: the way back starts at the last point but one.
    for (Vector3 point : points) add(point, 1);
    std::size_t oneSide = hull.size();
    // The first side is finished and must not be taken apart again, hence its size as the least.
    // The way back ends at the starting point, which is then in the hull twice and is removed
    // once.
    for (auto point = points.rbegin() + 1; point != points.rend(); ++point) add(*point, oneSide);
    hull.pop_back();
    return hull;
}

std::array<Vector3, 3> Triangle(const TriangleTree& surface, std::size_t number) {
    const auto& points = surface.Points();
    const auto* corners = &surface.Corners()[number * 3];
    return {points[corners[0]], points[corners[1]], points[corners[2]]};
}

// Recast reads three floats from each address, so x, y and z must lie next to each other in a
// vector.
void AddTriangle(rcContext& context, rcHeightfield& field, Vector3 a, Vector3 b, Vector3 c) {
    rcRasterizeTriangle(&context, &a.x, &b.x, &c.x, RC_WALKABLE_AREA, field, 1);
}

// The faces that look up. Round shapes count as the boxes around them.
void AddGround(rcContext& context, rcHeightfield& field, const PhysicsShape& shape) {
    if (shape.triangles) {
        for (std::size_t i = 0; i < shape.triangles->Corners().size() / 3; ++i) {
            auto [a, b, c] = Triangle(*shape.triangles, i);
            // Depends on the order of the corners: a face wound the other way has a normal that
            // points down and is no ground.
            if (Cross(b - a, c - a).Normalized().y > Steepest) AddTriangle(context, field, a, b, c);
        }
        return;
    }
    const float halves[] = {shape.half.x + shape.radius, shape.half.y + shape.radius, shape.half.z + shape.radius};
    // Any of the three axes may be the upright one, depending on how the box is turned. One tilted
    // by 45 degrees has two at about 0.71, and both faces count.
    for (int up = 0; up < 3; ++up) {
        if (std::fabs(shape.axes[up].y) < Steepest) continue;
        int side = (up + 1) % 3, other = (up + 2) % 3;
        // Where the axis points down, the upper face lies at its negative end.
        Vector3 middle = shape.center + shape.axes[up] * (shape.axes[up].y > 0 ? halves[up] : -halves[up]);
        Vector3 a = shape.axes[side] * halves[side], b = shape.axes[other] * halves[other];
        AddTriangle(context, field, middle - a - b, middle - a + b, middle + a + b);
        AddTriangle(context, field, middle - a - b, middle + a + b, middle + a - b);
    }
}

// Where an agent's middle can't be.
void CutHole(rcContext& context, rcCompactHeightfield& field, const std::vector<Vector3>& outline, float low,
             float high) {
    // Whatever hangs higher than a head or ends at the floor is in nobody's way.
    rcMarkConvexPolyArea(&context, &outline[0].x, static_cast<int>(outline.size()), low - AgentHeight,
                         high - 2 * CellHeight, RC_NULL_AREA, field);
}

// Each triangle of a mesh cuts for itself and with its own heights, so the floor beneath an arch
// stays free where the arch is high enough.
void CutHole(rcContext& context, rcCompactHeightfield& field, const PhysicsShape& shape) {
    if (shape.triangles) {
        for (std::size_t i = 0; i < shape.triangles->Corners().size() / 3; ++i) {
            auto corners = Triangle(*shape.triangles, i);
            auto [low, high] = std::minmax({corners[0].y, corners[1].y, corners[2].y});
            CutHole(context, field, Outline(corners, AgentRadius), low, high);
        }
        return;
    }
    // Boxes grow and keep their corners, so that walls stay straight to their ends.
    bool isBox = shape.radius == 0;
    Vector3 half = shape.half + Vector3::One * (isBox ? AgentRadius : 0);
    std::array<Vector3, 8> corners;
    // The three bits of the number choose the signs: 5 is +x, -y, +z.
    for (std::size_t i = 0; i < corners.size(); ++i)
        corners[i] = shape.center + shape.axes[0] * (i & 1 ? half.x : -half.x) +
                     shape.axes[1] * (i & 2 ? half.y : -half.y) + shape.axes[2] * (i & 4 ? half.z : -half.z);
    Bounds bounds = shape.WorldBounds();
    // The heights are those of the shape before it grew. A crate from 0 to 1 cuts floors between
    // -1 and 0.8, so one level with its top stays. A round shape of radius 0.3 is widened by 0.7
    // here, as its corners haven't grown.
    CutHole(context, field, Outline(corners, isBox ? 0 : shape.radius + AgentRadius), bounds.Low().y, bounds.High().y);
}

std::unique_ptr<NavigationMesh> MakeMesh(const rcPolyMesh& polygons) {
    dtNavMeshCreateParams params{};
    params.verts = polygons.verts;
    params.vertCount = polygons.nverts;
    params.polys = polygons.polys;
    params.polyAreas = polygons.areas;
    params.polyFlags = polygons.flags;
    params.polyCount = polygons.npolys;
    params.nvp = polygons.nvp;
    params.walkableHeight = AgentHeight;
    params.walkableRadius = AgentRadius;
    params.walkableClimb = HighestStep;
    rcVcopy(params.bmin, polygons.bmin);
    rcVcopy(params.bmax, polygons.bmax);
    // The polygons' corners are counted in cells, so these sizes must be the ones the grid was
    // built with.
    params.cs = CellSize;
    params.ch = CellHeight;
    params.buildBvTree = true;
    unsigned char* data = nullptr;
    int size = 0;
    return dtCreateNavMeshData(&params, &data, &size) ? NavigationMesh::Make(data, size) : nullptr;
}

}

std::unique_ptr<NavigationMesh> NavigationBaker::Bake(const SceneObject& level) {
    Scenery scenery = Collect(level);
    if (scenery.grounds.empty()) return nullptr;

    Bounds bounds = scenery.grounds[0].WorldBounds();
    for (const PhysicsShape& ground : scenery.grounds) bounds.Include(ground.WorldBounds());
    // Only the ground sets the size of the grid; obstacles beyond it have nothing to cut. Above
    // the highest ground there is room for an agent.
    Vector3 low = bounds.Low() - Vector3::One * CellSize,
            high = bounds.High() + Vector3{CellSize, AgentHeight, CellSize};

    rcContext context(false);
    int width = 0, depth = 0;
    rcCalcGridSize(&low.x, &high.x, CellSize, &width, &depth);
    Owned<rcHeightfield, rcFreeHeightField> field(rcAllocHeightfield());
    if (!rcCreateHeightfield(&context, *field, width, depth, &low.x, &high.x, CellSize, CellHeight)) return nullptr;
    for (const PhysicsShape& ground : scenery.grounds) AddGround(context, *field, ground);

    // Heights are counted in cells from here on: 10 for the agent, 3 for a step.
    Owned<rcCompactHeightfield, rcFreeCompactHeightfield> compact(rcAllocCompactHeightfield());
    if (!rcBuildCompactHeightfield(&context, static_cast<int>(AgentHeight / CellHeight),
                                   static_cast<int>(HighestStep / CellHeight), *field, *compact))
        return nullptr;
    // Two cells, 0.4 metres. It has to come before the holes, which already contain the agent's
    // radius and would be widened a second time.
    rcErodeWalkableArea(&context, static_cast<int>(std::ceil(AgentRadius / CellSize)), *compact);
    // Only the edges of the ground are worn off by cells: along walls that stand aslant this would leave steps.
    for (const PhysicsShape& obstacle : scenery.obstacles) CutHole(context, *compact, obstacle);
    rcBuildDistanceField(&context, *compact);
    // Roughly 50 cells of 0.04 square metres. Smaller islands are dropped, and regions below about
    // four times that size are merged with neighbours where possible.
    int smallest = static_cast<int>(SmallestRegion / (CellSize * CellSize));
    if (!rcBuildRegions(&context, *compact, 0, smallest, smallest * 4)) return nullptr;

    Owned<rcContourSet, rcFreeContourSet> contours(rcAllocContourSet());
    // An outline may stray one cell, 0.2 metres, from the true border, and its outer edges are
    // split after 30 cells, 6 metres.
    if (!rcBuildContours(&context, *compact, 1.0f, 30, *contours)) return nullptr;
    Owned<rcPolyMesh, rcFreePolyMesh> polygons(rcAllocPolyMesh());
    if (!rcBuildPolyMesh(&context, *contours, DT_VERTS_PER_POLYGON, *polygons) || polygons->npolys == 0) return nullptr;
    // Detour's query filter passes only polygons that share a flag with it, so without any flag no
    // way would lead over them.
    std::fill_n(polygons->flags, polygons->npolys, static_cast<unsigned short>(1));
    return MakeMesh(*polygons);
}

}

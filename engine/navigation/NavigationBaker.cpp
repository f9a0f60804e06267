#include "engine/navigation/NavigationBaker.h"

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/Recast.h>

#include <algorithm>

#include "engine/physics/ShapeStore.h"
#include "engine/scene/Layers.h"

namespace Engine {

namespace {

constexpr float CellSize = 0.2f, CellHeight = 0.1f;
constexpr float AgentRadius = 0.4f, AgentHeight = 1.0f, HighestStep = 0.3f;
constexpr float SmallestRegion = 2.0f;     // square metres
constexpr float ThinnestObstacle = 0.29f;  // thinner ones might slip between the middles of the cells

template <class T, void (*Free)(T*)>
struct Release {
    void operator()(T* object) const { Free(object); }
};
template <class T, void (*Free)(T*)>
using Owned = std::unique_ptr<T, Release<T, Free>>;

struct Scenery {
    std::vector<PhysicsShape> grounds, obstacles;
};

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

// The outline of a shape seen from above.
std::vector<Vector3> Footprint(const PhysicsShape& shape) {
    std::vector<Vector3> points;
    float least = shape.radius > 0 ? 0 : ThinnestObstacle / 2;
    Vector3 half = Max(shape.half, Vector3::One * least);
    for (int corner = 0; corner < 8; ++corner) {
        Vector3 point = shape.center + shape.axes[0] * (corner & 1 ? half.x : -half.x) +
                        shape.axes[1] * (corner & 2 ? half.y : -half.y) + shape.axes[2] * (corner & 4 ? half.z : -half.z);
        if (shape.radius == 0) points.push_back(point);
        else
            for (int i = 0; i < 8; ++i) {
                float angle = static_cast<float>(i) * Pi / 4;
                points.push_back(point + Vector3{std::cos(angle), 0, std::sin(angle)} * shape.radius);
            }
    }
    // Their hull, from left to right along one side and back along the other.
    std::ranges::sort(points, [](Vector3 a, Vector3 b) { return a.x != b.x ? a.x < b.x : a.z < b.z; });
    std::vector<Vector3> hull;
    auto add = [&hull](Vector3 point, std::size_t least) {
        auto turnsBack = [&] {
            Vector3 a = hull.back() - hull[hull.size() - 2], b = point - hull.back();
            return a.x * b.z - a.z * b.x <= 0;
        };
        while (hull.size() > least && turnsBack()) hull.pop_back();
        hull.push_back(point);
    };
    for (Vector3 point : points) add(point, 1);
    std::size_t oneSide = hull.size();
    for (auto point = points.rbegin() + 1; point != points.rend(); ++point) add(*point, oneSide);
    hull.pop_back();
    return hull;
}

// The faces that look up. Round shapes count as the boxes around them.
void AddGround(rcContext& context, rcHeightfield& field, const PhysicsShape& shape) {
    const float halves[] = {shape.half.x + shape.radius, shape.half.y + shape.radius, shape.half.z + shape.radius};
    for (int up = 0; up < 3; ++up) {
        if (std::fabs(shape.axes[up].y) < 0.7f) continue;
        int side = (up + 1) % 3, other = (up + 2) % 3;
        Vector3 middle = shape.center + shape.axes[up] * (shape.axes[up].y > 0 ? halves[up] : -halves[up]);
        Vector3 a = shape.axes[side] * halves[side], b = shape.axes[other] * halves[other];
        const Vector3 corners[] = {middle - a - b, middle - a + b, middle + a + b, middle + a - b};
        for (int i : {1, 2})
            rcRasterizeTriangle(&context, &corners[0].x, &corners[i].x, &corners[i + 1].x, RC_WALKABLE_AREA, field, 1);
    }
}

void CutHole(rcContext& context, rcCompactHeightfield& field, const PhysicsShape& shape) {
    std::vector<Vector3> outline = Footprint(shape);
    Bounds bounds = shape.WorldBounds();
    // Whatever hangs higher than a head or ends at the floor is in nobody's way.
    rcMarkConvexPolyArea(&context, &outline[0].x, static_cast<int>(outline.size()), bounds.Low().y - AgentHeight,
                         bounds.High().y - 2 * CellHeight, RC_NULL_AREA, field);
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
    Vector3 low = bounds.Low() - Vector3::One * CellSize, high = bounds.High() + Vector3{CellSize, AgentHeight, CellSize};

    rcContext context(false);
    int width = 0, depth = 0;
    rcCalcGridSize(&low.x, &high.x, CellSize, &width, &depth);
    Owned<rcHeightfield, rcFreeHeightField> field(rcAllocHeightfield());
    if (!rcCreateHeightfield(&context, *field, width, depth, &low.x, &high.x, CellSize, CellHeight)) return nullptr;
    for (const PhysicsShape& ground : scenery.grounds) AddGround(context, *field, ground);

    Owned<rcCompactHeightfield, rcFreeCompactHeightfield> compact(rcAllocCompactHeightfield());
    if (!rcBuildCompactHeightfield(&context, static_cast<int>(AgentHeight / CellHeight),
                                   static_cast<int>(HighestStep / CellHeight), *field, *compact))
        return nullptr;
    for (const PhysicsShape& obstacle : scenery.obstacles) CutHole(context, *compact, obstacle);
    rcErodeWalkableArea(&context, static_cast<int>(std::ceil(AgentRadius / CellSize)), *compact);
    rcBuildDistanceField(&context, *compact);
    int smallest = static_cast<int>(SmallestRegion / (CellSize * CellSize));
    if (!rcBuildRegions(&context, *compact, 0, smallest, smallest * 4)) return nullptr;

    Owned<rcContourSet, rcFreeContourSet> contours(rcAllocContourSet());
    if (!rcBuildContours(&context, *compact, 1.0f, 30, *contours)) return nullptr;
    Owned<rcPolyMesh, rcFreePolyMesh> polygons(rcAllocPolyMesh());
    if (!rcBuildPolyMesh(&context, *contours, DT_VERTS_PER_POLYGON, *polygons) || polygons->npolys == 0) return nullptr;
    std::fill_n(polygons->flags, polygons->npolys, static_cast<unsigned short>(1));
    return MakeMesh(*polygons);
}

}

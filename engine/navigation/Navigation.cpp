#include "engine/navigation/Navigation.h"

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/DetourNavMeshQuery.h>
#include <recastnavigation/Recast.h>

#include <algorithm>
#include <array>
#include <memory>

#include "engine/core/Log.h"
#include "engine/physics/ShapeStore.h"
#include "engine/scene/Layers.h"

namespace Engine {

namespace {

constexpr float CellSize = 0.2f, CellHeight = 0.1f, AgentRadius = 0.4f, AgentHeight = 1.0f, HighestStep = 0.3f;
constexpr float SmallestRegion = 2.0f;  // square metres
constexpr int MostPolygons = 256, MostCorners = 64;

template <class T, void (*Free)(T*)>
struct Release {
    void operator()(T* object) const { Free(object); }
};
template <class T, void (*Free)(T*)>
using Owned = std::unique_ptr<T, Release<T, Free>>;

struct Surface {
    Owned<dtNavMesh, dtFreeNavMesh> mesh;
    Owned<dtNavMeshQuery, dtFreeNavMeshQuery> query;
    dtQueryFilter filter;
};
std::unique_ptr<Surface> surface;

struct Place {
    dtPolyRef polygon = 0;
    Vector3 point;
};

Place FindPlace(Vector3 point, float reach) {
    Place place;
    if (!surface) return place;
    Vector3 extents{reach, std::max(reach, 1.0f), reach};
    surface->query->findNearestPoly(&point.x, &extents.x, &surface->filter, &place.polygon, &place.point.x);
    return place;
}

// The outline of a shape seen from above: corners of its box, pushed out by its radius.
std::vector<Vector3> Footprint(const PhysicsShape& shape) {
    std::vector<Vector3> points;
    for (int corner = 0; corner < 8; ++corner) {
        Vector3 point = shape.center;
        const float halves[] = {shape.half.x, shape.half.y, shape.half.z};
        for (int axis = 0; axis < 3; ++axis) point += shape.axes[axis] * (corner >> axis & 1 ? halves[axis] : -halves[axis]);
        if (shape.radius == 0) points.push_back(point);
        else
            for (int i = 0; i < 8; ++i) {
                float angle = static_cast<float>(i) * Pi / 4;
                points.push_back(point + Vector3{std::cos(angle), 0, std::sin(angle)} * shape.radius);
            }
    }
    // The hull, by going round from the lowest x.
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
    std::size_t lower = hull.size();
    for (auto point = points.rbegin() + 1; point != points.rend(); ++point) add(*point, lower);
    hull.pop_back();
    return hull;
}

struct Scenery {
    std::vector<PhysicsShape> grounds, obstacles;
    Bounds bounds;
};

Scenery Collect(const SceneObject& level) {
    Scenery scenery;
    std::uint32_t ground = Layers::Mask({"Ground"}), obstacle = Layers::Mask({"Obstacle"});
    for (const ShapeStore::Entry& entry : ShapeStore::Current()) {
        if (entry.isTrigger || !(entry.layer & (ground | obstacle)) || !entry.collider->Object().IsBelow(level)) continue;
        if (!(entry.layer & ground)) {
            scenery.obstacles.push_back(entry.shape);
            continue;
        }
        Bounds bounds = entry.shape.WorldBounds();
        if (scenery.grounds.empty()) scenery.bounds = bounds;
        else scenery.bounds.Include(bounds);
        scenery.grounds.push_back(entry.shape);
    }
    return scenery;
}

void AddGround(rcContext& context, rcHeightfield& field, const PhysicsShape& shape) {
    std::vector<Vector3> outline = Footprint(shape);
    float top = shape.WorldBounds().High().y;
    std::vector<float> corners;
    for (Vector3 point : outline) corners.insert(corners.end(), {point.x, top, point.z});
    for (std::size_t i = 2; i < outline.size(); ++i)
        rcRasterizeTriangle(&context, corners.data(), corners.data() + (i - 1) * 3, corners.data() + i * 3, RC_WALKABLE_AREA,
                            field, 1);
}

std::unique_ptr<Surface> Build(const Scenery& scenery) {
    rcContext context(false);
    rcConfig config{};
    config.cs = CellSize;
    config.ch = CellHeight;
    Vector3 low = scenery.bounds.Low() - Vector3::One * CellSize, high = scenery.bounds.High() + Vector3{CellSize, 3, CellSize};
    rcVcopy(config.bmin, &low.x);
    rcVcopy(config.bmax, &high.x);
    rcCalcGridSize(config.bmin, config.bmax, config.cs, &config.width, &config.height);
    int walkableHeight = static_cast<int>(AgentHeight / CellHeight), walkableClimb = static_cast<int>(HighestStep / CellHeight);

    Owned<rcHeightfield, rcFreeHeightField> field(rcAllocHeightfield());
    rcCreateHeightfield(&context, *field, config.width, config.height, config.bmin, config.bmax, config.cs, config.ch);
    for (const PhysicsShape& ground : scenery.grounds) AddGround(context, *field, ground);

    Owned<rcCompactHeightfield, rcFreeCompactHeightfield> compact(rcAllocCompactHeightfield());
    if (!rcBuildCompactHeightfield(&context, walkableHeight, walkableClimb, *field, *compact)) return nullptr;
    for (const PhysicsShape& obstacle : scenery.obstacles) {
        std::vector<Vector3> outline = Footprint(obstacle);
        Bounds bounds = obstacle.WorldBounds();
        rcMarkConvexPolyArea(&context, &outline[0].x, static_cast<int>(outline.size()), bounds.Low().y - HighestStep,
                             bounds.High().y, RC_NULL_AREA, *compact);
    }
    rcErodeWalkableArea(&context, static_cast<int>(std::ceil(AgentRadius / CellSize)), *compact);
    rcBuildDistanceField(&context, *compact);
    int smallest = static_cast<int>(SmallestRegion / (CellSize * CellSize));
    if (!rcBuildRegions(&context, *compact, 0, smallest, smallest * 4)) return nullptr;

    Owned<rcContourSet, rcFreeContourSet> contours(rcAllocContourSet());
    if (!rcBuildContours(&context, *compact, 1.0f, 30, *contours)) return nullptr;
    Owned<rcPolyMesh, rcFreePolyMesh> polygons(rcAllocPolyMesh());
    if (!rcBuildPolyMesh(&context, *contours, DT_VERTS_PER_POLYGON, *polygons) || polygons->npolys == 0) return nullptr;
    std::fill_n(polygons->flags, polygons->npolys, static_cast<unsigned short>(1));

    dtNavMeshCreateParams params{};
    params.verts = polygons->verts;
    params.vertCount = polygons->nverts;
    params.polys = polygons->polys;
    params.polyAreas = polygons->areas;
    params.polyFlags = polygons->flags;
    params.polyCount = polygons->npolys;
    params.nvp = polygons->nvp;
    params.walkableHeight = AgentHeight;
    params.walkableRadius = AgentRadius;
    params.walkableClimb = HighestStep;
    rcVcopy(params.bmin, polygons->bmin);
    rcVcopy(params.bmax, polygons->bmax);
    params.cs = CellSize;
    params.ch = CellHeight;
    params.buildBvTree = true;
    unsigned char* data = nullptr;
    int size = 0;
    if (!dtCreateNavMeshData(&params, &data, &size)) return nullptr;

    auto built = std::make_unique<Surface>();
    built->mesh.reset(dtAllocNavMesh());
    built->query.reset(dtAllocNavMeshQuery());
    if (dtStatusFailed(built->mesh->init(data, size, DT_TILE_FREE_DATA)) ||
        dtStatusFailed(built->query->init(built->mesh.get(), 2048)))
        return nullptr;
    return built;
}

}

void Navigation::Bake(const SceneObject& level) {
    surface.reset();
    Scenery scenery = Collect(level);
    if (!scenery.grounds.empty()) surface = Build(scenery);
    if (!surface) Log::Warning("[Navigation] below \"{}\" there is nothing to walk on", level.Name());
}

void Navigation::Clear() { surface.reset(); }

std::optional<Vector3> Navigation::NearestPoint(Vector3 point, float maxDistance) {
    Place place = FindPlace(point, maxDistance);
    Vector3 way = place.point - point;
    if (!place.polygon || std::hypot(way.x, way.z) > maxDistance) return std::nullopt;
    return place.point;
}

std::vector<Vector3> Navigation::FindWay(Vector3 from, Vector3 to) {
    Place start = FindPlace(from, 1), goal = FindPlace(to, 3);
    if (!goal.polygon) goal = FindPlace(to, 40);
    if (!start.polygon || !goal.polygon) return {};
    std::array<dtPolyRef, MostPolygons> polygons;
    int count = 0;
    surface->query->findPath(start.polygon, goal.polygon, &start.point.x, &goal.point.x, &surface->filter, polygons.data(),
                             &count, MostPolygons);
    if (count == 0) return {};
    // Part of the way at least, when the goal lies on an island.
    if (polygons[static_cast<std::size_t>(count - 1)] != goal.polygon) {
        Vector3 reachable;
        surface->query->closestPointOnPoly(polygons[static_cast<std::size_t>(count - 1)], &goal.point.x, &reachable.x, nullptr);
        goal.point = reachable;
    }
    std::array<Vector3, MostCorners> corners;
    int cornerCount = 0;
    surface->query->findStraightPath(&start.point.x, &goal.point.x, polygons.data(), count, &corners[0].x, nullptr, nullptr,
                                     &cornerCount, MostCorners);
    if (cornerCount < 2) return {goal.point};
    return {corners.begin() + 1, corners.begin() + cornerCount};
}

Vector3 Navigation::Slide(Vector3 from, Vector3 to) {
    Place start = FindPlace(from, 1);
    if (!start.polygon) return to;
    std::array<dtPolyRef, 32> visited;
    int count = 0;
    Vector3 result = to, goal = to.WithY(start.point.y);
    surface->query->moveAlongSurface(start.polygon, &start.point.x, &goal.x, &surface->filter, &result.x, visited.data(),
                                     &count, static_cast<int>(visited.size()));
    return result;
}

}

/*
 * Answers agents' questions about a Detour mesh: the nearest point on it, the way to a goal, a
 * slide along its edges and whether a straight line is free. FindPlace first snaps a world
 * position to a polygon and a point on it, and the Detour query goes on from there. The
 * constructor is private, so a mesh comes from Make, with mesh and query already set up.
 */
#include "engine/navigation/NavigationMesh.h"

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshQuery.h>

#include <algorithm>
#include <array>
#include <cmath>

namespace Engine {

namespace {

constexpr float WholeMesh = 1000;  // farther than any two points of it
constexpr int MostPolygons = 256, MostCorners = 64;

struct Place {
    dtPolyRef polygon = 0;
    Vector3 point;
};

}

struct NavigationMesh::Detour {
    ~Detour() {
        // The query points into the mesh, so it is freed first.
        dtFreeNavMeshQuery(query);
        dtFreeNavMesh(mesh);
    }

    Place FindPlace(Vector3 point, float reach) const {
        Place place;
        // Half the size of the search box. Its height is at least 1, so that a small reach still
        // finds ground a little above or below.
        Vector3 extents{reach, std::max(reach, 1.0f), reach};
        query->findNearestPoly(&point.x, &extents.x, &filter, &place.polygon, &place.point.x);
        return place;
    }

    dtNavMesh* mesh = dtAllocNavMesh();
    dtNavMeshQuery* query = dtAllocNavMeshQuery();
    dtQueryFilter filter;
};

NavigationMesh::NavigationMesh(std::unique_ptr<Detour> detour) : detour(std::move(detour)) {}
NavigationMesh::~NavigationMesh() = default;

std::unique_ptr<NavigationMesh> NavigationMesh::Make(unsigned char* data, int size) {
    auto detour = std::make_unique<Detour>();
    // The flag hands the data to the mesh, which frees it with dtFree, so it must come from
    // dtAlloc.
    if (dtStatusFailed(detour->mesh->init(data, size, DT_TILE_FREE_DATA)) ||
        dtStatusFailed(detour->query->init(detour->mesh, 2048)))
        return nullptr;
    return std::unique_ptr<NavigationMesh>(new NavigationMesh(std::move(detour)));
}

std::optional<Vector3> NavigationMesh::NearestPoint(Vector3 point, float maxDistance) const {
    Place place = detour->FindPlace(point, maxDistance);
    Vector3 way = place.point - point;
    // The box reaches farther at its corners: with a distance of 2, a point 2 away in both x and z
    // is 2.83 off and refused. Height is not counted.
    if (!place.polygon || std::hypot(way.x, way.z) > maxDistance) return std::nullopt;
    return place.point;
}

std::vector<Vector3> NavigationMesh::FindWay(Vector3 from, Vector3 to) const {
    Place start = detour->FindPlace(from, 1), goal = detour->FindPlace(to, 1);
    if (!goal.polygon) goal = detour->FindPlace(to, WholeMesh);
    if (!start.polygon || !goal.polygon) return {};
    std::array<dtPolyRef, MostPolygons> polygons;
    int count = 0;
    // If the goal cannot be reached, or lies more than 256 polygons away, the list ends at some
    // other polygon, which the check below notices.
    detour->query->findPath(start.polygon, goal.polygon, &start.point.x, &goal.point.x, &detour->filter,
                            polygons.data(), &count, MostPolygons);
    if (count == 0) return {};
    // Part of the way at least, when the goal lies on an island.
    if (dtPolyRef last = polygons[static_cast<std::size_t>(count - 1)]; last != goal.polygon) {
        Vector3 reachable;
        detour->query->closestPointOnPoly(last, &goal.point.x, &reachable.x, nullptr);
        goal.point = reachable;
    }
    std::array<Vector3, MostCorners> corners;
    int cornerCount = 0;
    detour->query->findStraightPath(&start.point.x, &goal.point.x, polygons.data(), count, &corners[0].x, nullptr,
                                    nullptr, &cornerCount, MostCorners);
    // The first corner is the start itself and is left out. With fewer than two there is no corner
    // to turn at, so the goal alone is the way.
    if (cornerCount < 2) return {goal.point};
    return {corners.begin() + 1, corners.begin() + cornerCount};
}

Vector3 NavigationMesh::Slide(Vector3 from, Vector3 to) const {
    Place start = detour->FindPlace(from, 1);
    if (!start.polygon) return to;
    std::array<dtPolyRef, 32> visited;
    int count = 0;
    Vector3 result = to, goal = to.WithY(start.point.y);
    detour->query->moveAlongSurface(start.polygon, &start.point.x, &goal.x, &detour->filter, &result.x, visited.data(),
                                    &count, static_cast<int>(visited.size()));
    return result;
}

bool NavigationMesh::IsFree(Vector3 from, Vector3 to) const {
    Place start = detour->FindPlace(from, 1);
    float way = 0;
    Vector3 normal;
    std::array<dtPolyRef, 32> passed;
    int count = 0;
    detour->query->raycast(start.polygon, &start.point.x, &to.x, &detour->filter, &way, &normal.x, passed.data(),
                           &count, static_cast<int>(passed.size()));
    // Detour gives the share of the line that lies before the first edge, or a huge number if it
    // meets none. Without a start polygon the call fails and the 0 stays, which counts as not
    // free.
    return way > 1;
}

}

#pragma once

#include <memory>
#include <span>

#include "engine/render/RoomMesh.h"
#include "engine/render/bake/RoomPieces.h"
#include "engine/render/bake/SkyLight.h"

namespace Engine {

// Merges the pieces of a room into one mesh and bakes the light into its corners.
class RoomBaker {
public:
    static std::unique_ptr<RoomMesh> Bake(const std::vector<RoomPieces::Triangle>& pieces, const WorldLight& world);
    // The same into an empty mesh, on any thread.
    static void BakeInto(RoomMesh& mesh, const std::vector<RoomPieces::Triangle>& pieces, const WorldLight& world);

private:
    using Triangle = RoomPieces::Triangle;
    using Corner = RoomPieces::Corner;

    struct Point {
        Corner corner;
        bool isGlowing;
        Vector3 light;
    };

    RoomBaker(RoomMesh& mesh, const std::vector<Triangle>& pieces, const WorldLight& world);

    // Leaves out what no place of the camera shows.
    void KeepSeen();
    // Tiles are cut where the light on them changes, as beside walls.
    void CutFloors();
    bool HasUnevenLight(std::span<const Triangle> tile) const;
    bool IsInReach(const Triangle& triangle) const;
    void Join();
    void MeasureLight();
    void Write();
    void WriteCaster();

    const std::vector<Triangle>& pieces;
    const WorldLight& world;
    SkyLight sky;
    Bounds tiles;
    std::vector<Triangle> seen;
    std::vector<Point> points;
    std::vector<std::uint32_t> triangles;
    RoomMesh& mesh;
};

}

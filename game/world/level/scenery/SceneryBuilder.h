#pragma once

#include <memory>
#include <random>
#include <string>
#include <vector>

#include "game/world/level/scenery/RoomPlan.h"

namespace Tolvane {

using namespace Engine;

// Puts a room together from the pieces of its kit.
//
//          gate
//     +----    ----+
//     |            |   The hero comes in by a lane: narrow enough for both of its walls to be in the picture. In small
//     |            |   rooms it reaches inside and takes the near corners away.
//     +--+      +--+
//        | lane |
//        +------+
class SceneryBuilder {
public:
    explicit SceneryBuilder(const RoomPlan& plan);

    std::unique_ptr<SceneObject> Build();

private:
    static constexpr float Tile = RoomPlan::TileSize;
    static constexpr float WallDistance = 0.36f;  // from the last tile to the wall's middle line
    static constexpr float GateHalf = 2.15f;
    static constexpr float CornerCut = 2.05f;  // from the corner to the posts of a cut corner
    static constexpr float PostDistance = 9;
    static constexpr float LaneHalf = 4;
    static constexpr int LaneRowsBefore = 2, LaneRowsInside = 2;
    static constexpr float LaneStart = -Tile * LaneRowsBefore;

    SceneObject* Place(const std::string& name, Vector3 position, float turn = 0, float scale = 1);
    float Chance(float low, float high);
    void FitGround();
    void PlacePieces();

    // SceneryWalls.cpp
    void BuildSideWalls();
    void BuildSideWall(float x, int firstRow, int endRow);
    void BuildFarWall();
    void BuildNearWall();
    void CutCorner(float side, float z, float inwards, const char* diagonal);

    // SceneryFloor.cpp
    void LayFloor();
    void LayTile(int column, int row);
    void LaySoftGround(Vector3 place, int column, int row, float turn);
    void LaySideGround(Vector3 place, int column, int row, float width);
    bool IsSideGround(int column, int row) const;
    int AddGround(int firstRow);
    void AddGroundBox(Vector3 nearLeft, Vector2 size);
    void LayPlates(Vector3 middle, Vector3 size);
    void StretchPlate(const SceneObject& original, Vector3 middle, Vector3 size, float ledge);

    // SceneryStrewing.cpp
    void StrewInside();
    void StrewOutside();
    void LineShores();
    void LineShore(float wall, float z, float turn);
    void LeanOnWall(const RoomScatter& scatter, Vector3 corner, Vector3 along, float length, Vector3 inwards);
    void StrewOnSoftGround(const RoomScatter& scatter);
    void StrewAlongPath(const RoomScatter& scatter, float start, float direction);
    void StrewBesideWalls(const RoomScatter& scatter);
    static int Count(const RoomScatter& scatter, float length);
    void Strew(const RoomScatter& scatter, Vector3 place);
    void PlaceStrewn(const RoomScatter& scatter, Vector3 place);
    // How much room a spot needs to pieces, to people and chests, and to what was strewn before.
    struct Clearance {
        float toPieces, toPeople, toStrewn;
    };
    bool IsFree(Vector3 place, Clearance clearance) const;
    bool HasHoles() const { return plan.floor.find('_') != plan.floor.npos; }
    bool IsHole(Vector3 place) const;
    bool LeansOnWall(const Spot& spot) const;
    bool IsTaken(Vector3 place) const;

    const RoomPlan& plan;
    const RoomKit& kit;
    const float half, depth;
    const int firstWideRow;  // where the room has its whole width
    const float laneEnd;     // the same in metres
    const std::uint32_t seed;
    std::minstd_rand generator;
    std::unique_ptr<SceneObject> root;
    SceneObject *joints = nullptr, *edge = nullptr;  // plates to be laid below the floor
    std::vector<Vector3> softGround;                 // middles of its tiles
    std::vector<Vector3> strewn;
};

}

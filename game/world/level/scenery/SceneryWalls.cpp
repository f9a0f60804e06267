/*
 * Sets up the walls of the room and its lane, with posts over ends and joints. Side walls go by
 * tile rows; the far wall leaves the gate open and the near wall leaves the lane open. Those two
 * hand cut corners to CutCorner, and the room's side walls leave out a row at each end to make
 * space for them. The wall lines lie WallDistance outside the floor.
 */
#include <cmath>

#include "game/world/level/scenery/SceneryBuilder.h"

namespace Tolvane {

using namespace Engine;

void SceneryBuilder::BuildSideWalls() {
    int cut = plan.hasCutCorners ? 1 : 0;
    float length = depth - laneEnd;
    // Posts about 9 m apart: a length of 24 gives lround(2.67) = 3 sections and two posts between
    // them, each moved to the nearest tile border, where wall pieces meet. A short wall has one
    // section and no post.
    int sections = std::max(static_cast<int>(std::lround(length / PostDistance)), 1);
    for (float side : {-1.0f, 1.0f}) {
        BuildSideWall(side * (half + WallDistance), firstWideRow + cut, plan.Rows() - cut);
        BuildSideWall(side * (LaneHalf + WallDistance), -LaneRowsBefore, firstWideRow);
        for (int post = 1; post < sections; ++post) {
            float distance = length * static_cast<float>(post) / static_cast<float>(sections);
            Place(kit.post, {side * (half + WallDistance), 0, laneEnd + Tile * std::round(distance / Tile)});
        }
    }
}

void SceneryBuilder::BuildSideWall(float x, int firstRow, int endRow) {
    for (int row = firstRow; row < endRow; ++row)
        Place(row % 2 ? "wall-2" : "wall-1", {x, 0, Tile * (static_cast<float>(row) + 0.5f)}, x > 0 ? 90 : -90);
}

// Whole pieces from the corners; the last one beside the gate is cut to fit.
void SceneryBuilder::BuildFarWall() {
    float z = depth + WallDistance;
    for (float side : {-1.0f, 1.0f}) {
        float x = half - (plan.hasCutCorners ? Tile : 0);
        for (int piece = 0; x - Tile > GateHalf; x -= Tile, ++piece)
            Place(piece % 2 ? "wall-2" : "wall-1", {side * (x - Tile / 2), 0, z});
        // With x down at 4 the rest is 1.85, filled by a piece whose middle is 0.925 from the
        // gate's edge; a rest of 0.1 or less gets nothing.
        float rest = x - GateHalf;
        if (rest > 1) Place("wall-185", {side * (GateHalf + 0.925f), 0, z});
        else if (rest > 0.1f) Place("wall-085", {side * (GateHalf + 0.425f), 0, z});
        if (plan.hasCutCorners) CutCorner(side, z, -1, "wall-2");
        else Place(kit.post, {side * (half + WallDistance), 0, z});
    }
}

// Low, or it would hide the floor: the end of the lane, and what lies to both sides of it.
void SceneryBuilder::BuildNearWall() {
    for (float x = -LaneHalf + Tile / 2; x < LaneHalf; x += Tile)
        Place("wall-low", {x, 0, LaneStart - WallDistance}, 180);
    float z = laneEnd - WallDistance, lanePost = LaneHalf + WallDistance;
    for (float side : {-1.0f, 1.0f}) {
        Place(kit.post, {side * lanePost, 0, LaneStart - WallDistance});
        Place(kit.post, {side * lanePost, 0, z});
        float corner = half + WallDistance;
        if (plan.hasCutCorners) {
            CutCorner(side, z, 1, "wall-low");
            corner -= CornerCut;
        } else {
            Place(kit.post, {side * corner, 0, z});
        }
        // As many as fit; the posts cover what is missing.
        constexpr float tolerance = 0.1f;
        int pieces = static_cast<int>((corner - lanePost + tolerance) / Tile);
        // Middle of the first piece, so that what is left over is shared equally between both
        // ends.
        float first = (lanePost + corner - Tile * static_cast<float>(pieces - 1)) / 2;
        for (int piece = 0; piece < pieces; ++piece)
            Place("wall-low", {side * (first + Tile * static_cast<float>(piece)), 0, z}, 180);
    }
}

void SceneryBuilder::CutCorner(float side, float z, float inwards, const char* diagonal) {
    float x = half + WallDistance;
    Place(kit.post, {side * x, 0, z + inwards * CornerCut});
    Place(kit.post, {side * (x - CornerCut), 0, z});
    // The signs mirror the turn: 45 at the far corner on the positive side, -45 at the near one.
    Place(diagonal, {side * (x - CornerCut / 2), 0, z + inwards * CornerCut / 2}, -45 * side * inwards);
}

}

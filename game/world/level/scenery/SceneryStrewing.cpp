/*
 * Scatters the kit's small pieces at random, inside the room and around it. Inside, candidates
 * along the walls and on soft tiles must pass IsFree, which keeps them off holes, placed pieces,
 * chests, enemies and what was strewn before; outside, Strew keeps the hero's way and the spots in
 * the plan clear. Both end in PlaceStrewn, which records the place for later checks. The soft
 * tiles come from LayFloor, so the floor must be laid first. A candidate that fails is dropped,
 * not tried again.
 */
#include <algorithm>
#include <cmath>

#include "engine/scene/SceneObject.h"
#include "game/world/level/scenery/SceneryBuilder.h"

namespace Tolvane {

using namespace Engine;

void SceneryBuilder::StrewInside() {
    constexpr float corner = 0.6f, cutCorner = 2.6f, exitHalf = 2.9f;  // of the ring before the gate
    float far = plan.hasCutCorners ? cutCorner : corner,
          near = plan.hasCutCorners && firstWideRow == 0 ? cutCorner : corner;
    for (const RoomScatter& scatter : kit.alongWalls)
        for (float side : {-1.0f, 1.0f}) {
            Vector3 inwards{-side, 0, 0};
            LeanOnWall(scatter, {side * half, 0, laneEnd + near}, Vector3::Forward, depth - laneEnd - near - far,
                       inwards);
            LeanOnWall(scatter, {side * LaneHalf, 0, LaneStart + corner}, Vector3::Forward,
                       laneEnd - LaneStart - corner, inwards);
            // Along the far wall from the corner to 2.9 m before the middle: with half 12 and a
            // plain corner, 12 - 0.6 - 2.9 leaves 8.5 m. In a narrow room the length can fall to
            // zero or below, and LeanOnWall then places nothing.
            LeanOnWall(scatter, {side * (half - far), 0, depth}, inwards, half - far - exitHalf, Vector3::Back);
        }
    for (const RoomScatter& scatter : kit.onSoftGround) StrewOnSoftGround(scatter);
}

void SceneryBuilder::StrewOutside() {
    for (const RoomScatter& scatter : kit.behindGate) StrewAlongPath(scatter, depth, 1);
    LineShores();
    for (const RoomScatter& scatter : kit.besideWalls) StrewBesideWalls(scatter);
    for (const RoomScatter& scatter : kit.beforeEntrance) StrewAlongPath(scatter, 0, -1);
}

void SceneryBuilder::LineShores() {
    constexpr float behindWall = 0.4f;
    if (kit.shore.empty()) return;
    LineShore(half, depth + behindWall, 0);
    if (kit.hasNearShore) LineShore(LaneHalf, -behindWall, 180);
}

// Only wide windows show how it goes on, in pieces that are fewer and wider.
void SceneryBuilder::LineShore(float wall, float z, float turn) {
    constexpr float fromWall = 1.2f, seenByPhones = 8, reach = 30, shortest = 1.5f, longest = 2.1f;
    for (float side : {-1.0f, 1.0f})
        for (float way = fromWall, width = 1; way < reach; way += width * Chance(shortest, longest)) {
            // Set before the loop's step uses it, so a wide piece also pushes the next one
            // farther: after one at 9 m the next follows 3.6 to 5.04 m on, not 1.5 to 2.1.
            width = way < seenByPhones ? 1 : 2.4f;
            float lean = Chance(-12, 12), scale = Chance(0.85f, 1.15f);
            if (SceneObject* piece = Place(kit.shore, {side * (wall + way), kit.shoreHeight, z}, turn + lean, scale))
                piece->SetLocalScale(piece->LocalScale() * Vector3{width, 1, width});
        }
}

// One, two or three side by side, then nothing for a while.
void SceneryBuilder::LeanOnWall(const RoomScatter& scatter, Vector3 corner, Vector3 along, float length,
                                Vector3 inwards) {
    constexpr float sideBySide = 1.05f;
    constexpr int mostTogether = 3;
    constexpr Clearance clearance{.toPieces = 2.7f, .toPeople = 1.8f, .toStrewn = 1};
    int together = 0;
    for (float way = 0; way < length;) {
        Vector3 place = corner + along * way + inwards * Chance(scatter.distance.x, scatter.distance.y);
        bool isFree = IsFree(place, clearance);
        if (isFree) PlaceStrewn(scatter, place);
        // The third in a row ends the group, as 3 < 3 fails; so does a place that is not free. A
        // follower comes 1.05 m on, just over the 1 m that IsFree wants to strewn pieces.
        bool isFollowed = isFree && ++together < mostTogether && Chance(0, 1) < 0.5f;
        way += isFollowed ? sideBySide : Chance(3, 6);
        if (!isFollowed) together = 0;
    }
}

void SceneryBuilder::StrewOnSoftGround(const RoomScatter& scatter) {
    constexpr float fromMiddle = 0.8f;
    constexpr Clearance clearance{.toPieces = 1.4f, .toPeople = 1, .toStrewn = 1.1f};
    for (Vector3 tile : softGround) {
        // perTile is the chance of a try on each tile: at 1 no tile is skipped, at 0.25 about
        // three in four are.
        if (Chance(0, 1) > scatter.perTile) continue;
        Vector3 place = tile + Vector3{Chance(-fromMiddle, fromMiddle), 0, Chance(-fromMiddle, fromMiddle)};
        if (IsFree(place, clearance)) PlaceStrewn(scatter, place);
    }
}

void SceneryBuilder::StrewAlongPath(const RoomScatter& scatter, float start, float direction) {
    float width = half + scatter.aside;
    for (int i = Count(scatter, 2 * width); i > 0; --i) {
        float distance = Chance(scatter.distance.x, scatter.distance.y);
        Strew(scatter, {Chance(-width, width), 0, start + direction * distance});
    }
}

void SceneryBuilder::StrewBesideWalls(const RoomScatter& scatter) {
    constexpr float before = 5;
    for (float side : {-1.0f, 1.0f})
        for (int i = Count(scatter, depth + before); i > 0; --i)
            Strew(scatter, {side * (half + Chance(scatter.distance.x, scatter.distance.y)), 0, Chance(-before, depth)});
}

int SceneryBuilder::Count(const RoomScatter& scatter, float length) {
    // The strip's area in tiles times perTile, cut down to a whole number: ten tiles at 0.25 give
    // 2, and a strip worth less than one piece gives none.
    return static_cast<int>(length * (scatter.distance.y - scatter.distance.x) / (Tile * Tile) * scatter.perTile);
}

void SceneryBuilder::Strew(const RoomScatter& scatter, Vector3 place) {
    constexpr float pathHalf = 1.9f, besideLane = 1.2f;
    // Around the lane the free way is 5.2 m to each side, elsewhere 1.9 m, which keeps the path
    // beyond the gate open.
    bool isAtLane = place.z < laneEnd && place.z > LaneStart - besideLane;
    bool isOnTheWay = std::abs(place.x) < (isAtLane ? LaneHalf + besideLane : pathHalf);
    if (!isOnTheWay && !IsTaken(place)) PlaceStrewn(scatter, place);
}

void SceneryBuilder::PlaceStrewn(const RoomScatter& scatter, Vector3 place) {
    // The 0.01 keeps the highest draw below the size: three pieces give 0 to 2.99, so index 0, 1
    // or 2. The list must hold at least one.
    auto kind = static_cast<std::size_t>(Chance(0, static_cast<float>(scatter.pieces.size()) - 0.01f));
    float turn = Chance(-scatter.turn, scatter.turn), scale = Chance(scatter.scale.x, scatter.scale.y);
    Place(scatter.pieces[kind], place.WithY(scatter.height), turn, scale);
    strewn.push_back(place);
}

bool SceneryBuilder::IsFree(Vector3 place, Clearance clearance) const {
    auto isNear = [&](Vector3 other, float distance) { return Distance(other, place) < distance; };
    if (IsHole(place)) return false;
    // A piece that leans on a wall lets others come up to 1.05 m, so that things can stand beside
    // it there; out in the room the whole clearance holds.
    for (const RoomPlan::Piece& piece : plan.pieces)
        for (const Spot& spot : piece.at)
            if (isNear(spot.Position(), LeansOnWall(spot) ? std::min(clearance.toPieces, 1.05f) : clearance.toPieces))
                return false;
    for (const RoomPlan::Chest& chest : plan.chests)
        if (isNear(chest.at.Position(), clearance.toPeople)) return false;
    for (const RoomPlan::Enemy& enemy : plan.enemies) {
        if (enemy.path.empty() && isNear(enemy.at.Position(), clearance.toPeople)) return false;
        for (Vector2 corner : enemy.path)
            if (isNear({corner.x, 0, corner.y}, clearance.toPeople)) return false;
    }
    return std::ranges::none_of(strewn, [&](Vector3 other) { return isNear(other, clearance.toStrewn); });
}

bool SceneryBuilder::IsHole(Vector3 place) const {
    // Clamped, so a place outside the grid is judged by the nearest tile: in the lane before the
    // room, z = -1 gives row 0.
    int column = std::clamp(static_cast<int>((place.x + half) / Tile), 0, plan.Columns() - 1);
    int row = std::clamp(static_cast<int>(place.z / Tile), 0, plan.Rows() - 1);
    return plan.Tile(column, row) == '_';
}

bool SceneryBuilder::LeansOnWall(const Spot& spot) const {
    constexpr float reach = 1;
    return std::abs(spot.x) > half - reach || spot.z > depth - reach;
}

// Cranes and windmills outside the walls keep their place to themselves.
bool SceneryBuilder::IsTaken(Vector3 place) const {
    constexpr float keptFree = 2.2f;
    auto isNear = [&](const Spot& spot) { return Distance(spot.Position(), place) < keptFree * spot.scale; };
    for (const RoomPlan::Piece& piece : plan.pieces)
        if (std::ranges::any_of(piece.at, isNear)) return true;
    return std::ranges::any_of(plan.items,
                               [&](const RoomPlan::Item& item) { return std::ranges::any_of(item.at, isNear); });
}

}

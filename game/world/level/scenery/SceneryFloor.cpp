#include <algorithm>
#include <cmath>

#include "engine/scene/ComponentType.h"
#include "engine/scene/Layers.h"
#include "engine/scene/TemplateReader.h"
#include "game/world/level/scenery/SceneryBuilder.h"

namespace Tolvane {

using namespace Engine;

namespace {

std::string PlainTile(int number) { return "floor-plain-" + std::to_string(std::abs(number) % 3 + 1); }

}

void SceneryBuilder::LayFloor() {
    for (int row = -LaneRowsBefore; row < plan.Rows(); ++row)
        for (int column = 0; column < plan.Columns(); ++column) LayTile(column, row);
    // The hero comes from somewhere, and the gate leads on.
    constexpr float beyondWall = 1.8f, PathSide = 1.4f;
    for (int step = 0; step < 4; ++step) {
        float distance = beyondWall + Tile * static_cast<float>(step);
        Place(PlainTile(step), {0, 0.01f, depth + distance});
        if (step > 0)
            for (float side : {-1.0f, 1.0f}) Place("path-post", {side * PathSide, -0.06f, depth + distance});
        Place(PlainTile(step), {0, 0.01f, LaneStart - distance});
    }
    AddGroundBox({-LaneHalf, 0, LaneStart}, {2 * LaneHalf, laneEnd - LaneStart});
    for (int row = firstWideRow; row < plan.Rows(); row += AddGround(row)) {
    }
    for (SceneObject* plate : {joints, edge})
        if (plate) TemplateBuilder::Remove(*plate);
}

// The lane goes on before the room as if it were mirrored there. Where it is narrower than a tile, the tile is cut.
void SceneryBuilder::LayTile(int column, int row) {
    float left = -half + Tile * static_cast<float>(column), right = left + Tile;
    if (row < firstWideRow) {
        left = std::max(left, -LaneHalf);
        right = std::min(right, LaneHalf);
        if (right <= left) return;
    }
    float width = right - left;
    Vector3 place{(left + right) / 2, 0, Tile * (static_cast<float>(row) + 0.5f)};
    bool isCut = width < Tile;
    char kind = plan.Tile(column, row < 0 ? -1 - row : row);
    if (isCut || (kind == '.' && IsSideGround(column, row))) return LaySideGround(place, column, row, width);
    switch (kind) {
        case '_': return;
        case 'd': Place("floor-pattern", place); return;
        case 's': LaySoftGround(place, column, row, 0); return;
        case 't': LaySoftGround(place, column, row, 90); return;
        default: Place(PlainTile(column * 2 + row + column * row % 2), place);
    }
}

// Nearly all along the walls, and some a little farther in: dark sides, a pale middle.
bool SceneryBuilder::IsSideGround(int column, int row) const {
    constexpr float middleHalf = 2.5f;
    float fromMiddle = std::abs(-half + Tile * (static_cast<float>(column) + 0.5f));
    bool isAtWall = fromMiddle + Tile > (row < firstWideRow ? LaneHalf : half);
    auto pattern = (seed + static_cast<std::uint32_t>((row + 8) / 2 * 7 + column * 3)) % 10;
    return pattern < (isAtWall ? 9u : fromMiddle > middleHalf ? 3u : 0u);
}

void SceneryBuilder::LaySideGround(Vector3 place, int column, int row, float width) {
    bool hasOwnKind = kit.Piece("floor-side") != nullptr;
    if (!hasOwnKind && width == Tile) return LaySoftGround(place, column, row, 0);
    softGround.push_back(place);
    if (SceneObject* tile = Place(hasOwnKind ? "floor-side" : "floor-soft", place))
        tile->SetLocalScale({width / Tile, 1, 1});
}

// Soft ground that has a calm second kind is mixed and turned; one without lies as it was drawn.
void SceneryBuilder::LaySoftGround(Vector3 place, int column, int row, float turn) {
    softGround.push_back(place);
    int mix = column + row + column * row / 3;
    bool hasCalmKind = kit.Piece("floor-soft-2") != nullptr;
    if (!hasCalmKind) Place("floor-soft", place, turn);
    else Place(mix % 3 ? "floor-soft-2" : "floor-soft", place, static_cast<float>(90 * ((column * 3 + row * 5) % 4)));
}

// What one stands on: a box for each unbroken run of tiles, over as many rows as have the same holes. Answers how
// many.
int SceneryBuilder::AddGround(int firstRow) {
    auto holes = [&](int row) {
        std::vector<bool> line;
        for (int column = 0; column < plan.Columns(); ++column) line.push_back(plan.Tile(column, row) == '_');
        return line;
    };
    std::vector<bool> pattern = holes(firstRow);
    int rows = 1;
    while (firstRow + rows < plan.Rows() && holes(firstRow + rows) == pattern) ++rows;
    for (int column = 0; column < plan.Columns(); ++column) {
        int first = column;
        while (column < plan.Columns() && !pattern[static_cast<std::size_t>(column)]) ++column;
        if (column > first)
            AddGroundBox({-half + Tile * static_cast<float>(first), 0, Tile * static_cast<float>(firstRow)},
                         Vector2{static_cast<float>(column - first), static_cast<float>(rows)} * Tile);
    }
    return rows;
}

void SceneryBuilder::AddGroundBox(Vector3 nearLeft, Vector2 size) {
    constexpr float thickness = 1;
    SceneObject& ground = TemplateBuilder::AddChild(*root, "Ground");
    ground.SetLayer(Layers::Number("Ground"));
    ground.SetLocalPosition(nearLeft + Vector3{size.x, -thickness, size.y} / 2);
    ground.SetLocalScale({size.x, thickness, size.y});
    if (const ComponentType* box = ComponentType::Find("BoxCollider")) ground.AddComponent(*box);
    LayPlates(ground.LocalPosition(), ground.LocalScale());
}

// The colour that shows between the tiles, and a ledge around them. Where holes are as dark as shadows, the ledge has a
// light edge.
void SceneryBuilder::LayPlates(Vector3 middle, Vector3 size) {
    constexpr float edgeWidth = 0.12f;
    if (joints) StretchPlate(*joints, middle, size, WallDistance);
    if (edge && HasHoles()) StretchPlate(*edge, middle, size, WallDistance + edgeWidth);
}

void SceneryBuilder::StretchPlate(const SceneObject& original, Vector3 middle, Vector3 size, float ledge) {
    Vector3 reach = size / 2 + Vector3{ledge, 0, ledge}, low = middle - reach, high = middle + reach;
    // Beyond the walls nothing shows.
    constexpr float out = WallDistance;
    low = {std::max(low.x, -half - out), 0, std::max(low.z, LaneStart - out)};
    high = {std::min(high.x, half + out), 0, std::min(high.z, depth + out)};
    SceneObject& plate = TemplateBuilder::AddCopy(*root, original);
    plate.SetLocalPosition(((low + high) / 2).WithY(original.LocalPosition().y));
    plate.SetLocalScale((high - low).WithY(1));
}

}

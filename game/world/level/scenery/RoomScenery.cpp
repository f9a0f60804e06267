#include <cmath>
#include <random>

#include "engine/core/Log.h"
#include "engine/scene/Cloner.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Resources.h"
#include "engine/scene/TemplateReader.h"
#include "game/services/SaveRecords.h"
#include "game/world/level/scenery/RoomPlan.h"

namespace Tolvane {

using namespace Engine;

SceneObject* RoomKit::Piece(const std::string& name) const {
    SceneObject* own = Resources::LoadTemplate("model:pieces/" + pieces + "/" + name);
    return own ? own : Resources::LoadTemplate("model:pieces/common/" + name);
}

namespace {

// Puts a room together from the pieces of its kit.
class SceneryBuilder {
public:
    explicit SceneryBuilder(const RoomPlan& plan)
        : plan(plan),
          kit(*plan.kit),
          half(plan.size.x / 2),
          depth(plan.size.y),
          generator(static_cast<std::uint32_t>(HashOf(plan.Path()))) {}

    std::unique_ptr<SceneObject> Build() {
        FitGround();
        BuildSideWalls();
        BuildFarWall();
        BuildNearWall();
        PlacePieces();
        LayFloor();
        for (const RoomScatter& scatter : kit.behindGate) StrewAlongPath(scatter, depth, 1);
        if (plan.ground.empty()) {  // other grounds are wet
            for (const RoomScatter& scatter : kit.besideWalls) StrewBesideWalls(scatter);
            for (const RoomScatter& scatter : kit.beforeEntrance) StrewAlongPath(scatter, 0, -1);
        }
        return std::move(root);
    }

private:
    static constexpr float Tile = RoomPlan::TileSize;
    static constexpr float WallDistance = 0.36f;  // from the last tile to the wall's middle line
    static constexpr float GateHalf = 2.15f;
    static constexpr float CornerCut = 2.05f;  // from the corner to the posts of a cut corner
    static constexpr float PostDistance = 9;

    SceneObject* Place(const std::string& name, Vector3 position, float turn = 0, float scale = 1) {
        SceneObject* piece = kit.Piece(name);
        if (!piece) return nullptr;
        SceneObject& placed = TemplateBuilder::AddCopy(*root, *piece);
        placed.SetLocalPosition(position);
        placed.SetLocalEulerAngles({0, 180 + turn, 0});
        placed.SetLocalScale(placed.LocalScale() * scale);
        return &placed;
    }
    float Chance(float low, float high) {
        return low + (high - low) * static_cast<float>(generator()) / static_cast<float>(std::minstd_rand::max());
    }

    // The ground brings the light and the land around. What lies behind the gate moves with it.
    void FitGround() {
        SceneObject* ground = Resources::LoadTemplate(plan.ground.empty() ? kit.ground : plan.ground);
        root = ground ? Cloner().Copy(*ground, true) : TemplateBuilder::Begin("");
        root->SetName(plan.Name());
        if (!ground) Log::Error("[Content] {}: the room's kit has no ground", plan.FileName());
        joints = root->FindChild("Joints");
        if (SceneObject* behind = root->FindChild("Behind Gate")) behind->SetLocalPosition({0, 0, depth});
    }

    void BuildSideWalls() {
        int sections = std::max(static_cast<int>(std::lround(depth / PostDistance)), 1);
        for (float side : {-1.0f, 1.0f}) {
            float x = side * (half + WallDistance);
            for (int row = 0; row < plan.Rows(); ++row) {
                bool isCut = plan.hasCutCorners && (row == 0 || row == plan.Rows() - 1);
                if (!isCut)
                    Place(row % 2 ? "wall-2" : "wall-1", {x, 0, Tile * (static_cast<float>(row) + 0.5f)}, 90 * side);
            }
            for (int post = 1; post < sections; ++post)
                Place(
                    "post",
                    {x, 0, Tile * std::round(depth / Tile * static_cast<float>(post) / static_cast<float>(sections))});
        }
    }

    // Whole pieces from the corners; the last one beside the gate is cut to fit.
    void BuildFarWall() {
        float z = depth + WallDistance;
        for (float side : {-1.0f, 1.0f}) {
            float x = half - (plan.hasCutCorners ? Tile : 0);
            for (int piece = 0; x - Tile > GateHalf; x -= Tile, ++piece)
                Place(piece % 2 ? "wall-2" : "wall-1", {side * (x - Tile / 2), 0, z});
            float rest = x - GateHalf;
            if (rest > 1) Place("wall-185", {side * (GateHalf + 0.925f), 0, z});
            else if (rest > 0.1f) Place("wall-085", {side * (GateHalf + 0.425f), 0, z});
            BuildCorner(side, z, -1, "wall-2");
        }
    }

    // Low, or it would hide the floor.
    void BuildNearWall() {
        int cut = plan.hasCutCorners ? 1 : 0;
        for (int column = cut; column < plan.Columns() - cut; ++column)
            Place("wall-low", {-half + Tile * (static_cast<float>(column) + 0.5f), 0, -WallDistance}, 180);
        for (float side : {-1.0f, 1.0f}) BuildCorner(side, -WallDistance, 1, "wall-low");
    }

    void BuildCorner(float side, float z, float inwards, const char* diagonal) {
        float x = half + WallDistance;
        if (!plan.hasCutCorners) {
            Place("post", {side * x, 0, z});
            return;
        }
        Place("post", {side * x, 0, z + inwards * CornerCut});
        Place("post", {side * (x - CornerCut), 0, z});
        Place(diagonal, {side * (x - CornerCut / 2), 0, z + inwards * CornerCut / 2}, -45 * side * inwards);
    }

    void PlacePieces() {
        for (const RoomPlan::Piece& piece : plan.pieces)
            for (const Spot& spot : piece.at)
                if (!Place(piece.name, spot.Position(piece.height), spot.turn, spot.scale)) {
                    Log::Error("[Content] {}:{}: there is no piece \"{}\"", plan.FileName(), piece.line, piece.name);
                    break;
                }
    }

    void LayFloor() {
        for (int row = 0; row < plan.Rows(); ++row)
            for (int column = 0; column < plan.Columns(); ++column) LayTile(column, row);
        // The hero comes from somewhere, and the gate leads on.
        constexpr float beyondWall = 1.8f;
        for (int step = 0; step < 4; ++step) {
            float distance = beyondWall + Tile * static_cast<float>(step);
            Place(PlainTile(step), {0, 0.01f, depth + distance});
            Place(PlainTile(step), {0, 0.01f, -distance});
        }
        for (int row = 0; row < plan.Rows(); row += AddGround(row)) {
        }
    }

    static std::string PlainTile(int number) { return "floor-plain-" + std::to_string(number % 3 + 1); }

    void LayTile(int column, int row) {
        Vector3 place{-half + Tile * (static_cast<float>(column) + 0.5f), 0, Tile * (static_cast<float>(row) + 0.5f)};
        switch (plan.Tile(column, row)) {
            case '_': return;
            case 'd': Place("floor-pattern", place); return;
            case 's': LaySoftGround(place, column, row, 0); return;
            case 't': LaySoftGround(place, column, row, 90); return;
            default: Place(PlainTile(column * 2 + row + column * row % 2), place);
        }
    }
    // Soft ground that has a calm second kind is mixed and turned; one without lies as it was drawn.
    void LaySoftGround(Vector3 place, int column, int row, float turn) {
        int mix = column + row + column * row / 3;
        bool hasCalmKind = kit.Piece("floor-soft-2") != nullptr;
        if (!hasCalmKind) Place("floor-soft", place, turn);
        else
            Place(mix % 3 ? "floor-soft-2" : "floor-soft", place,
                  static_cast<float>(90 * ((column * 3 + row * 5) % 4)));
    }

    // What one stands on: a box for each unbroken run of tiles, over as many rows as have the same holes. Answers how
    // many.
    int AddGround(int firstRow) {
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
            if (column > first) AddGroundBox(first, column - first, firstRow, rows);
        }
        return rows;
    }
    void AddGroundBox(int column, int columns, int row, int rows) {
        SceneObject& ground = TemplateBuilder::AddChild(*root, "Ground");
        ground.SetLayer(Layers::Number("Ground"));
        Vector3 size = Vector3{static_cast<float>(columns), 0.5f, static_cast<float>(rows)} * Tile;
        ground.SetLocalPosition({-half + Tile * static_cast<float>(column) + size.x / 2, -size.y / 2,
                                 Tile * static_cast<float>(row) + size.z / 2});
        ground.SetLocalScale(size);
        if (const ComponentType* box = ComponentType::Find("BoxCollider")) ground.AddComponent(*box);
        StretchJoints(ground.LocalPosition(), size);
    }
    // The colour that shows between the tiles, and a ledge around them.
    void StretchJoints(Vector3 middle, Vector3 size) {
        if (!joints) return;
        SceneObject& plate = areJointsLaid ? TemplateBuilder::AddCopy(*root, *joints) : *joints;
        areJointsLaid = true;
        plate.SetLocalPosition(middle.WithY(joints->LocalPosition().y));
        plate.SetLocalScale({size.x + 2 * WallDistance, 1, size.z + 2 * WallDistance});
    }

    void StrewAlongPath(const RoomScatter& scatter, float start, float direction) {
        constexpr float pathHalf = 1.9f, farther = 5;
        float width = half + farther;
        for (int i = Count(scatter, 2 * width); i > 0; --i) {
            float distance = Chance(scatter.distance.x, scatter.distance.y);
            Vector3 place{Chance(-width, width), scatter.height, start + direction * distance};
            if (std::abs(place.x) > pathHalf) Strew(scatter, place);
        }
    }
    void StrewBesideWalls(const RoomScatter& scatter) {
        constexpr float before = 5;
        for (float side : {-1.0f, 1.0f})
            for (int i = Count(scatter, depth + before); i > 0; --i)
                Strew(scatter, {side * (half + Chance(scatter.distance.x, scatter.distance.y)), scatter.height,
                                Chance(-before, depth)});
    }
    static int Count(const RoomScatter& scatter, float length) {
        return static_cast<int>(length * (scatter.distance.y - scatter.distance.x) / (Tile * Tile) * scatter.perTile);
    }
    void Strew(const RoomScatter& scatter, Vector3 place) {
        auto kind = static_cast<std::size_t>(Chance(0, static_cast<float>(scatter.pieces.size()) - 0.01f));
        float turn = Chance(-scatter.turn, scatter.turn), scale = Chance(scatter.scale.x, scatter.scale.y);
        if (!IsTaken(place)) Place(scatter.pieces[kind], place, turn, scale);
    }
    // Cranes and windmills outside the walls keep their place to themselves.
    bool IsTaken(Vector3 place) const {
        constexpr float keptFree = 2.2f;
        auto isNear = [&](const Spot& spot) { return Distance(spot.Position(place.y), place) < keptFree * spot.scale; };
        for (const RoomPlan::Piece& piece : plan.pieces)
            if (std::ranges::any_of(piece.at, isNear)) return true;
        return std::ranges::any_of(plan.items,
                                   [&](const RoomPlan::Item& item) { return std::ranges::any_of(item.at, isNear); });
    }

    const RoomPlan& plan;
    const RoomKit& kit;
    float half, depth;
    std::minstd_rand generator;
    std::unique_ptr<SceneObject> root;
    SceneObject* joints = nullptr;
    bool areJointsLaid = false;
};

std::unique_ptr<SceneObject> BuildNamed(std::string_view name) {
    RoomPlan* plan = Resources::Load<RoomPlan>(name);
    return plan && plan->kit ? plan->BuildScenery() : nullptr;
}
[[maybe_unused]] const bool isKnown = Resources::AddTemplateSource("scenery:", &BuildNamed);

}

std::unique_ptr<SceneObject> RoomPlan::BuildScenery() const { return SceneryBuilder(*this).Build(); }

}

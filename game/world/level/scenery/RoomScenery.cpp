/*
 * Turns a room plan into a scene: a loaded plan hands itself to SceneryBuilder, whose Build starts
 * from a copy of the kit's ground and adds walls, the plan's own pieces, floor and strewn scenery
 * under that one root. Kits fill their gaps from the kit they are like, and pieces a kit lacks
 * come from a common folder. One generator, seeded from the plan's path, feeds the random choices,
 * so the order of the steps is part of the result.
 */
#include "engine/core/Log.h"
#include "engine/scene/Cloner.h"
#include "engine/scene/Resources.h"
#include "engine/scene/TemplateReader.h"
#include "game/services/SaveRecords.h"
#include "game/world/level/scenery/SceneryBuilder.h"

namespace Tolvane {

using namespace Engine;

namespace {

// Wide rooms are made for running around in: they keep their near corners.
constexpr float WideRoom = 18;

std::unique_ptr<SceneObject> BuildNamed(std::string_view name) {
    RoomPlan* plan = Resources::Load<RoomPlan>(name);
    // The builder dereferences the kit at once, so a plan without one gives null here.
    return plan && plan->kit ? plan->BuildScenery() : nullptr;
}
[[maybe_unused]] const bool isKnown = Resources::AddTemplateSource("scenery:", &BuildNamed);

}

void RoomKit::OnLoaded() {
    if (!like) return;
    auto take = [&](auto field) {
        if ((this->*field).empty()) this->*field = like.Get()->*field;
    };
    for (auto text : {&RoomKit::pieces, &RoomKit::ground, &RoomKit::gate}) take(text);
    for (auto list : {&RoomKit::alongWalls, &RoomKit::onSoftGround, &RoomKit::behindGate, &RoomKit::besideWalls,
                      &RoomKit::beforeEntrance})
        take(list);
    // The three shore values go together: a kit that names its own shore keeps its own height and
    // near side too, even if those were left at their defaults.
    if (shore.empty()) {
        shore = like->shore;
        shoreHeight = like->shoreHeight;
        hasNearShore = like->hasNearShore;
    }
}

SceneObject* RoomKit::Piece(const std::string& name) const {
    SceneObject* own = Resources::LoadTemplate("model:pieces/" + pieces + "/" + name);
    return own ? own : Resources::LoadTemplate("model:pieces/common/" + name);
}

std::unique_ptr<SceneObject> RoomPlan::BuildScenery() const { return SceneryBuilder(*this).Build(); }

SceneryBuilder::SceneryBuilder(const RoomPlan& plan)
    : plan(plan),
      kit(*plan.kit),
      half(plan.size.x / 2),
      depth(plan.size.y),
      firstWideRow(plan.size.x < WideRoom ? LaneRowsInside : 0),
      laneEnd(Tile * static_cast<float>(firstWideRow)),
      seed(static_cast<std::uint32_t>(HashOf(plan.Path()))),
      generator(seed) {}

// LayFloor collects the soft tiles that StrewInside walks over, and takes away the joints and edge
// plates once they have been copied. Build hands root over at the end, so a builder serves for one
// room.
std::unique_ptr<SceneObject> SceneryBuilder::Build() {
    FitGround();
    BuildSideWalls();
    BuildFarWall();
    BuildNearWall();
    PlacePieces();
    LayFloor();
    StrewInside();
    StrewOutside();
    return std::move(root);
}

SceneObject* SceneryBuilder::Place(const std::string& name, Vector3 position, float turn, float scale) {
    SceneObject* piece = kit.Piece(name);
    if (!piece) return nullptr;
    SceneObject& placed = TemplateBuilder::AddCopy(*root, *piece);
    placed.SetLocalPosition(position);
    placed.SetLocalEulerAngles({0, 180 + turn, 0});
    placed.SetLocalScale(placed.LocalScale() * scale);
    return &placed;
}

float SceneryBuilder::Chance(float low, float high) {
    return low + (high - low) * static_cast<float>(generator()) / static_cast<float>(std::minstd_rand::max());
}

// The ground brings the light and the land around. What lies behind the gate moves with it.
void SceneryBuilder::FitGround() {
    SceneObject* ground = Resources::LoadTemplate(kit.ground);
    root = ground ? Cloner().Copy(*ground, true) : TemplateBuilder::Begin("");
    root->SetName(plan.Name());
    if (!ground) Log::Error("[Content] {}: the room's kit has no ground", plan.FileName());
    joints = root->FindChild("Joints");
    edge = root->FindChild("Edge");
    if (SceneObject* behind = root->FindChild("Behind Gate")) behind->SetLocalPosition({0, 0, depth});
}

void SceneryBuilder::PlacePieces() {
    for (const RoomPlan::Piece& piece : plan.pieces)
        for (const Spot& spot : piece.at)
            if (!Place(piece.name, spot.Position(piece.height), spot.turn, spot.scale)) {
                // One report for each entry in the plan is enough: its other spots would miss the
                // same piece.
                Log::Error("[Content] {}:{}: there is no piece \"{}\"", plan.FileName(), piece.line, piece.name);
                break;
            }
}

}

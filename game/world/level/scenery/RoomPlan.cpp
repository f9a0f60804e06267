/*
 * Reads a room from its XML file and turns it into the data a level is set up from. Read fills the
 * fields, notes line numbers and checks the floor; Scene and Encounter each make one half of the
 * result. Two small templates load the plan by name and wrap one half each, and the ParseText for
 * rooms brings the halves together.
 */
#include "game/world/level/scenery/RoomPlan.h"

#include <sstream>

#include "engine/core/Log.h"
#include "engine/core/WholeFile.h"
#include "engine/scene/Resources.h"
#include "engine/scene/TemplateReader.h"
#include "game/rules/characters/CharacterData.h"
#include "game/rules/weapons/WeaponData.h"

namespace Tolvane {

using namespace Engine;

ENGINE_SETTINGS(RoomKit)
ENGINE_ASSET(RoomPlan, "levels", ".xml", &RoomPlan::Read)

namespace {

// The path goes unused, as the plan itself is loaded by name. Null is passed on, and ParseText
// takes it as a missing room.
std::unique_ptr<Asset> ReadSceneTemplate(const std::filesystem::path&, std::string_view name) {
    RoomPlan* plan = Resources::Load<RoomPlan>(name);
    if (!plan) return nullptr;
    auto layout = std::make_unique<RoomSceneTemplate>();
    layout->scene = plan->Scene();
    return layout;
}
std::unique_ptr<Asset> ReadEncounterTemplate(const std::filesystem::path&, std::string_view name) {
    RoomPlan* plan = Resources::Load<RoomPlan>(name);
    if (!plan) return nullptr;
    auto enemies = std::make_unique<RoomEncounterTemplate>();
    enemies->encounter = plan->Encounter();
    return enemies;
}
ENGINE_ASSET(RoomSceneTemplate, "levels", ".xml", &ReadSceneTemplate)
ENGINE_ASSET(RoomEncounterTemplate, "levels", ".xml", &ReadEncounterTemplate)

// Messages about the parts of a room name the line that the part stands on.
template <class T>
void NoteLines(std::vector<T>& parts, const XmlElement* list) {
    // Part i belongs to child i, so the reader must make exactly one part of each child, in order.
    // An absent list has no parts, and its null pointer is then never followed.
    for (std::size_t i = 0; i < parts.size(); ++i) parts[i].line = list->Children()[i].Line();
}

}

bool ParseText(std::string_view text, Spot& spot) {
    std::istringstream stream{std::string(text)};
    if (!(stream >> spot.x >> spot.z)) return false;
    // The text may end here. For "-2.5 13" the read fails before it touches the turn, so turn and
    // scale keep their values, 0 and 1 in a fresh Spot.
    if (!(stream >> spot.turn)) return stream.eof();
    if (!(stream >> spot.scale)) return stream.eof();
    // Only blanks may follow the scale: "1 2 90 1 7" is refused for its fifth number.
    return (stream >> std::ws).eof();
}

// Sets the room even when it returns false, with isMissing to tell. The scene half alone decides
// that; a missing encounter half does not count.
bool ParseText(std::string_view name, std::shared_ptr<RoomData>& room) {
    room = RoomData::CreateWithTemplates(Resources::Load<RoomSceneTemplate>(name),
                                         Resources::Load<RoomEncounterTemplate>(name));
    room->isMissing = !room->sceneTemplate;
    return !room->isMissing;
}

std::unique_ptr<Asset> RoomPlan::Read(const std::filesystem::path& file, std::string_view name) {
    // A file that cannot be read is treated as empty text.
    XmlElement element = XmlElement::Read(ReadWholeFile(file).value_or(""), file.string());
    if (element.IsEmpty()) return nullptr;
    auto plan = std::make_unique<RoomPlan>();
    plan->SetPath(std::string(name));
    // Needed before ReadTiles, whose error message names the file.
    plan->fileName = file.string();
    TemplateReader source(file.string());
    ReadFields(plan.get(), FieldsOf<RoomPlan>(), element, source);
    NoteLines(plan->pieces, element.Child("pieces"));
    NoteLines(plan->items, element.Child("items"));
    NoteLines(plan->chests, element.Child("chests"));
    NoteLines(plan->enemies, element.Child("enemies"));
    // Must follow ReadFields, which supplies the floor text and the size it is checked against.
    // Without a floor element the line of the room itself is passed.
    plan->ReadTiles(element.Child("floor") ? element.Child("floor")->Line() : element.Line());
    return plan;
}

void RoomPlan::ReadTiles(int line) {
    std::istringstream rows(floor);
    for (std::string row; std::getline(rows, row);) {
        // Blanks only help the eye: ". . d . . s" becomes "..d..s", six tiles.
        std::erase_if(row, [](char letter) { return std::isspace(static_cast<unsigned char>(letter)); });
        if (!row.empty()) tiles.push_back(row);
    }
    // A room may do without a floor text; Tile then answers plain everywhere.
    if (tiles.empty()) return;
    // With 2 m tiles, a size of 12 by 18 asks for 9 rows of 6 letters.
    bool fits = static_cast<int>(tiles.size()) == Rows();
    for (const std::string& row : tiles)
        fits = fits && static_cast<int>(row.size()) == Columns() && row.find_first_not_of(".dst_") == row.npos;
    if (fits) return;
    Log::Error("[Content] {}:{}: the floor must have {} rows of {} tiles, each one of . d s t _", fileName, line,
               Rows(), Columns());
    // One wrong row discards the whole pattern, so Tile finds either a complete grid or none.
    tiles.clear();
}

char RoomPlan::Tile(int column, int row) const {
    // The far row is stored first: of 9 rows, row 0 at the near wall is tiles[8]. Callers must
    // keep column and row within Columns() and Rows().
    return tiles.empty() ? '.' : tiles[static_cast<std::size_t>(Rows() - 1 - row)][static_cast<std::size_t>(column)];
}

RoomSceneData RoomPlan::Scene() const {
    RoomSceneData scene;
    scene.spawnPoint = spawn.Position();
    // Each spot becomes an entity of its own; those of one item share its hash and height.
    for (const Item& item : items)
        for (const Spot& spot : item.at)
            scene.itemEntities.push_back(
                {item.hash, spot.Position(item.height), spot.Rotation(), Vector3::One * spot.scale});
    for (const Chest& chest : chests) {
        ChestEntityData placed;
        placed.ChestType = chest.kind;
        placed.OpenDuration = chest.openDuration;
        placed.ChestDrops = chest.drops;
        placed.Position = chest.at.Position();
        placed.Rotation = chest.at.Rotation();
        scene.chestEntities.push_back(placed);
    }
    // The scenery is entered as a name made from the plan's path, the gate as the kit's template.
    // In a room 18 deep the gate stands at z 18.36, turned by 180 degrees. Without a kit both are
    // left out.
    if (kit) {
        constexpr float wallDistance = 0.36f;
        scene.roomCustomObjects.push_back({"room:scenery:" + Path(), {}, {}, Vector3::One});
        scene.roomCustomObjects.push_back(
            {kit->gate, {0, 0, size.y + wallDistance}, Quaternion::Euler({0, 180, 0}), Vector3::One});
    }
    return scene;
}

RoomEncounterData RoomPlan::Encounter() const {
    RoomEncounterData encounter;
    encounter.alertNearbyEnemiesOnDamage = alertDistance > 0;
    // At 0 the alert is off, and the distance keeps the default of RoomEncounterData.
    if (alertDistance > 0) encounter.nearbyEnemyAlertDistance = alertDistance;
    for (const Enemy& enemy : enemies) {
        EnemyEntityData placed;
        placed.EnemyType = enemy.kind;
        placed.Position = enemy.at.Position();
        placed.Rotation = enemy.at.Rotation();
        placed.Scale = Vector3::One * enemy.at.scale;
        placed.IsElite = enemy.isElite;
        // The second number of a path point is the depth, so y becomes z.
        for (Vector2 point : enemy.path) placed.PathPoints.push_back({point.x, 0, point.y});
        // A path overrides the place given in "at": with "1 11; 4 11" the enemy is put at x 1, z
        // 11. His rotation and scale still come from "at".
        if (!placed.PathPoints.empty()) placed.Position = placed.PathPoints.front();
        placed.DatabaseIndex = enemy.databaseIndex;
        encounter.enemyEntities.push_back(placed);
    }
    return encounter;
}

}

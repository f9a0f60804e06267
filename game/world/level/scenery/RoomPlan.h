#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "game/rules/campaign/RoomData.h"
#include "game/world/level/scenery/RoomKit.h"

namespace Tolvane {

using namespace Engine;

// Where something stands: "x z", and if need be how far it is turned to the right and how large it is: "x z turn
// scale". x is 0 in the middle of the room, z is 0 at the near wall. Unturned things look at the player.
struct Spot {
    float x = 0, z = 0, turn = 0, scale = 1;

    Vector3 Position(float height = 0) const { return {x, height, z}; }
    Quaternion Rotation() const { return Quaternion::Euler({0, 180 + turn, 0}); }
};
bool ParseText(std::string_view text, Spot& spot);

// A room as designers write it: content/levels/W1_L2_R1.xml.
//
//     <Room kit="Rooms/Harbour" size="12 18">
//         <floor>              one letter a tile of 2 m, the far end on top
//             . . d . . s      . plain   d decorated   s soft ground, t the same turned   _ a hole
//             ...
//         </floor>
//         <pieces>
//             <Piece name="ice-box" at="-3.5 7.4 3; 3.4 8.6 -4"/>
//         </pieces>
//         <enemies>
//             <Enemy kind="Pistol" at="-2.5 13"/>
//             <Enemy kind="Pistol" path="1 11; 4 11"/>
//         </enemies>
//         <chests>
//             <Chest at="4.5 16.5"/>
//             <Chest at="-4.5 16.5"><drops><Drop CurrencyType="Diamonds" Amount="5"/></drops></Chest>
//         </chests>
//     </Room>
//
// Walls, posts, the gate, the lane the hero comes in by, what leans on the walls and the land around follow from the
// size and the kit. The near corners belong to nobody: up to 4.5 m into the room, pieces keep to the middle 8 m. Two
// things stand together or 1.2 m apart: the hero needs 0.8 m, which nobody can tell by looking.
class RoomPlan : public Asset {
public:
    struct Piece {
        std::string name;
        std::vector<Spot> at;
        float height = 0;  // above the floor
        int line = 0;      // in the file, as below
        BOOST_DESCRIBE_CLASS(Piece, (), (name, at, height), (), ())
    };
    // A level item of the world, such as the windmill whose sails turn.
    struct Item {
        int hash = 0;
        std::vector<Spot> at;
        float height = 0;
        int line = 0;
        BOOST_DESCRIBE_CLASS(Item, (), (hash, at, height), (), ())
    };
    struct Enemy {
        EnemyType kind = EnemyType::Pistol;
        Spot at;
        std::vector<Vector2> path;  // patrolled in a circle; he starts between the first two points
        bool isElite = false;
        int databaseIndex = -1;
        int line = 0;
        BOOST_DESCRIBE_CLASS(Enemy, (), (kind, at, path, isElite, databaseIndex), (), ())
    };
    struct Chest {
        LevelChestType kind = LevelChestType::Standart;
        Spot at;
        float openDuration = 2;
        std::vector<DropData> drops;  // its own rewards, in place of its share of the level's
        int line = 0;
        BOOST_DESCRIBE_CLASS(Chest, (), (kind, at, openDuration, drops), (), ())
    };

    static constexpr float TileSize = 2;
    int Columns() const { return static_cast<int>(size.x / TileSize); }
    int Rows() const { return static_cast<int>(size.y / TileSize); }
    // Rows count from the near wall.
    char Tile(int column, int row) const;

    RoomSceneData Scene() const;
    RoomEncounterData Encounter() const;
    // All that stands still, as a template: also "scenery:W1_L2_R1".
    std::unique_ptr<SceneObject> BuildScenery() const;
    const std::string& FileName() const { return fileName; }

    static std::unique_ptr<Asset> Read(const std::filesystem::path& file, std::string_view name);

    Ref<RoomKit> kit;
    Vector2 size{12, 16};
    Spot spawn{0, 2.4f};
    bool hasCutCorners = false;  // reads as a round room
    std::string floor;
    std::vector<Piece> pieces;
    std::vector<Item> items;
    std::vector<Chest> chests;
    std::vector<Enemy> enemies;
    float alertDistance = 0;  // a hit on one enemy wakes all that are no farther away
    BOOST_DESCRIBE_CLASS(RoomPlan, (),
                         (kit, size, spawn, hasCutCorners, floor, pieces, items, chests, enemies, alertDistance), (),
                         ())

private:
    void ReadTiles(int line);

    std::string fileName;
    std::vector<std::string> tiles;  // the far row first
};

}

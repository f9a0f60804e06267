#pragma once

#include <boost/describe/class.hpp>
#include <vector>

#include "engine/core/Fields.h"
#include "game/rules/campaign/DropData.h"
#include "game/rules/campaign/EnemyType.h"
#include "game/rules/campaign/LevelTypes.h"

namespace Tolvane {

using namespace Engine;

// What a room places, each with its position, rotation and scale.

// A level item of the room's world, such as a windmill that turns.
struct ItemEntityData {
    int Hash = 0;
    Vector3 Position;
    Quaternion Rotation;
    Vector3 Scale = Vector3::One;
    bool operator==(const ItemEntityData& other) const;
    BOOST_DESCRIBE_CLASS(ItemEntityData, (), (Hash, Position, Rotation, Scale), (), ())
};

struct ChestEntityData {
    bool IsInited = true;  // chests without it are ignored everywhere
    LevelChestType ChestType = LevelChestType::Standart;
    float OpenDuration = 3;
    std::vector<DropData> ChestDrops;  // the chest's own rewards, in place of its share of the level's
    Vector3 Position;
    Quaternion Rotation;
    Vector3 Scale = Vector3::One;
    bool operator==(const ChestEntityData& other) const;
    BOOST_DESCRIBE_CLASS(ChestEntityData, (),
                         (IsInited, ChestType, OpenDuration, ChestDrops, Position, Rotation, Scale), (), ())
};

// Any template, such as the gate or the room's scenery. It is loaded when the room is.
struct CustomObjectData {
    std::string TemplateName;
    Vector3 Position;
    Quaternion Rotation;
    Vector3 Scale = Vector3::One;
    bool operator==(const CustomObjectData& other) const;
    BOOST_DESCRIBE_CLASS(CustomObjectData, (), (TemplateName, Position, Rotation, Scale), (), ())
};

struct EnemyEntityData {
    Tolvane::EnemyType EnemyType = Tolvane::EnemyType::Pistol;
    Vector3 Position;
    Quaternion Rotation;
    Vector3 Scale = Vector3::One;
    bool IsElite = false;
    std::vector<Vector3> PathPoints;  // patrolled from the first to the last and on
    int DatabaseIndex = -1;           // picks one of several entries of the same kind in the roster
    bool operator==(const EnemyEntityData& other) const;
    BOOST_DESCRIBE_CLASS(EnemyEntityData, (),
                         (EnemyType, Position, Rotation, Scale, IsElite, PathPoints, DatabaseIndex), (), ())
};

}

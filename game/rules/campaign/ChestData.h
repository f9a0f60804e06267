#pragma once

#include <boost/describe/class.hpp>

#include "engine/scene/SceneObject.h"
#include "game/rules/campaign/LevelTypes.h"

namespace Tolvane {

// Which template stands for a kind of chest.
struct ChestData {
    Engine::Ref<Engine::SceneObject> templateObject;
    LevelChestType type = LevelChestType::Standart;
    BOOST_DESCRIBE_CLASS(ChestData, (), (templateObject, type), (), ())
};

}

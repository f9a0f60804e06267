#pragma once

#include <boost/describe/class.hpp>

#include "engine/scene/SceneObject.h"
#include "game/rules/campaign/LevelTypes.h"

namespace Tolvane {

using namespace Engine;

// Which template stands for a kind of chest.
struct ChestData {
    Ref<SceneObject> templateObject;
    LevelChestType type = LevelChestType::Standart;
    BOOST_DESCRIBE_CLASS(ChestData, (), (templateObject, type), (), ())
};

}

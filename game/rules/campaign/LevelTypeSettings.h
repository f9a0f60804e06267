#pragma once

#include <boost/describe/class.hpp>

#include "engine/scene/SceneObject.h"
#include "game/rules/campaign/LevelTypes.h"

namespace Tolvane {

using namespace Engine;

// How a kind of level is marked on the menu's level strip.
struct LevelTypeSettings {
    LevelType levelType = LevelType::Default;
    Ref<SceneObject> previewObject;  // carries a LevelPreviewBaseBehaviour
    BOOST_DESCRIBE_CLASS(LevelTypeSettings, (), (levelType, previewObject), (), ())
};

}

#pragma once

#include <vector>

#include "engine/core/Color.h"
#include "engine/scene/Asset.h"
#include "engine/scene/SceneObject.h"
#include "game/rules/campaign/DropData.h"

namespace Tolvane {

using namespace Engine;

// The pickup that stands for a kind of reward.
struct CustomDropItemData {
    DropableItemType dropableItemType = DropableItemType::None;
    Ref<SceneObject> dropTemplate;
    BOOST_DESCRIBE_CLASS(CustomDropItemData, (), (dropableItemType, dropTemplate), (), ())
};

// An authored flight onto the ground. Both curves go from 0 to 1 on the way.
struct DropAnimation {
    DropFallingStyle fallStyle = DropFallingStyle::Default;
    Curve fallAnimationCurve, fallYAnimationCurve;
    float fallTime = 0.6f;
    float offsetY = 0;    // starts that much higher
    float radius = 1.5f;  // lands about so far away
    BOOST_DESCRIBE_CLASS(DropAnimation, (),
                         (fallStyle, fallAnimationCurve, fallYAnimationCurve, fallTime, offsetY, radius), (), ())
};

// What pickups look like. Weapons and characters bring their own.
class DropableItemSettings : public SettingsAsset {
public:
    std::vector<CustomDropItemData> customDropItems;  // count before everything else
    std::vector<DropAnimation> dropAnimations;        // styles without one fly in an arc
    Ref<SceneObject> defaultCurrencyDropTemplate, defaultDiamondDropTemplate;
    BOOST_DESCRIBE_CLASS(DropableItemSettings, (SettingsAsset),
                         (customDropItems, dropAnimations, defaultCurrencyDropTemplate, defaultDiamondDropTemplate), (),
                         ())
};

}

#pragma once

#include <vector>

#include "engine/scene/Asset.h"
#include "engine/ui/Sprite.h"
#include "game/interface/input/GamepadButtonType.h"

namespace Tolvane {

using namespace Engine;

// The picture of each gamepad button, for hints on the screen.
class GamepadData : public SettingsAsset {
public:
    struct ButtonData {
        GamepadButtonType button = GamepadButtonType::A;
        Ref<Sprite> icon;
        BOOST_DESCRIBE_CLASS(ButtonData, (), (button, icon), (), ())
    };

    Sprite* GetButtonIcon(GamepadButtonType button) const;  // empty for buttons without one

private:
    std::vector<ButtonData> data;
    BOOST_DESCRIBE_CLASS(GamepadData, (SettingsAsset), (), (), (data))
};

}

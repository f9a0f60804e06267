#pragma once

#include <vector>

#include "engine/scene/Asset.h"
#include "engine/ui/Sprite.h"
#include "game/interface/input/GamepadButtonType.h"

namespace Tolvane {

// The picture of each gamepad button, for hints on the screen.
class GamepadData : public Engine::SettingsAsset {
public:
    struct ButtonData {
        GamepadButtonType button = GamepadButtonType::A;
        Engine::Ref<Engine::Sprite> icon;
        BOOST_DESCRIBE_CLASS(ButtonData, (), (button, icon), (), ())
    };

    Engine::Sprite* GetButtonIcon(GamepadButtonType button) const;  // empty for buttons without one

private:
    std::vector<ButtonData> data;
    BOOST_DESCRIBE_CLASS(GamepadData, (Engine::SettingsAsset), (), (), (data))
};

}

#pragma once

#include "engine/scene/Component.h"

namespace Tolvane {

using namespace Engine;

// Changes weapons by the number keys, and with a gamepad's shoulder buttons from one to the next. Sits on the game
// scene's root.
class WeaponHotkeyInput : public Component {
public:
    void OnFrame() override;
    BOOST_DESCRIBE_CLASS(WeaponHotkeyInput, (Component), (), (), ())

private:
    static int GetPressedWeaponIndex();  // -1: none
    static void TakeNextWeapon(int direction);
};

}

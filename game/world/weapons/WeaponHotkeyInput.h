#pragma once

#include "engine/scene/Component.h"

namespace Tolvane {

// Changes weapons by the number keys. Sits on the game scene's root.
class WeaponHotkeyInput : public Engine::Component {
public:
    void OnFrame() override;
    BOOST_DESCRIBE_CLASS(WeaponHotkeyInput, (Engine::Component), (), (), ())

private:
    static int GetPressedWeaponIndex();  // -1: none
};

}

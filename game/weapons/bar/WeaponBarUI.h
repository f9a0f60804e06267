#pragma once

#include <vector>

#include "game/weapons/bar/WeaponSlotUI.h"

namespace Tolvane {

// The four weapons at the lower edge of a running level. It takes the next one in hand when a magazine is empty.
//
// Its object has "Weapon01" to "Weapon04", the frame "Checked" around the first, and "LatencyTime", which is copied over
// every weapon that reloads.
class WeaponBarUI : public Engine::Component {
public:
    void Init() {}
    // With a reset whatever still reloads on it is forgotten: a room begins.
    void RefreshBulletCount(bool /*resetCooldownVisuals*/) {}
    // Other weapons have come onto the bar.
    void RefreshHudSlotVisuals() {}

    BOOST_DESCRIBE_CLASS(WeaponBarUI, (Engine::Component), (), (), ())
};

}

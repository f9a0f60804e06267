/*
 * Adds no members to the base gun and so stays abstract like it.
 */
#pragma once

#include "game/weapons/BaseGunBehavior.h"

namespace Tolvane {

// Throws grenades.
class PlayerGrenadeGunBehavior : public BaseGunBehavior {
    BOOST_DESCRIBE_CLASS(PlayerGrenadeGunBehavior, (BaseGunBehavior), (), (), ())
};

}

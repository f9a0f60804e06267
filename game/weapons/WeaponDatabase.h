/*
 * A settings asset type that adds no fields or methods of its own.
 */
#pragma once

#include "game/weapons/WeaponData.h"

namespace Tolvane {

// The roster of weapons.
class WeaponDatabase : public Engine::SettingsAsset {
    BOOST_DESCRIBE_CLASS(WeaponDatabase, (Engine::SettingsAsset), (), (), ())
};

}

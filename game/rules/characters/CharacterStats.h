#pragma once

#include <boost/describe/class.hpp>

namespace Tolvane {

// What one upgrade of a character gives.
struct CharacterStats {
    int health = 0;
    float bulletDamageMultiplier = 1;
    int power = 0;              // for comparing with what a level asks for
    int keyUpgradeNumber = -1;  // place on the scale that levels refer to; -1: none
    BOOST_DESCRIBE_CLASS(CharacterStats, (), (health, bulletDamageMultiplier, power, keyUpgradeNumber), (), ())
};

}

#pragma once

#include <boost/describe/enum.hpp>

namespace Tolvane {

// The kinds of Grumbles. The numbers are also the ids of their rows in the enemy table.
enum class EnemyType {
    Pistol = 0,
    BatMelee = 1,
    Demo = 2,
    Sniper = 3,
    Rifle = 4,
    Cowboy = 10,
    Grenader = 11,
    Shotguner = 12,
    BossBomber = 100,
    BossSniper = 101,
};
BOOST_DESCRIBE_ENUM(EnemyType, Pistol, BatMelee, Demo, Sniper, Rifle, Cowboy, Grenader, Shotguner, BossBomber,
                    BossSniper)

}

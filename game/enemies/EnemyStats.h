#pragma once

#include "game/framework/Duo.h"

namespace Tolvane {

// What an enemy can do, as far as the damage formula needs it.
struct EnemyStats {
    DuoInt Damage = {10, 10};
    float EliteDamageMult = 1;
};

}

#pragma once

#include <utility>
#include <vector>

#include "game/rules/weapons/WeaponData.h"

namespace Tolvane {

using namespace Engine;

// The weapons of a run as items, equal ones together, in the order in which they were first picked up.
struct WeaponTally {
    using Pile = std::pair<int, int>;  // item id and count
    std::vector<Pile> weapons, fragments;

    // What is missing in the list of flags is a whole weapon.
    static WeaponTally Count(const std::vector<Ref<WeaponData>>& collected, const std::vector<bool>& isFragment);
};

}

#pragma once

#include "game/rules/inventory/ItemData.h"

namespace Tolvane {

// Weapons that lie in the backpack and would make the hero stronger on the bar.
class WaitingWeapons {
public:
    // What the bar gains with this piece where it helps most: in the place of another one of its kind, in a free one,
    // or in that of the weakest weapon. 0 for what waits with good reason.
    static float PowerGainedWith(const ItemData& piece);
    // Of all, or of those that are wanted; empty when none would help.
    static ItemData* TryPickBest(bool (*isWanted)(const ItemData& piece) = nullptr);
};

}

/*
 * Keeps a chest's own copy of the drops it is given.
 */
#include "game/level/loot/AbstractChestBehavior.h"

namespace Tolvane {

void AbstractChestBehavior::Init(const std::vector<DropData>& drop) { dropData = drop; }
void AbstractChestBehavior::RefreshPickupEffectVisibility() {}

}

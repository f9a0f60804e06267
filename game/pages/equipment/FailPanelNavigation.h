#pragma once

#include <utility>

#include "game/rules/inventory/ItemData.h"

namespace Tolvane {

// Two wishes that the failure page leaves for the menu: to raise this weapon, and to make new ones. Whoever shows the
// equipment page takes them, once.
class FailPanelWeaponUpgradeNavigation {
public:
    static void SetPending(ItemData* weapon) { pendingItem = weapon; }
    static ItemData* TakePending() { return std::exchange(pendingItem, nullptr).Get(); }

private:
    static inline Engine::Ref<ItemData> pendingItem;
};

class FailPanelMakeWeaponsNavigation {
public:
    static void SetPending() { hasPending = true; }
    static bool TakePending() { return std::exchange(hasPending, false); }

private:
    static inline bool hasPending = false;
};

}

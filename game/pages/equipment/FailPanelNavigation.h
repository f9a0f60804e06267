#pragma once

#include "game/rules/inventory/ItemData.h"

namespace Tolvane {

using namespace Engine;

// Two wishes that the failure page leaves for the lobby: to raise this weapon, and to make new ones. They come true
// once, when the equipment page has opened.
class FailPanelWeaponUpgradeNavigation {
public:
    static void SetPending(ItemData* weapon) { pendingItem = weapon; }
    static void ClearPending() { pendingItem = nullptr; }
    static void TryOpenWeaponDetailsIfPending();

private:
    static inline Ref<ItemData> pendingItem;
};

class FailPanelMakeWeaponsNavigation {
public:
    static void SetPending() { hasPending = true; }
    static void ClearPending() { hasPending = false; }
    static void TryShowWorkshopIfPending();

private:
    static inline bool hasPending = false;
};

}

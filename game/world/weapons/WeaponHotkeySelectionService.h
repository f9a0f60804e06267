#pragma once

#include <string_view>

namespace Tolvane {

class WeaponData;

// Puts a weapon into the hero's hand by the number of its key: four quick slots and two special ones that need not be
// owned.
class WeaponHotkeySelectionService {
public:
    static constexpr int GrenadeSlotIndex = 5, RangeSlotIndex = 6;

    static bool TrySelectByIndex(int index);  // true when the weapon changed
    static bool IsGrenadeModeActive();
    static bool IsRangeModeActive();
    static bool IsSpecialHotkeyModeActive() { return IsGrenadeModeActive() || IsRangeModeActive(); }
    static WeaponData* FindWeaponDataById(std::string_view weaponId);
};

}

/*
 * Selects no weapon: every index is refused, neither mode is active, and looking up an id gives
 * null.
 */
#include "game/character/input/WeaponHotkeySelectionService.h"

namespace Tolvane {

bool WeaponHotkeySelectionService::TrySelectByIndex(int) { return false; }
bool WeaponHotkeySelectionService::IsGrenadeModeActive() { return false; }
bool WeaponHotkeySelectionService::IsRangeModeActive() { return false; }
WeaponData* WeaponHotkeySelectionService::FindWeaponDataById(std::string_view) { return nullptr; }

}

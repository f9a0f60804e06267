#include "game/world/weapons/WeaponHotkeyInput.h"

#include "engine/input/Input.h"
#include "engine/scene/ComponentType.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/weapons/WeaponHotkeySelectionService.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(WeaponHotkeyInput)

void WeaponHotkeyInput::OnFrame() {
    int index = GetPressedWeaponIndex();
    if (index >= 0 && CharacterBehaviour::GetBehaviour()) WeaponHotkeySelectionService::TrySelectByIndex(index);
}

int WeaponHotkeyInput::GetPressedWeaponIndex() {
    // By digit: four quick slots and an unused one, the two special weapons, two unused ones.
    constexpr int SlotOfDigit[] = {
        0, 1, 2, 3, 4, WeaponHotkeySelectionService::RangeSlotIndex, WeaponHotkeySelectionService::GrenadeSlotIndex,
        7, 8};
    for (int i = 0; i < 9; ++i) {
        auto digit = [i](Key one) { return static_cast<Key>(static_cast<int>(one) + i); };
        if (Input::WasPressed(digit(Key::Digit1)) || Input::WasPressed(digit(Key::Keypad1))) return SlotOfDigit[i];
    }
    return -1;
}

}

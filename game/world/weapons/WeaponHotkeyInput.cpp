#include "game/world/weapons/WeaponHotkeyInput.h"

#include "engine/input/Input.h"
#include "engine/scene/ComponentType.h"
#include "game/interface/input/GamepadControl.h"
#include "game/interface/input/Joystick.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/weapons/WeaponHotkeySelectionService.h"
#include "game/world/weapons/WeaponsController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(WeaponHotkeyInput)

void WeaponHotkeyInput::OnFrame() {
    int index = GetPressedWeaponIndex();
    if (index >= 0 && CharacterBehaviour::GetBehaviour()) WeaponHotkeySelectionService::TrySelectByIndex(index);
    // In a menu they mean something else.
    if (!Joystick::Instance() || !Joystick::Instance()->IsAvailable()) return;
    if (GamepadControl::WasButtonPressedThisFrame(GamepadButtonType::LB)) TakeNextWeapon(-1);
    if (GamepadControl::WasButtonPressedThisFrame(GamepadButtonType::RB)) TakeNextWeapon(1);
}

// Past the end of the bar it begins again at the other one.
void WeaponHotkeyInput::TakeNextWeapon(int direction) {
    constexpr int Slots = WeaponHudSlotsSave::DefaultHudSlotCount;
    int held = WeaponQuickSlots::FindHudSlotContainingWeaponIndex(WeaponsController::GetCurrentGameplayWeaponIndex());
    for (int step = 1; step <= Slots; ++step)
        if (WeaponHotkeySelectionService::TrySelectByIndex((held + (Slots + direction) * step) % Slots)) return;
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

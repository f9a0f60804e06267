/*
 * Looks up a button's picture in the configured list; the first matching entry counts, and an
 * unlisted button gives null.
 */
#include "game/interface/input/GamepadData.h"

#include <algorithm>

namespace Tolvane {

using namespace Engine;

ENGINE_SETTINGS(GamepadData)

Sprite* GamepadData::GetButtonIcon(GamepadButtonType button) const {
    auto entry = std::ranges::find(data, button, &ButtonData::button);
    return entry == data.end() ? nullptr : entry->icon.Get();
}

}

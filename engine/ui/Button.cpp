/*
 * Turns a left click, or a call of Click, into Clicked while the button can be used.
 */
#include "engine/ui/Button.h"

#include "engine/scene/ComponentType.h"

namespace Engine {

ENGINE_COMPONENT(Button)

void Button::Click() {
    if (!CanBeUsed()) return;
    TellClick();
    Clicked.Raise();
}

void Button::OnPointerClick(const PointerEvent& event) {
    if (event.button == MouseButton::Left) Click();
}

}

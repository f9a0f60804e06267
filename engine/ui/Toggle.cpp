#include "engine/ui/Toggle.h"

#include "engine/scene/ComponentType.h"

namespace Engine {

ENGINE_COMPONENT(Toggle)

void Toggle::SetOn(bool isOn) {
    if (on == isOn) return;
    SetOnSilently(isOn);
    Changed.Raise(on);
}

void Toggle::SetOnSilently(bool isOn) {
    on = isOn;
    ShowMark();
}

void Toggle::OnEnabled() {
    Selectable::OnEnabled();
    ShowMark();
}

void Toggle::OnPointerClick(const PointerEvent& event) {
    if (event.button != MouseButton::Left || !CanBeUsed()) return;
    TellClick();
    SetOn(!on);
}

void Toggle::ShowMark() const {
    if (mark) mark->Object().SetActive(on);
}

}

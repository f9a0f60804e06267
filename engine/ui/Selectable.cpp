#include "engine/ui/Selectable.h"

#include "engine/core/Time.h"
#include "engine/scene/Resources.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"

namespace Engine {

namespace {

constexpr float PressedDrop = 8;  // as the pressed sprites are drawn

}

void Selectable::SetInteractable(bool isInteractable) {
    if (interactable == isInteractable) return;
    interactable = isInteractable;
    ShowState();
}

bool Selectable::CanBeUsed() const {
    return interactable && IsActiveAndEnabled() && CanvasGroup::AllowsInteraction(Object());
}

Graphic* Selectable::TargetGraphic() const { return targetGraphic ? targetGraphic.Get() : GetComponent<Graphic>(); }

void Selectable::SetTransition(Transition newTransition) {
    if (transition == newTransition) return;
    transition = newTransition;
    ShowState();
}

void Selectable::SetColors(const ControlColors& newColors) {
    if (colors == newColors) return;
    colors = newColors;
    ShowState();
}

void Selectable::OnPointerDown(const PointerEvent& event) {
    if (event.button != MouseButton::Left || !CanBeUsed()) return;
    isPressed = true;
    ShowState();
}

void Selectable::OnPointerUp(const PointerEvent& event) { OnPointerExit(event); }

void Selectable::OnPointerExit(const PointerEvent&) {
    if (!isPressed) return;
    isPressed = false;
    ShowState();
}

void Selectable::OnEnabled() { ShowState(); }

void Selectable::OnDisabled() {
    isPressed = false;
    ShowState();
}

void Selectable::TellClick() const {
    if (auto* listener = GetComponentInParents<IClickListener>()) listener->OnClickBelow();
}

bool Selectable::IsSwitchedOff() const { return !interactable || !CanvasGroup::AllowsInteraction(Object()); }

Sprite* Selectable::StateSprite() const {
    if (IsSwitchedOff()) return disabledSprite.Get();
    auto* image = dynamic_cast<Image*>(TargetGraphic());
    Sprite* sprite = image && isPressed ? image->CurrentSprite() : nullptr;
    return sprite ? Resources::Load<Sprite>(sprite->Path() + "_down") : nullptr;
}

Color Selectable::StateColor() const {
    if (transition == Transition::None || StateSprite()) return Color::White;
    Color color = IsSwitchedOff() ? colors.disabled : isPressed ? colors.pressed : colors.normal;
    return {color.r * colors.multiplier, color.g * colors.multiplier, color.b * colors.multiplier, color.a};
}

void Selectable::ShowState() {
    Graphic* graphic = TargetGraphic();
    if (!graphic) return;
    if (auto* image = dynamic_cast<Image*>(graphic)) {
        image->SetStateSprite(StateSprite());
        image->Transform().SetContentDrop(isPressed && StateSprite() ? PressedDrop : 0);
    }
    Color goal = StateColor();
    if (goal == shownColor && !fade) return;
    fade.Stop();
    bool isSudden = colors.fadeSeconds <= 0 || transition == Transition::None || !IsActiveAndEnabled();
    if (isSudden) graphic->SetStateTint(shownColor = goal);
    else fade = StartRoutine(FadeTo(graphic, goal));
}

Routine Selectable::FadeTo(Ref<Graphic> graphic, Color goal) {
    shownColor = goal;
    Color start = graphic->StateTint();
    for (float time = 0; graphic && time < colors.fadeSeconds; time += Time::UnscaledDelta()) {
        graphic->SetStateTint(Lerp(start, goal, time / colors.fadeSeconds));
        co_await NextFrame();
    }
    if (graphic) graphic->SetStateTint(goal);
}

}

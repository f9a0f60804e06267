#include "engine/ui/Slider.h"

#include <cmath>

#include "engine/scene/ComponentType.h"
#include "engine/ui/Image.h"

namespace Engine {

ENGINE_COMPONENT(Slider)

float Slider::Allowed(float wanted) const {
    wanted = Clamp(wanted, low, high);
    return wholeNumbers ? std::round(wanted) : wanted;
}

void Slider::SetValue(float newValue) {
    float before = value;
    SetValueSilently(newValue);
    if (value != before) Changed.Raise(value);
}

void Slider::SetValueSilently(float newValue) {
    value = Allowed(newValue);
    ShowValue();
}

void Slider::SetRange(float newLow, float newHigh) {
    low = newLow;
    high = newHigh;
    SetValue(value);
}

void Slider::SetWholeNumbers(bool whole) {
    wholeNumbers = whole;
    SetValue(value);
}

void Slider::SetFillRect(RectTransform* rect) {
    fill = rect;
    ShowValue();
}

void Slider::ShowValue() {
    float fraction = Fraction();
    if (fill) {
        auto* image = dynamic_cast<Image*>(fill->companions.graphic.Get());
        if (image && image->FillWay() != Image::Fill::None) image->SetFillAmount(fraction);
        else fill->SetAnchors({0, fill->AnchorMin().y}, {fraction, fill->AnchorMax().y});
    }
    if (handle) handle->SetAnchors({fraction, handle->AnchorMin().y}, {fraction, handle->AnchorMax().y});
}

void Slider::OnEnabled() {
    Selectable::OnEnabled();
    SetValueSilently(value);
}

void Slider::OnPointerDown(const PointerEvent& event) {
    Selectable::OnPointerDown(event);
    Follow(event);
}

void Slider::OnDrag(const PointerEvent& event) { Follow(event); }

void Slider::Follow(const PointerEvent& event) {
    if (event.button != MouseButton::Left || !CanBeUsed()) return;
    const RectTransform* track = handle ? handle->Parent() : fill ? fill->Parent() : nullptr;
    if (!track) track = RectTransform::Of(Object());
    std::optional<Vector2> point = track->ScreenToLocal(event.position, event.pressCamera.Get());
    Rect rect = track->LocalRect();
    if (point && rect.width > 0) SetValue(low + (high - low) * Clamp01((point->x - rect.x) / rect.width));
}

}

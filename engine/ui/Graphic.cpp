/*
 * Tells the canvas code when a graphic looks different. A change of its own picture goes through
 * MarkChanged and makes the mesh stale, while saturation, state tint and switching on or off leave
 * the mesh as it is.
 */
#include "engine/ui/Graphic.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/layout/Layout.h"

namespace Engine {

void Graphic::SetColor(Color newColor) {
    if (color == newColor) return;
    color = newColor;
    MarkChanged();
}

void Graphic::SetSaturation(float newSaturation) {
    if (saturation == newSaturation) return;
    saturation = newSaturation;
    Canvas::MarkChanged(Object());
}

void Graphic::SetStateTint(Color tint) {
    if (stateTint == tint) return;
    stateTint = tint;
    Canvas::MarkChanged(Object());
}

Canvas* Graphic::NearestCanvas() const { return Canvas::Of(Object()); }

void Graphic::MarkChanged() {
    if (isMeshStale) return;  // whoever shows it knows already
    isMeshStale = true;
    Canvas::MarkChanged(Object());
}

void Graphic::MarkResized() {
    MarkChanged();
    Layout::MarkChanged(*transform);
}

void Graphic::OnAttached() {
    // Until this has run, Transform() and MarkResized have no rect to work with.
    transform = &RectTransform::Ensure(Object());
    transform->companions.graphic = this;
}

void Graphic::OnEnabled() { Canvas::MarkChanged(Object()); }
void Graphic::OnDisabled() { Canvas::MarkChanged(Object()); }

}

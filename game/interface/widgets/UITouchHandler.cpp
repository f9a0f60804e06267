/*
 * Turns a finger's drag into a direction in the world. A press sets the center, drags measure the
 * offset from it, and each frame the center drifts towards the finger, so a resting finger steers
 * less and less. The handlers share this state, and pressed tells which of them is in charge.
 */
#include "game/interface/widgets/UITouchHandler.h"

#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UITouchHandler)

void UITouchHandler::OnPointerDown(const PointerEvent& event) {
    pressed = this;
    pointer = event.pointer;
    center = absolutePosition = event.position;
}

void UITouchHandler::OnPointerUp(const PointerEvent& event) {
    if (!IsSteering(event)) return;
    pressed = nullptr;
    center = absolutePosition;
}

void UITouchHandler::OnDrag(const PointerEvent& event) {
    if (!IsSteering(event)) return;
    absolutePosition = event.position;
    float length = Offset().Length();
    if (length < minOffset) return;
    // The center is pulled along: with a maximum of 100 and a finger 150 to the right, it moves 50
    // to the right.
    if (length > maxOffset) center = absolutePosition - Offset().Normalized() * maxOffset;
    UpdateClampedOffset();
}

void UITouchHandler::OnFrame() {
    if (pressed != this) return;
    center = Lerp(center, absolutePosition, snappingLerp * Time::Delta());
    UpdateClampedOffset();
}

// A handler that is switched off hears nothing of the finger's end.
void UITouchHandler::OnDisabled() {
    if (pressed == this) pressed = nullptr;
}

void UITouchHandler::UpdateClampedOffset() const {
    clampedOffset = InverseLerp(minOffset, maxOffset, Offset().Length());
}

Vector3 UITouchHandler::GetInputDirection() {
    if (!pressed || clampedOffset <= 0) return {};
    if (!camera) camera = Camera::Main();
    if (!camera) return {};
    auto atDepthOne = [](Vector2 pixel) {
        Vector3 direction = camera->ScreenToRay(pixel).direction;
        // Brings both points onto the plane at depth 1, so their difference has no part along the
        // camera's view.
        return direction / Dot(direction, camera->Object().Forward());
    };
    return (atDepthOne(absolutePosition) - atDepthOne(center)).Normalized();
}

}

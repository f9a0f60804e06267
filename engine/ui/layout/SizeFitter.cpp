/*
 * Sets its rect's width or height to Layout::PreferredLength when Layout calls Fit for that axis;
 * enabling it only marks the rect, so the size changes with the next update.
 */
#include "engine/ui/layout/SizeFitter.h"

#include "engine/scene/ComponentType.h"
#include "engine/ui/layout/Layout.h"

namespace Engine {

ENGINE_COMPONENT(SizeFitter)

void SizeFitter::OnAttached() {
    transform = &RectTransform::Ensure(Object());
    transform->companions.sizeFitter = this;
}

void SizeFitter::OnEnabled() { Layout::MarkChanged(*transform); }

void SizeFitter::Fit(int axis) {
    if (axis == 0 && width) transform->SetWidth(Layout::PreferredLength(*transform, axis));
    if (axis == 1 && height) transform->SetHeight(Layout::PreferredLength(*transform, axis));
}

}

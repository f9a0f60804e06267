/*
 * Registers itself with its rect, and makes the group above place its children anew when the
 * element is switched on or off.
 */
#include "engine/ui/layout/LayoutElement.h"

#include "engine/scene/ComponentType.h"
#include "engine/ui/layout/Layout.h"

namespace Engine {

ENGINE_COMPONENT(LayoutElement)

void LayoutElement::OnAttached() {
    transform = &RectTransform::Ensure(Object());
    transform->companions.layoutElement = this;
}

void LayoutElement::OnEnabled() { Layout::MarkChildrenChanged(transform->Parent()); }
void LayoutElement::OnDisabled() { Layout::MarkChildrenChanged(transform->Parent()); }

}

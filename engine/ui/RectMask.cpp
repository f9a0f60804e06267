/*
 * Signs in as a companion of its object's RectTransform and marks the canvas changed when switched
 * on or off.
 */
#include "engine/ui/RectMask.h"

#include "engine/scene/ComponentType.h"
#include "engine/ui/Canvas.h"

namespace Engine {

ENGINE_COMPONENT(RectMask)

void RectMask::OnAttached() { RectTransform::Ensure(Object()).companions.rectMask = this; }
void RectMask::OnEnabled() { Canvas::MarkChanged(Object()); }
void RectMask::OnDisabled() { Canvas::MarkChanged(Object()); }

}

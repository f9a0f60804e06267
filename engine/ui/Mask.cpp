/*
 * Signs the mask in as a companion of its object's RectTransform, adding one when missing, and
 * marks the canvas changed when the mask is switched or its setting differs.
 */
#include "engine/ui/Mask.h"

#include "engine/scene/ComponentType.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"

namespace Engine {

ENGINE_COMPONENT(Mask)

void Mask::SetShowsGraphic(bool shows) {
    if (showsGraphic == shows) return;
    showsGraphic = shows;
    Canvas::MarkChanged(Object());
}

const Image* Mask::Shape() const {
    const Image* image = Object().GetComponent<Image>();
    // A disabled image gives no shape.
    return image && image->IsEnabled() ? image : nullptr;
}

void Mask::OnAttached() { RectTransform::Ensure(Object()).companions.mask = this; }
void Mask::OnEnabled() { Canvas::MarkChanged(Object()); }
void Mask::OnDisabled() { Canvas::MarkChanged(Object()); }

}

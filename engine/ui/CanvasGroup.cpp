#include "engine/ui/CanvasGroup.h"

#include "engine/scene/ComponentType.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Selectable.h"

namespace Engine {

ENGINE_COMPONENT(CanvasGroup)

void CanvasGroup::SetAlpha(float newAlpha) {
    if (alpha == newAlpha) return;
    alpha = newAlpha;
    Canvas::MarkChanged(Object());
}

void CanvasGroup::SetInteractable(bool isInteractable) {
    if (interactable == isInteractable) return;
    interactable = isInteractable;
    for (Selectable* control : GetComponentsInChildren<Selectable>(Include::Inactive)) control->ShowState();
}

void CanvasGroup::SetBlocksHits(bool blocks) {
    if (blocksHits == blocks) return;
    blocksHits = blocks;
    Canvas::MarkChanged(Object());
}

bool CanvasGroup::AllowsInteraction(const SceneObject& object) {
    for (const SceneObject* node = &object; node; node = node->Parent())
        if (const RectTransform* rect = RectTransform::Of(*node))
            if (const CanvasGroup* group = rect->companions.group.Get())
                if (group->IsEnabled() && !group->interactable) return false;
    return true;
}

void CanvasGroup::OnAttached() { RectTransform::Ensure(Object()).companions.group = this; }
void CanvasGroup::OnEnabled() { Canvas::MarkChanged(Object()); }
void CanvasGroup::OnDisabled() { Canvas::MarkChanged(Object()); }

}

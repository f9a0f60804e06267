#include "game/interface/framework/UIGrayscaleGroup.h"

#include <algorithm>

#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UIGrayscaleGroup)

void UIGrayscaleGroup::SetGrayscale(bool newGrayscale) {
    grayscale = newGrayscale;
    Apply();
}

void UIGrayscaleGroup::SetState(bool newGrayscale, bool interactable) {
    SetGrayscale(newGrayscale);
    SetInteractable(interactable);
}

// What still is as this group has left it keeps its own state in memory; else grey would be taken for its own colour.
void UIGrayscaleGroup::RefreshTargets() {
    for (CapturedGraphic& entry : graphics)
        if (entry.graphic && entry.graphic->OwnColor() != Shown(entry.color)) entry.color = entry.graphic->OwnColor();
    for (CapturedControl& entry : controls) {
        if (!entry.control) continue;
        if (entry.control->IsInteractable() != (isInteractable && entry.interactable))
            entry.interactable = entry.control->IsInteractable();
        if (entry.control->CurrentTransition() != (isInteractable ? entry.transition : Selectable::Transition::None))
            entry.transition = entry.control->CurrentTransition();
    }
    Apply();
}

Color UIGrayscaleGroup::ToGrayscale(Color color) {
    // Close shades around a dark grey: greyed things stay readable and quiet.
    float grey = (0.299f * color.r + 0.587f * color.g + 0.114f * color.b - 0.28f) * 0.2f + 0.28f;
    return {grey, grey, grey, color.a};
}

// What joined the group since the last time comes as it is; the others may be grey by now.
void UIGrayscaleGroup::Capture() {
    for (Graphic* graphic : GetComponentsInChildren<Graphic>(Include::Inactive))
        if (std::ranges::find(graphics, graphic, &CapturedGraphic::graphic) == graphics.end())
            graphics.push_back({graphic, graphic->OwnColor()});
    for (Selectable* control : GetComponentsInChildren<Selectable>(Include::Inactive))
        if (std::ranges::find(controls, control, &CapturedControl::control) == controls.end())
            controls.push_back({control, control->IsInteractable(), control->CurrentTransition()});
}

void UIGrayscaleGroup::Apply() {
    Capture();
    SetInteractable(!grayscale);
    for (const CapturedGraphic& entry : graphics)
        if (entry.graphic) entry.graphic->SetColor(Shown(entry.color));
}

void UIGrayscaleGroup::SetInteractable(bool interactable) {
    Capture();
    isInteractable = interactable;
    for (const CapturedControl& entry : controls) {
        if (!entry.control) continue;
        entry.control->SetTransition(interactable ? entry.transition : Selectable::Transition::None);
        entry.control->SetInteractable(interactable && entry.interactable);
    }
}

}

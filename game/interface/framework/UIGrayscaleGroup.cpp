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

void UIGrayscaleGroup::RefreshTargets() {
    graphics.clear();
    controls.clear();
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
        if (entry.graphic) entry.graphic->SetColor(grayscale ? ToGrayscale(entry.color) : entry.color);
}

void UIGrayscaleGroup::SetInteractable(bool interactable) {
    Capture();
    for (const CapturedControl& entry : controls) {
        if (!entry.control) continue;
        entry.control->SetTransition(interactable ? entry.transition : Selectable::Transition::None);
        entry.control->SetInteractable(interactable && entry.interactable);
    }
}

}

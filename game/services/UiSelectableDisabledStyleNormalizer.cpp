/*
 * Sets the alpha of the disabled colour to 1 on each Selectable below the root, inactive ones
 * included, and leaves the other colours alone.
 */
#include "game/services/UiSelectableDisabledStyleNormalizer.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/Selectable.h"

namespace Tolvane {

using namespace Engine;

void UiSelectableDisabledStyleNormalizer::ApplyToSubtree(const SceneObject& root) {
    for (Selectable* control : root.GetComponentsInChildren<Selectable>(Include::Inactive)) {
        ControlColors colors = control->Colors();
        colors.disabled.a = 1;
        control->SetColors(colors);
    }
}

}

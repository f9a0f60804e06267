/*
 * Limits a saturation to 0 to 1, remembers it even without a graphic, and applies it again on
 * enabling.
 */
#include "game/interface/widgets/UISaturationController.h"

#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UISaturationController)

void UISaturationController::SetSaturation(float value) {
    saturation = Clamp01(value);
    if (auto* graphic = GetComponent<Graphic>()) graphic->SetSaturation(saturation);
}

}

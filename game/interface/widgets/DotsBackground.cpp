/*
 * Moves the dots by shifting their tiles in unscaled time, so they drift on while the game's time
 * stands still; the colours wait for ApplyParams.
 */
#include "game/interface/widgets/DotsBackground.h"

#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(DotsBackground)

void DotsBackground::ApplyParams() {
    if (backgroundImage) backgroundImage->SetColor(baseColor);
    if (auto* dots = GetComponent<Image>()) dots->SetColor(dotsColor);
}

void DotsBackground::OnFrame() {
    auto* dots = GetComponent<Image>();
    if (dots && movingSpeed != Vector2()) dots->SetTileShift(dots->TileShift() + movingSpeed * Time::UnscaledDelta());
}

}

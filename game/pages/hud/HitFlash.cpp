#include "game/pages/hud/HitFlash.h"

#include "engine/scene/ComponentType.h"
#include "game/interface/framework/Motion.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(HitFlash)

void HitFlash::Play() {
    flaring.Stop();
    Object().SetActive(true);
    flaring = StartRoutine(Flare());
}

Routine HitFlash::Flare() {
    auto* image = GetComponent<Image>();
    co_await Motion::PlayUnscaled(fadeInDuration, [image](float part) { image->SetAlpha(part); });
    co_await UnscaledSeconds(holdDuration);
    co_await Motion::PlayUnscaled(fadeOutDuration, [image](float part) { image->SetAlpha(1 - part); });
    Stop();
}

}

#include "game/world/signs/FloatingTextNoAmmoBehaviour.h"

#include <cmath>

#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(FloatingTextNoAmmoBehaviour)

void FloatingTextNoAmmoBehaviour::OnCreated() { defaultScale = Object().LocalScale(); }

void FloatingTextNoAmmoBehaviour::Activate(const std::string& text, float scaleMultiplier, Color color, bool) {
    constexpr float Pitch = 60;  // flat before the camera
    floatingText->SetText(text);
    floatingText->SetColor(color);
    Object().SetLocalEulerAngles({Pitch, 0, 0});
    Object().SetLocalScale(defaultScale * scaleMultiplier);
    show.Stop();
    show = StartRoutine(Show());
}

Routine FloatingTextNoAmmoBehaviour::Show() {
    constexpr float FadeEasing = 1.3f;
    Vector3 start = Object().Position();
    auto rise = [this, start](float part) {
        Object().SetPosition(start + moveOffset * Motion::EaseOut(part));
        floatingText->SetAlpha(1 - std::pow(part, FadeEasing));
    };
    co_await Motion::PlayUnscaled(duration, rise);
    Object().SetActive(false);
}

}

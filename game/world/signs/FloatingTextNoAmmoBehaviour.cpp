#include "game/world/signs/FloatingTextNoAmmoBehaviour.h"

#include <cmath>

#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"
#include "game/world/character/CharacterBehaviour.h"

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

// Beside the hero, wherever he runs meanwhile: he would cover words that stay behind.
Routine FloatingTextNoAmmoBehaviour::Show() {
    constexpr float FadeEasing = 1.3f;
    constexpr float FarthestRun = 10;  // who is farther away has gone to the next room
    Ref<SceneObject> hero = CharacterBehaviour::Transform();
    Vector3 start = Object().Position(), heroStart = hero ? hero->Position() : Vector3();
    auto rise = [&](float part) {
        Vector3 way = hero ? hero->Position() - heroStart : Vector3();
        Object().SetPosition(start + way + moveOffset * Motion::EaseOut(part));
        floatingText->SetAlpha(way.Length() < FarthestRun ? 1 - std::pow(part, FadeEasing) : 0);
    };
    co_await Motion::PlayUnscaled(duration, rise);
    Object().SetActive(false);
}

}

/*
 * Animates a word and its icon on two levels: the object itself may be pinned to a target each
 * frame, while the routine scales, raises and fades the container inside it. So following and
 * rising don't disturb each other.
 */
#include "game/world/signs/FloatingTextUpgradesBehaviour.h"

#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(FloatingTextUpgradesBehaviour)

void FloatingTextUpgradesBehaviour::Activate(const std::string& text, float scaleMultiplier, Color, bool) {
    // Forgets the target of an earlier use, which is why FixToTarget has to come after Activate.
    targetTransform = nullptr;
    floatingText->SetText(text);
    show.Stop();
    show = StartRoutine(Show(scaleMultiplier));
}

void FloatingTextUpgradesBehaviour::SetIconAndColor(Sprite* icon, Color color) {
    iconImage->SetSprite(icon);
    iconImage->SetColor(color);
    floatingText->SetColor(color);
}

void FloatingTextUpgradesBehaviour::FixToTarget(SceneObject* target, Vector3 offsetFromTarget) {
    targetTransform = target;
    targetOffset = offsetFromTarget;
    // Puts it in place now, without waiting for the next frame.
    OnAfterFrame();
}

void FloatingTextUpgradesBehaviour::OnAfterFrame() {
    if (targetTransform) Object().SetPosition(targetTransform->Position() + targetOffset);
}

Routine FloatingTextUpgradesBehaviour::Show(float fullSize) {
    float total = std::max({time, scaleTime, fadeTime});
    // Turns the part of the whole into the part of one effect. With a total of 1 and a scaleTime
    // of 0.3, part 0.15 is half of the growing. An effect of 0 seconds is finished from the start.
    auto partOf = [total](float part, float seconds) { return seconds > 0 ? Clamp01(part * total / seconds) : 1; };
    co_await Motion::Play(total, [&](float part) {
        containerTransform->SetLocalScale(Vector3::One * (fullSize * Motion::EaseOutBack(partOf(part, scaleTime))));
        containerTransform->SetLocalPosition(offset * Motion::EaseOut(partOf(part, time)));
        float faded = partOf(part, fadeTime);
        containerCanvasGroup->SetAlpha(1 - faded * faded);
    });
    Object().SetActive(false);
}

}

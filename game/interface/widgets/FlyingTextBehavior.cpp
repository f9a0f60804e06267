/*
 * Shows a reward's picture and amount, pulsing ever more strongly until Fly puts it at its target.
 * Init prepares the object for its next use, UpdateText fills in the amount, and OnFrame works out
 * the scale from the age counted since Init.
 */
#include "game/interface/widgets/FlyingTextBehavior.h"

#include <cmath>

#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"
#include "game/rules/tables/LanguageTable.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(FlyingTextBehavior)

namespace {

constexpr const char* RewardPlusTextId = "ui-reward-plus";
constexpr const char* FadeOut = "FadeOut";
constexpr float MinScale = 1, MaxScale = 1.5f;
constexpr float MaxDuration = 10;
constexpr float MinPulseValue = 0.1f, MaxPulseValue = 0.2f;
constexpr float MinPulseSpeed = 0.6f, MaxPulseSpeed = 0.75f;  // beats a second

}

void FlyingTextBehavior::Init(SceneObject* parent, Vector2 position, Sprite* sprite) {
    // A fade left over from an earlier Fly would otherwise make the text invisible in its new use.
    CancelLater(FadeOut);
    Object().SetParentKeepingLocal(parent);
    Object().SetLocalScale(1);
    Object().SetLocalRotation({});
    RectTransform::Ensure(Object()).SetAnchoredPosition(position);
    if (image) image->SetSprite(sprite);
    if (canvasGroup) canvasGroup->SetAlpha(1);
    amount = 0;
    startTime = Time::Now();
}

void FlyingTextBehavior::UpdateText(int newAmount) {
    amount = newAmount;
    if (text) text->SetText(LanguageTable::Format(RewardPlusTextId, amount));
}

void FlyingTextBehavior::OnFrame() {
    if (!isAlive) return;
    float age = Time::Now() - startTime;
    float part = Clamp01(age / MaxDuration);
    // Squared, so growth is slow at first: after 5 of 10 seconds it is 0.25, which gives a base
    // scale of 1.125 and 0.6375 beats a second.
    float growth = part * part;
    float beats = age * Lerp(MinPulseSpeed, MaxPulseSpeed, growth);
    // Only the fraction of the beats is looked up, so 3.19 beats read the curve at 0.19.
    float pulse = Lerp(MinPulseValue, MaxPulseValue, growth) * scaleAnimationCurve.At(beats - std::floor(beats));
    Object().SetLocalScale(Lerp(MinScale, MaxScale, growth) + pulse);
}

void FlyingTextBehavior::Fly(Vector2 targetPosition, const std::function<void()>& onComplete) {
    // Stops OnFrame from overwriting the scale set below.
    isAlive = false;
    RectTransform::Ensure(Object()).SetAnchoredPosition(targetPosition);
    Object().SetLocalScale(0.5f);
    CallLater(FadeOut, 0.4f, [this] {
        if (canvasGroup) canvasGroup->SetAlpha(0);
    });
    // Called at once, while the text can still be seen for 0.4 seconds.
    if (onComplete) onComplete();
}

}

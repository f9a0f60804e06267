/*
 * Keeps a bar in step with somebody's health and with his place in the world. Init hands over the
 * health and moves the bar to the shared canvas; after that OnHealthChanged has to be called for
 * each change, as the fill isn't polled. Two images show the same fraction: the fill jumps, the
 * mask behind it is drawn down by a routine. OnAfterFrame places the bar, turns it like the camera
 * and switches it off while it is hidden from view.
 */
#include "game/world/signs/HealthbarBehaviour.h"

#include <cmath>

#include "engine/core/Motion.h"
#include "engine/core/Time.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/scene/ComponentType.h"
#include "engine/ui/Canvas.h"
#include "game/rules/tables/LocalizedNumberFormatter.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(HealthbarBehaviour)

namespace {

// Created when first asked for, and again if the reference has become empty.
SceneObject& SharedCanvas() {
    static Ref<SceneObject> canvas;
    if (!canvas) {
        canvas = &SceneObject::Create("WorldHealthBarsBatchCanvas");
        auto& component = canvas->AddComponent<Canvas>();
        component.SetMode(Canvas::Mode::World);
        component.SetOrder(100);
    }
    return *canvas;
}

}

void HealthbarBehaviour::Init(IHealth& newTargetHealth, Vector3 newOffset, int newLevel, bool isSpecial) {
    targetHealth = &newTargetHealth;
    offset = newOffset;
    level = newLevel;
    if (!healthBarTransform) return;
    // From here on the bar is no child of the figure. That is why OnAfterFrame has to carry it
    // along and OnDestroyed has to remove it.
    healthBarTransform->SetParentKeepingLocal(&SharedCanvas());
    if (isSpecial) {
        healthFillImage->SetSprite(specialEnemyHealthFillSprite.Get());
        shieldImage->SetSprite(specialEnemyShieldSprite.Get());
    }
    EnableBar();
    RedrawHealth();
}

float HealthbarBehaviour::Fraction() const {
    // Without a health, or with a maximum of 0, the bar counts as empty and nothing is divided by
    // zero.
    float whole = targetHealth ? targetHealth->MaxHealth() : 0;
    return whole > 0 ? Clamp01(targetHealth->CurrentHealth() / whole) : 0;
}

void HealthbarBehaviour::ShowHealth() {
    constexpr float low = 0.3f;
    healthFillImage->SetFillAmount(Fraction());
    if (lowHealthFillSprite)
        healthFillImage->SetSprite((Fraction() > low ? healthFillSprite : lowHealthFillSprite).Get());
    WriteText();
}

// Whole points, rounded up: nobody stands there with 0.
void HealthbarBehaviour::WriteText() {
    if (healthText)
        healthText->SetText(level == Hero ? LocalizedNumberFormatter::Format(std::ceil(targetHealth->CurrentHealth()))
                                          : std::to_string(level));
}

void HealthbarBehaviour::RedrawHealth() {
    if (!targetHealth || !healthBarTransform) return;
    following.Stop();
    maskFillImage->SetFillAmount(Fraction());
    ShowHealth();
}

void HealthbarBehaviour::OnHealthChanged() {
    if (isDisabled || !targetHealth || !healthBarTransform) return;
    // Compared with the pale part, not with the last health: when healing reaches or passes it,
    // both parts are set together.
    if (Fraction() >= maskFillImage->FillAmount()) return RedrawHealth();
    ShowHealth();
    // Another loss begins the delay again, and the pale part goes on from wherever it has got to.
    // Several quick hits so melt away as one.
    following.Stop();
    following = StartRoutine(FollowLoss());
}

Routine HealthbarBehaviour::FollowLoss() {
    constexpr float Delay = 0.3f, Duration = 0.28f;
    co_await UnscaledSeconds(Delay);
    float start = maskFillImage->FillAmount(), end = Fraction();
    co_await Motion::PlayUnscaled(Duration, [this, start, end](float part) {
        // Fast at first, then slower: from 0.8 to 0.5, half the time leaves 0.5 + 0.3 * 0.25 =
        // 0.575.
        maskFillImage->SetFillAmount(Lerp(end, start, (1 - part) * (1 - part)));
    });
}

// ---- where it is ----

void HealthbarBehaviour::EnableBar() {
    isDisabled = isOccluded = false;
    if (healthBarTransform) healthBarTransform->SetActive(true);
}

void HealthbarBehaviour::DisableBar() {
    isDisabled = true;
    if (healthBarTransform) healthBarTransform->SetActive(false);
}

void HealthbarBehaviour::OnAfterFrame() {
    const Camera* camera = Camera::Main();
    if (isDisabled || !targetHealth || !healthBarTransform || !camera) return;
    Vector3 place = Object().Parent()->Position() + offset;
    // This runs only while the bar isn't disabled; otherwise it would switch on again what
    // DisableBar has switched off.
    healthBarTransform->SetActive(!IsOccluded(camera->Object(), place));
    healthBarTransform->SetPositionAndRotation(place, camera->Object().Rotation());
}

bool HealthbarBehaviour::IsOccluded(const SceneObject& camera, Vector3 place) {
    constexpr float CheckInterval = 0.06f, Gap = 0.05f;
    // Between two rays the last answer holds, so a bar may react up to about 0.06 seconds late.
    if (Time::UnscaledNow() < nextOcclusionCheckTime) return isOccluded;
    nextOcclusionCheckTime = Time::UnscaledNow() + CheckInterval;
    Vector3 way = place - camera.Position();
    // The ray ends 0.05 short of the bar, so an obstacle right at the bar doesn't hide it.
    isOccluded = Physics::Raycast(camera.Position(), way.Normalized(), way.Length() - Gap, Layers::Mask({"Obstacle"}),
                                  Triggers::Ignore)
                     .has_value();
    return isOccluded;
}

void HealthbarBehaviour::ForEachShown(const std::function<void(const SceneObject&, Vector2)>& operation) {
    for (int i = 0; i < SharedCanvas().ChildCount(); ++i) {
        const SceneObject& bar = SharedCanvas().Child(i);
        // A canvas in the world has no pixels, so size times scale is the measure there. The x
        // scale stands for both directions.
        if (bar.IsActive()) operation(bar, RectTransform::Of(bar)->Size() * bar.LocalScale().x);
    }
}

void HealthbarBehaviour::OnDestroyed() { Destroy(healthBarTransform.Get()); }

}

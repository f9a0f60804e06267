/*
 * Follows one enemy handed over by Init and fades an arrow in when he goes out of view and out
 * when he comes back. While he is unseen, the arrow is turned and moved a few times a second, from
 * his place in the viewport to a place inside the parent. Until Init has given it an enemy, a
 * frame does nothing.
 */
#include "game/pages/hud/OffscreenEnemyIndicator.h"

#include "engine/core/Motion.h"
#include "engine/core/Time.h"
#include "engine/render/Camera.h"
#include "engine/scene/ComponentType.h"
#include "game/world/enemies/BaseEnemyBehavior.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(OffscreenEnemyIndicator)

namespace {

// In degrees, by the side of the screen; empty for a place on it.
std::optional<float> AngleTowards(Vector2 seen) {
    // First index by x, second by y, each 0 below the screen, 1 on it, 2 beyond. A place at (1.3,
    // -0.2) gives -45, one at (1.3, 0.5) gives 0.
    constexpr std::optional<float> Angles[3][3] = {{-135, 180, 135}, {-90, {}, 90}, {-45, 0, 45}};
    auto side = [](float part) { return part <= 0 ? 0 : part < 1 ? 1 : 2; };
    return Angles[side(seen.x)][side(seen.y)];
}

// In the middle where there is no room.
float KeepBetween(float low, float high, float value) {
    return low > high ? (low + high) / 2 : Clamp(value, low, high);
}

}

void OffscreenEnemyIndicator::Init(BaseEnemyBehavior* newEnemy, RectTransform* newParent, RectTransform* newScreen) {
    enemy = newEnemy;
    parent = newParent;
    screen = newScreen;
    // OnFrame reacts only to a change, so an enemy who is unseen from the start needs his Show
    // here.
    isEnemyVisible = enemy->IsVisible();
    if (!isEnemyVisible) Show();
}

void OffscreenEnemyIndicator::OnEnabled() {
    image->SetAlpha(0);
    nextRefreshTime = 0;
}

void OffscreenEnemyIndicator::Show() { FadeTo(1); }
void OffscreenEnemyIndicator::Hide() { FadeTo(0); }

void OffscreenEnemyIndicator::FadeTo(float alpha) {
    constexpr float Seconds = 0.3f;
    // The new fade begins at the present alpha, so turning round halfway makes no jump.
    fade.Stop();
    fade = StartRoutine(Motion::Play(
        Seconds, [this, from = image->Alpha(), alpha](float part) { image->SetAlpha(Lerp(from, alpha, part)); }));
}

void OffscreenEnemyIndicator::OnFrame() {
    constexpr float Interval = 0.05f;
    if (!enemy) return;
    if (isEnemyVisible != enemy->IsVisible()) {
        isEnemyVisible = !isEnemyVisible;
        isEnemyVisible ? Hide() : Show();
    }
    // An arrow that is fading out keeps its last place and angle.
    if (isEnemyVisible || Time::UnscaledNow() < nextRefreshTime) return;
    nextRefreshTime = Time::UnscaledNow() + Interval;
    Place();
}

void OffscreenEnemyIndicator::Place() {
    constexpr float Margin = 4;
    const Camera* camera = Camera::Main();
    if (!camera || !parent || !screen) return;
    Vector3 seen = camera->WorldToViewport(enemy->Position());
    if (seen.z < 0) seen = Vector3::One - seen;  // behind the camera everything is mirrored through the middle
    // Unseen though his point lies within the screen: the last angle stays.
    if (std::optional<float> angle = AngleTowards({seen.x, seen.y})) Object().SetLocalEulerAngles({0, 0, *angle});

    Vector3 scale = Object().LocalScale();
    Vector2 half = RectTransform::Of(Object())->Size() * Vector2{std::abs(scale.x), std::abs(scale.y)} / 2;
    // Half the scaled size is taken off each side, so that the middle of the arrow can be clamped
    // and its whole picture still stays inside.
    Rect room = Insets{half.x, half.y, half.x, half.y}.Inside(Insets::All(Margin).Inside(parent->LocalRect()));
    // The viewport place is carried over to the parent's coordinates through the bounds of the
    // screen's rectangle.
    Vector2 target = parent->BoundsOf(*screen).At({seen.x, seen.y});
    Object().SetLocalPosition(
        {KeepBetween(room.x, room.Right(), target.x), KeepBetween(room.y, room.Top(), target.y), 0});
}

}

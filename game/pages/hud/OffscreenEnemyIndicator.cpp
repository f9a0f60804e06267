#include "game/pages/hud/OffscreenEnemyIndicator.h"

#include "engine/core/Motion.h"
#include "engine/core/Time.h"
#include "engine/render/Camera.h"
#include "engine/scene/ComponentType.h"
#include "game/pages/hud/OffscreenTips.h"
#include "game/world/enemies/BaseEnemyBehavior.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(OffscreenEnemyIndicator)

void OffscreenEnemyIndicator::Init(BaseEnemyBehavior* newEnemy) {
    enemy = newEnemy;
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
    if (isEnemyVisible || Time::UnscaledNow() < nextRefreshTime) return;
    nextRefreshTime = Time::UnscaledNow() + Interval;
    Place();
}

void OffscreenEnemyIndicator::Place() {
    constexpr float Margin = 4;
    const Camera* camera = Camera::Main();
    auto& rect = *RectTransform::Of(Object());
    if (!camera || !rect.Parent()) return;
    Vector3 seen = camera->WorldToViewport(enemy->Position());
    if (seen.z < 0) seen = Vector3::One - seen;  // behind the camera everything is mirrored through the middle
    Rect room = rect.Parent()->LocalRect();
    Rect edge = Insets::All(rect.Size().Length() / 2 + Margin).Inside(room);
    OffscreenTips::EdgePlace place = OffscreenTips::FindEdgePlace(edge, room.At({seen.x, seen.y}));
    rect.SetAnchoredPosition(place.point - room.Center());
    Object().SetLocalEulerAngles({0, 0, place.angle});
}

}

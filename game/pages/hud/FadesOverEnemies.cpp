/*
 * After every frame it moves the alpha of its own CanvasGroup towards faint or full, depending on
 * whether its rectangle overlaps an enemy or, if asked for, the sign of a gate. World positions
 * become screen rectangles through the main camera and are compared there. A touch overrules the
 * test, and enabling the component clears the touch and restores full alpha.
 */
#include "game/pages/hud/FadesOverEnemies.h"

#include <algorithm>

#include "engine/core/Time.h"
#include "engine/render/Camera.h"
#include "engine/scene/ComponentType.h"
#include "game/world/character/camera/CameraController.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/level/ActiveRoom.h"
#include "game/world/level/ExitPointBehaviour.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(FadesOverEnemies)

namespace {

// The box on the screen around a figure, with its ears and its gun.
Rect PlaceOnScreen(const BaseEnemyBehavior& enemy, const Camera& camera) {
    // World units before the scale: a boss reaches 1.36 to either side and 3.4 upwards.
    constexpr float HalfWidth = 0.8f, Height = 2, BossScale = 1.7f;
    float scale = enemy.Tier() == EnemyTier::Boss ? BossScale : 1;
    Vector3 feet = enemy.Object().Position(), side = Vector3::Right * (HalfWidth * scale);
    Vector3 left = camera.WorldToScreen(feet - side), right = camera.WorldToScreen(feet + side);
    Vector3 head = camera.WorldToScreen(feet + Vector3::Up * (Height * scale));
    return Rect::Between({left.x, left.y}, {right.x, head.y});
}

// The board on the beam of a gate, which tells whether it is open.
Rect SignOnScreen(const ExitPointBehaviour& gate, const Camera& camera) {
    constexpr float HalfWidth = 0.9f, Low = 2.35f, High = 2.8f;
    Vector3 below = gate.Object().Position(), side = Vector3::Right * HalfWidth;
    Vector3 left = camera.WorldToScreen(below - side + Vector3::Up * Low),
            right = camera.WorldToScreen(below + side + Vector3::Up * High);
    return Rect::Between({left.x, left.y}, {right.x, right.y});
}

// A boss counts even before he has noticed anybody; others must be hurt or have their target in
// view.
bool IsFighting(const BaseEnemyBehavior& enemy) {
    return enemy.Tier() == EnemyTier::Boss || enemy.HasTakenDamage() || enemy.IsTargetInVisionRange();
}

}

void FadesOverEnemies::OnEnabled() {
    isTouched = false;
    GetComponent<CanvasGroup>()->SetAlpha(1);
}

void FadesOverEnemies::OnAfterFrame() {
    auto& group = *GetComponent<CanvasGroup>();
    // The touch is asked first, which also spares the search through the room.
    float goal = !isTouched && CoversAnything() ? faintAlpha : 1;
    // The step is measured for the whole range of alpha, so from 1 down to 0.35 takes 0.13
    // seconds, not the full 0.2. Unscaled time keeps it moving while the game is slowed or
    // stopped.
    group.SetAlpha(MoveTowards(group.Alpha(), goal, Time::UnscaledDelta() / fadeDuration));
}

bool FadesOverEnemies::CoversAnything() const {
    const Camera* camera = CameraController::MainCamera();
    if (!camera) return false;
    // The world of an overlay canvas is the screen.
    std::array<Vector3, 4> corners = GetComponent<RectTransform>()->WorldCorners();
    // Two opposite corners are enough for the rectangle.
    Rect own = Rect::Between({corners[0].x, corners[0].y}, {corners[2].x, corners[2].y});
    auto coversSign = [&](const Ref<ExitPointBehaviour>& gate) {
        return gate && own.Overlaps(SignOnScreen(*gate, *camera));
    };
    if (fadesOverSigns && std::ranges::any_of(ActiveRoom::ExitPoints(), coversSign)) return true;
    return std::ranges::any_of(ActiveRoom::GetAliveEnemies(), [&](const BaseEnemyBehavior* enemy) {
        return enemy->Object().IsActive() && (!staysOverSleepers || IsFighting(*enemy)) &&
               own.Overlaps(PlaceOnScreen(*enemy, *camera));
    });
}

}

/*
 * Shows one wish at a time through a chain of delayed callbacks: Show sends the view to the
 * preview camera, WhenArrived waits out the blend, and the freeze time leads to End, which shows
 * the next waiting wish or lets Return bring the view back. The state is file-wide and outlasts a
 * scene. shownNumber rises whenever a wish is shown, ended or forgotten, so a delayed step that
 * holds an older number does nothing.
 */
#include "game/world/character/camera/PreviewCamera.h"

#include <algorithm>
#include <deque>
#include <utility>

#include "game/interface/input/Control.h"
#include "game/services/Tween.h"
#include "game/world/character/camera/CameraController.h"

namespace Tolvane {

using namespace Engine;

namespace {

Ref<SceneObject> target;
bool isActive = false;
PreviewCamera::CameraCase shown;
int shownNumber = 0;  // tells a delayed end that its wish is over already
std::deque<PreviewCamera::CameraCase> waiting, finished;

void Return();

void Tell(const std::function<void()>& callback) {
    if (callback) callback();
}

void Show(PreviewCamera::CameraCase wish);

void ShowNext() {
    PreviewCamera::CameraCase next = std::move(waiting.front());
    waiting.pop_front();
    Show(std::move(next));
}

void End() {
    ++shownNumber;
    shown.freezeTime = 0;  // nobody lets go of it twice
    if (waiting.empty()) return Return();
    finished.push_back(std::move(shown));
    ShowNext();
}

void ForgetAll() {
    ++shownNumber;
    isActive = false;
    waiting.clear();
    finished.clear();
}

// Not before the next frame, and never once something else is shown.
void WhenArrived(int number, std::function<void()> callback) {
    // Polls: while the blend still runs, it plans itself again for the frame after.
    Tween::NextFrame([number, callback = std::move(callback)] {
        if (number != shownNumber) return;
        if (CameraController::IsBlending()) WhenArrived(number, callback);
        else callback();
    });
}

void MoveView(CameraType from, CameraType to) {
    CameraController::OverrideBlend(from, to, shown.moveTime, CameraEase::CubicInOut);
    CameraController::EnableCamera(to);
}

void Show(PreviewCamera::CameraCase wish) {
    if (VirtualCamera* camera = CameraController::GetCamera(CameraType::Preview)) camera->SetTarget(target.Get());
    shown = std::move(wish);
    const VirtualCamera* gameplay = CameraController::GetCamera(CameraType::Gameplay);
    if (gameplay && gameplay->Target()) shown.UpdateMoveTime(gameplay->Target()->Position());
    const int number = ++shownNumber;
    MoveView(CameraType::Gameplay, CameraType::Preview);
    Tell(shown.onStart);
    // onStart may have called Unload or Unfreeze. Both raise the number, and the rest of this wish
    // must not run then.
    if (number != shownNumber) return;
    PreviewCamera::SetTargetPosition(shown.targetPosition);
    WhenArrived(number, [number] {
        Tell(shown.onFocused);
        // If onFocused itself called Unfreeze, the call planned below holds an old number and ends
        // nothing.
        if (shown.freezeTime < 0) return;
        Tween::DelayedCall(shown.freezeTime, [number] {
            if (number == shownNumber) End();
        });
    });
}

void Return() {
    Tell(shown.onFreezeTimeEnded);
    MoveView(CameraType::Preview, CameraType::Gameplay);
    WhenArrived(shownNumber, [] {
        // The last wish goes to the front: after A, B and C in a row, onFinished is told to C, A,
        // B.
        finished.push_front(std::move(shown));
        // The list is emptied first, so a callback may change it. isActive is still true, so a
        // Focus from here joins the queue and is shown next, with the controls still off.
        for (const PreviewCamera::CameraCase& wish : std::exchange(finished, {})) Tell(wish.onFinished);
        if (!waiting.empty()) return ShowNext();
        isActive = false;
        Control::EnableMovementControl();
    });
}

}

void PreviewCamera::CameraCase::UpdateMoveTime(Vector3 startPosition) {
    constexpr float Speed = 40, Shortest = 0.4f;
    // 20 metres take 0.5 seconds; below 16 metres the shortest time of 0.4 holds.
    moveTime = std::max(Distance(startPosition, targetPosition) / Speed, Shortest);
}

void PreviewCamera::Focus(CameraCase wish) {
    if (wish.isSkipped) {
        Tell(wish.onStart);
        return Tween::NextFrame([wish] {
            Tell(wish.onFocused);
            Tell(wish.onFreezeTimeEnded);
            Tell(wish.onFinished);
            Control::EnableMovementControl();
        });
    }
    if (!target) {  // the last scene's is gone with it
        ForgetAll();
        target = &SceneObject::Create("[PREVIEW CAMERA TARGET]");
    }
    if (isActive) return waiting.push_back(std::move(wish));
    isActive = true;
    ResetTargetPosition();
    Control::DisableMovementControl();
    Show(std::move(wish));
}

bool PreviewCamera::IsActive() { return isActive; }

void PreviewCamera::Unfreeze() {
    // Works before the view has arrived too; onFocused of that wish is then left out.
    if (isActive && shown.freezeTime < 0) End();
}

void PreviewCamera::Unload() {
    ForgetAll();
    CameraController::EnableCamera(CameraType::Gameplay);
    // Comes after EnableCamera, to cut short the blend which that may have begun.
    CameraController::EndBlend();
}

void PreviewCamera::SetTargetPosition(Vector3 position) {
    if (target) target->SetPosition(position);
}

void PreviewCamera::ResetTargetPosition() {
    VirtualCamera* gameplay = CameraController::GetCamera(CameraType::Gameplay);
    if (gameplay && gameplay->Target()) SetTargetPosition(gameplay->Target()->Position());
}

}

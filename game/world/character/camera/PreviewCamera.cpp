#include "game/world/character/camera/PreviewCamera.h"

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
    if (waiting.empty()) return Return();
    finished.push_back(std::move(shown));
    ShowNext();
}

void Show(PreviewCamera::CameraCase wish) {
    if (VirtualCamera* camera = CameraController::GetCamera(CameraType::Preview)) camera->SetTarget(target.Get());
    CameraController::EnableCamera(CameraType::Preview);
    shown = std::move(wish);
    Tell(shown.onStart);
    Tween::NextFrame([number = ++shownNumber] {
        if (number != shownNumber) return;
        // The camera stands where it was and travels there by itself.
        PreviewCamera::SetTargetPosition(shown.targetPosition);
        Tell(shown.onFocused);
        if (shown.freezeTime < 0) return;
        Tween::DelayedCall(shown.freezeTime, [number] {
            if (number == shownNumber) End();
        });
    });
}

void Return() {
    Tell(shown.onFreezeTimeEnded);
    CameraController::EnableCamera(CameraType::Gameplay);
    Tween::NextFrame([number = shownNumber] {
        if (number != shownNumber) return;
        finished.push_front(std::move(shown));
        for (const PreviewCamera::CameraCase& wish : std::exchange(finished, {})) Tell(wish.onFinished);
        if (!waiting.empty()) return ShowNext();
        isActive = false;
        Control::EnableMovementControl();
    });
}

}

void PreviewCamera::Initialise() {
    target = &SceneObject::Create("[PREVIEW CAMERA TARGET]");
    isActive = false;
    waiting.clear();
    finished.clear();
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
    if (isActive) return waiting.push_back(std::move(wish));
    isActive = true;
    ResetTargetPosition();
    Control::DisableMovementControl();
    Show(std::move(wish));
}

bool PreviewCamera::IsActive() { return isActive; }

void PreviewCamera::Unfreeze() {
    if (isActive && shown.freezeTime < 0) End();
}

void PreviewCamera::Unload() {
    ++shownNumber;
    isActive = false;
    waiting.clear();
    finished.clear();
    CameraController::EnableCamera(CameraType::Gameplay);
}

void PreviewCamera::SetTargetPosition(Vector3 position) {
    if (target) target->SetPosition(position);
}

void PreviewCamera::ResetTargetPosition() {
    VirtualCamera* gameplay = CameraController::GetCamera(CameraType::Gameplay);
    if (gameplay && gameplay->Target()) SetTargetPosition(gameplay->Target()->Position());
}

}

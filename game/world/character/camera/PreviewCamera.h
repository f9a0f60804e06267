#pragma once

#include <functional>

#include "engine/scene/SceneObject.h"

namespace Tolvane {

using namespace Engine;

// Takes the view away from the player for a moment to show him something in the room. Further wishes wait until the
// present one has been shown; then the view returns, and with it the controls.
//
//     PreviewCamera::Focus({.targetPosition = gate.Position(), .freezeTime = 1.5f});
class PreviewCamera {
public:
    struct CameraCase {
        Vector3 targetPosition;
        float freezeTime = 0;  // seconds; below 0 until Unfreeze
        std::function<void()> onStart, onFocused, onFreezeTimeEnded, onFinished;
        bool isSkipped = false;  // only tells the callbacks

        float moveTime = 0;  // seconds to get there, and back
        void UpdateMoveTime(Vector3 startPosition);
    };

    static void Focus(CameraCase wish);
    static void Unfreeze();
    static bool IsActive();
    // Back to the hero at once. Nobody is told, and the controls stay as they are.
    static void Unload();

    static void SetTargetPosition(Vector3 position);
    static void ResetTargetPosition();
};

}

#pragma once

#include <functional>

namespace Tolvane {

// The black layer that covers every change of scene and room. It lies over all pages, takes presses while it is seen
// and fades in real time. A fade that is interrupted never calls back.
class Overlay {
public:
    static constexpr float UsualSeconds = 0.3f;

    static void Show(float duration, std::function<void()> onComplete = {});
    static void Hide(float duration, std::function<void()> onComplete = {});
    // What has just changed comes out of the dark, so that it is no hard cut. A thumb may come down already.
    static void RiseFromBlack();
    static bool CatchesPresses();
};

}

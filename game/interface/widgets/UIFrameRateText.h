#pragma once

#include "engine/ui/text/Label.h"

namespace Tolvane {

using namespace Engine;

// Shows how many frames a second the game reaches, and holds it to a steady rate.
class UIFrameRateText : public Component {
public:
    void RefreshLabel(float fps, float milliseconds);
    void ApplyTargetFrameRate();

    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;

private:
    void ResetCounters();

    Ref<Label> targetText;  // the one on the same object when unset
    bool lockTargetFrameRate = true;
    int targetFrameRate = 60;
    bool disableVSyncWhenLocking = true;
    bool useUnscaledTime = true;
    float refreshInterval = 0.25f;
    bool showMilliseconds = true;
    bool colorizeByFps = true;
    float warningFpsThreshold = 50, criticalFpsThreshold = 30;
    Color normalColor, warningColor{1, 0.82f, 0.25f}, criticalColor{1, 0.35f, 0.35f};

    float accumulatedTime = 0;
    int accumulatedFrames = 0;
    BOOST_DESCRIBE_CLASS(UIFrameRateText, (Component), (), (),
                         (targetText, lockTargetFrameRate, targetFrameRate, disableVSyncWhenLocking, useUnscaledTime,
                          refreshInterval, showMilliseconds, colorizeByFps, warningFpsThreshold, criticalFpsThreshold,
                          normalColor, warningColor, criticalColor))
};

}

/*
 * Adds up frames and their time until refreshInterval is reached, then writes the average to the
 * label and starts over. OnCreated first brings the settings into range and may set the frame
 * limit of the whole application. Each time it is enabled, counting begins anew from a label at 0.
 */
#include "game/interface/widgets/UIFrameRateText.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/Application.h"
#include "engine/core/Time.h"
#include "engine/device/Window.h"
#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UIFrameRateText)

void UIFrameRateText::OnCreated() {
    refreshInterval = std::max(refreshInterval, 0.1f);
    targetFrameRate = std::max(targetFrameRate, 1);
    criticalFpsThreshold = std::max(criticalFpsThreshold, 1.0f);
    // Needs the corrected critical value: a warning at 20 with a critical 30 becomes 30.
    warningFpsThreshold = std::max(warningFpsThreshold, criticalFpsThreshold);
    if (!targetText) targetText = GetComponent<Label>();
    ApplyTargetFrameRate();
}

void UIFrameRateText::ApplyTargetFrameRate() {
    if (!lockTargetFrameRate) return;
    if (disableVSyncWhenLocking) Window::SetVerticalSync(false);
    Application::SetFrameRateLimit(targetFrameRate);
}

void UIFrameRateText::OnEnabled() {
    ResetCounters();
    RefreshLabel(0, 0);
}

void UIFrameRateText::OnFrame() {
    float seconds = useUnscaledTime ? Time::UnscaledDelta() : Time::Delta();
    // Frames in which the chosen clock stands still don't count.
    if (seconds <= 0) return;
    accumulatedTime += seconds;
    ++accumulatedFrames;
    if (accumulatedTime < refreshInterval) return;
    auto frames = static_cast<float>(accumulatedFrames);
    // 15 frames in 0.25 seconds give 60 FPS and 16.7 ms.
    RefreshLabel(frames / accumulatedTime, accumulatedTime / frames * 1000);
    ResetCounters();
}

void UIFrameRateText::ResetCounters() {
    accumulatedTime = 0;
    accumulatedFrames = 0;
}

void UIFrameRateText::RefreshLabel(float fps, float milliseconds) {
    if (!targetText) return;
    // A rate right on a threshold takes the worse colour: by default 30 is critical and 50 a
    // warning.
    if (colorizeByFps)
        targetText->SetColor(fps <= criticalFpsThreshold  ? criticalColor
                             : fps <= warningFpsThreshold ? warningColor
                                                          : normalColor);
    targetText->SetText(showMilliseconds ? fmt::format("{:.0f} FPS\n{:.1f} ms", fps, milliseconds)
                                         : fmt::format("{:.0f} FPS", fps));
}

}

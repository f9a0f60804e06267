/*
 * Keeps the picture quality and the touch buzz as stored integers, where 1 means on and a missing
 * entry counts as on. A change is stored, written out and then announced through Changed.
 * Initialize applies the stored quality and, on a device still to be judged, starts a monitor that
 * measures frame times during play and may switch to low.
 */
#include "game/services/DeviceSettings.h"

#include "engine/core/Time.h"
#include "engine/device/Device.h"
#include "engine/device/StoredSettings.h"
#include "engine/render/Rendering.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/SceneObject.h"
#include "game/services/GameMVCContext.h"
#include "game/services/Lasting.h"

namespace Tolvane {

using namespace Engine;

namespace {

constexpr const char* QualityKey = "graphics_quality_high";
constexpr const char* DetectionKey = "graphics_quality_auto_detection_completed";
constexpr const char* HapticKey = "touch_haptic_enabled";
constexpr float HighRenderScale = 0.78f, LowRenderScale = 0.48f;

void ApplyQuality() {
    Rendering::SetScale(GraphicsQualitySettings::IsHighQuality() ? HighRenderScale : LowRenderScale);
}

}

// Watches one longer stretch of play on a new device. Any pause begins the watch anew. It ends with the first choice,
// its own or the player's.
class GraphicsQualityMonitor : public Component {
public:
    // A change of quality from either side makes the measurement pointless, so it removes the
    // monitor's object.
    void OnCreated() override {
        GraphicsQualitySettings::Changed.Add(this, [this](bool) { Destroy(&Object()); });
    }
    void OnFrame() override {
        bool isPlaying = GameMVCContext::LevelState && GameMVCContext::LevelState->IsGameplayActive;
        if (!isPlaying) {
            played = 0;
            watched = {};
            return;
        }
        float seconds = Time::UnscaledDelta();
        // Frames above half a second are left out of both time and count, so that a single hitch
        // does not weigh on the result.
        if (seconds <= 0 || seconds > LongestFrame) return;
        played += seconds;
        // The first 12 seconds are not measured; with the 24 that follow, a verdict takes about 36
        // seconds of unbroken play.
        if (played < WarmUpSeconds) return;
        watched.seconds += seconds;
        ++watched.frames;
        watched.slowFrames += 1 / seconds < SlowFrameRate;
        if (watched.seconds >= WatchSeconds) Decide();
    }

private:
    static constexpr float LongestFrame = 0.5f, WarmUpSeconds = 12, WatchSeconds = 24;
    static constexpr float SlowFrameRate = 20, LowestAverage = 25, MostSlowFrames = 0.28f;
    struct Watch {
        float seconds = 0;
        int frames = 0, slowFrames = 0;
    };

    void Decide() {
        // Marked here because a device that passes the test does not reach SetHighQuality, which
        // would mark it too.
        StoredSettings::Set(DetectionKey, 1);
        auto frames = static_cast<float>(watched.frames);
        // Either test turns the quality down. 720 frames in 24 seconds average 30 and pass the
        // first, but 216 slow ones among them are a share of 0.3 and fail the second.
        if (frames / watched.seconds < LowestAverage ||
            static_cast<float>(watched.slowFrames) / frames >= MostSlowFrames)
            GraphicsQualitySettings::SetHighQuality(false);
        Destroy(&Object());
    }

    float played = 0;
    Watch watched;
    BOOST_DESCRIBE_CLASS(GraphicsQualityMonitor, (Component), (), (), ())
};
ENGINE_COMPONENT(GraphicsQualityMonitor)

void GraphicsQualitySettings::Initialize() {
    ApplyQuality();
    if (!IsHighQuality() || StoredSettings::Integer(DetectionKey) == 1) return;
    static Lasting<GraphicsQualityMonitor> monitor("[GRAPHICS QUALITY MONITOR]");
    monitor.Get();
}

bool GraphicsQualitySettings::IsHighQuality() { return StoredSettings::Integer(QualityKey, 1) == 1; }

void GraphicsQualitySettings::SetHighQuality(bool highQuality) {
    if (highQuality == IsHighQuality()) return;
    StoredSettings::Set(QualityKey, highQuality ? 1 : 0);
    StoredSettings::Set(DetectionKey, 1);  // whoever has chosen once is not corrected
    StoredSettings::WriteNow();
    // Must follow the storing, as ApplyQuality reads the stored value back.
    ApplyQuality();
    Changed.Raise(highQuality);
}

bool TouchHapticSettings::IsEnabled() { return StoredSettings::Integer(HapticKey, 1) == 1; }

void TouchHapticSettings::SetEnabled(bool enabled) {
    if (enabled == IsEnabled()) return;
    StoredSettings::Set(HapticKey, enabled ? 1 : 0);
    StoredSettings::WriteNow();
    Changed.Raise(enabled);
}

void TouchHapticSettings::PlayLightImpact() {
    if (IsEnabled()) Device::TapLightly();
}

}

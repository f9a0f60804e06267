#pragma once

#include "engine/core/Event.h"

namespace Tolvane {

using namespace Engine;

// How fine the 3D picture is. Once on each device, a game that runs slowly is turned down by itself.
class GraphicsQualitySettings {
public:
    static void Initialize();
    static bool IsHighQuality();
    static void SetHighQuality(bool highQuality);
    static void Toggle() { SetHighQuality(!IsHighQuality()); }
    static inline Event<bool> Changed;
};

// The light buzz when the hero is hit.
class TouchHapticSettings {
public:
    static bool IsEnabled();
    static void SetEnabled(bool enabled);
    static void Toggle() { SetEnabled(!IsEnabled()); }
    static void PlayLightImpact();
    static inline Event<bool> Changed;
};

}

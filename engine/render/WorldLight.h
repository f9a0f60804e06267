#pragma once

#include "engine/core/Color.h"
#include "engine/scene/Asset.h"

namespace Engine {

// The light of one world: a sun, what comes back from the sky and the ground, and haze in the distance. Authored in
// content/settings/Light. Sums of light are linear: 1 shows a colour as it was painted.
class WorldLight final : public SettingsAsset {
public:
    Vector3 sunDirection{0.43f, -0.77f, 0.48f};  // the way its rays travel
    Vector3 sun{0.88f, 0.76f, 0.55f};

    // What reaches figures from above, from the side and from below, where sunny floor shines back at them.
    Vector3 above{0.52f, 0.65f, 0.78f}, side{0.70f, 0.71f, 0.60f}, below{0.85f, 0.76f, 0.45f};

    // The sky that is baked into rooms.
    Color skyAbove = Color::Hex("#CBE6FF"), skySide = Color::Hex("#E2ECF5"), skyBelow = Color::Hex("#9FB98C");
    float skyStrength = 0.8f;

    // How brightly glowing pieces shine on those around them, and how far. By day nobody sees it.
    float lamps = 0, lampReach = 5;

    Color haze = Color::Hex("#BFE8D8");
    float hazeStart = 21.5f, hazeEnd = 36.5f, hazeMost = 0.8f;

    BOOST_DESCRIBE_CLASS(WorldLight, (SettingsAsset),
                         (sunDirection, sun, above, side, below, skyAbove, skySide, skyBelow, skyStrength, lamps,
                          lampReach, haze, hazeStart, hazeEnd, hazeMost),
                         (), ())
};

}

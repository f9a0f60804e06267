#pragma once

#include "engine/scene/SceneObject.h"

namespace Tolvane {

using namespace Engine;

// Something that is only seen while the player is near. It may be shown at all, and it is visible at this moment.
class IDistanceToggle {
public:
    virtual ~IDistanceToggle() = default;
    virtual bool IsShowing() const = 0;
    virtual bool IsVisible() const = 0;
    virtual float ShowingDistance() const = 0;
    virtual Vector3 DistancePointPosition() const = 0;
    virtual void PlayerEnteredZone() = 0;
    virtual void PlayerLeavedZone() = 0;
};

// Tells things when the player comes near and when he goes, every few frames. Who adds itself takes itself out again.
class DistanceToggle {
public:
    static void Init(SceneObject& player);
    static void AddObject(IDistanceToggle* toggle);
    static void RemoveObject(IDistanceToggle* toggle);  // harmless when it was never added
    static bool IsInRange(const IDistanceToggle& toggle);

    static void Enable() { isActive = true; }
    static void Disable() { isActive = false; }
    static bool IsActive() { return isActive; }

private:
    static inline bool isActive = false;
};

}

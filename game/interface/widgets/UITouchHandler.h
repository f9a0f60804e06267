#pragma once

#include "engine/render/Camera.h"
#include "engine/ui/PointerEvents.h"

namespace Tolvane {

using namespace Engine;

// Steering by a finger anywhere on its rect. The centre follows the finger, so that turning round is never a long way.
// All handlers share one state: the last press counts.
class UITouchHandler : public Component, public IPointerDownHandler, public IPointerUpHandler, public IDragHandler {
public:
    // For those who read the state: whether they should follow it.
    static inline bool Enabled = true;

    // How far the finger is from the centre, 0 to 1.
    static float ClampedOffset() { return clampedOffset; }
    static Vector2 Offset() { return absolutePosition - center; }  // in pixels
    static void SetOffset(Vector2 offset) { absolutePosition = center + offset; }
    // In the world, as the main camera sees it. Zero while nobody steers.
    static Vector3 GetInputDirection();

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnCreated() override { pressed = nullptr; }
    void OnFrame() override;
    void OnDisabled() override;

private:
    bool IsSteering(const PointerEvent& event) const { return pressed == this && event.pointer == pointer; }
    void UpdateClampedOffset() const;

    static inline Ref<UITouchHandler> pressed;
    static inline std::int64_t pointer = 0;
    static inline float clampedOffset = 0;
    static inline Vector2 center, absolutePosition;
    static inline Ref<Camera> camera;

    float maxOffset = 100, minOffset = 10;  // pixels
    float snappingLerp = 1;                 // part of the way that the centre follows in a second
    BOOST_DESCRIBE_CLASS(UITouchHandler, (Component), (), (), (maxOffset, minOffset, snappingLerp))
};

}

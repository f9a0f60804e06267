#pragma once

#include "engine/render/Camera.h"
#include "engine/ui/PointerEvents.h"

namespace Tolvane {

// Steering by a finger anywhere on its rect. The centre follows the finger, so that turning round is never a long way.
// All handlers share one state: the last press counts.
class UITouchHandler : public Engine::Component,
                       public Engine::IPointerDownHandler,
                       public Engine::IPointerUpHandler,
                       public Engine::IDragHandler {
public:
    // For those who read the state: whether they should follow it.
    static inline bool Enabled = true;

    // How far the finger is from the centre, 0 to 1.
    static float ClampedOffset() { return clampedOffset; }
    static Engine::Vector2 Offset() { return absolutePosition - center; }  // in pixels
    static void SetOffset(Engine::Vector2 offset) { absolutePosition = center + offset; }
    // In the world, as the main camera sees it. Zero while nobody steers.
    static Engine::Vector3 GetInputDirection();

    void OnPointerDown(const Engine::PointerEvent& event) override;
    void OnPointerUp(const Engine::PointerEvent& event) override;
    void OnDrag(const Engine::PointerEvent& event) override;
    void OnCreated() override { pressed = nullptr; }
    void OnFrame() override;
    void OnDisabled() override;

private:
    bool IsSteering(const Engine::PointerEvent& event) const { return pressed == this && event.pointer == pointer; }
    void UpdateClampedOffset() const;

    static inline Engine::Ref<UITouchHandler> pressed;
    static inline std::int64_t pointer = 0;
    static inline float clampedOffset = 0;
    static inline Engine::Vector2 center, absolutePosition;
    static inline Engine::Ref<Engine::Camera> camera;

    float maxOffset = 100, minOffset = 10;  // pixels
    float snappingLerp = 1;                 // part of the way that the centre follows in a second
    BOOST_DESCRIBE_CLASS(UITouchHandler, (Engine::Component), (), (), (maxOffset, minOffset, snappingLerp))
};

}

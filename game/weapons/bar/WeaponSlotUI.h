#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/PointerEvents.h"
#include "engine/ui/text/Label.h"

namespace Tolvane {

// One weapon on the bar: its picture, its bullets, and the countdown while it reloads. A tap takes it in hand, a long press
// reloads it.
class WeaponSlotUI : public Engine::Component,
                     public Engine::IPointerDownHandler,
                     public Engine::IPointerUpHandler {
public:
    void Init(int /*index*/) {}

    void OnPointerDown(const Engine::PointerEvent& /*event*/) override {}
    void OnPointerUp(const Engine::PointerEvent& /*event*/) override {}

    BOOST_DESCRIBE_CLASS(WeaponSlotUI, (Engine::Component), (), (), ())
};

}

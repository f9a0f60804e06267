#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/ui/PointerEvents.h"
#include "tests/engine/UiTest.h"

namespace Engine {

// Writes down the presses that reach its object.
class PressNote : public Component, public IPointerDownHandler, public IPointerUpHandler, public IPointerClickHandler {
public:
    static inline std::vector<std::string> calls;
    static void Write(const Component& component, const std::string& what) {
        calls.push_back(component.Object().Name() + " " + what);
    }

    void OnPointerDown(const PointerEvent& event) override {
        Write(*this, "down on " + event.hit->Name());
        if (onPress) onPress();
    }
    void OnPointerUp(const PointerEvent&) override { Write(*this, "up"); }
    void OnPointerClick(const PointerEvent&) override { Write(*this, "click"); }
    std::function<void()> onPress;
    BOOST_DESCRIBE_CLASS(PressNote, (Component), (), (), ())
};
ENGINE_COMPONENT(PressNote)

class PressTest : public UiTest {
protected:
    PressTest() { PressNote::calls.clear(); }
    using Calls = std::vector<std::string>;
    static Calls Taken() { return std::exchange(PressNote::calls, {}); }
};

}

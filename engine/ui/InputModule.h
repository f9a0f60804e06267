#pragma once

#include <functional>
#include <map>

#include "engine/input/Input.h"
#include "engine/scene/Component.h"
#include "engine/ui/PointerEvents.h"

namespace Engine {

class EventSystem;

// Turns fingers and mouse buttons into the events of the event system on its object. Each finger is a pointer of its
// own, so one may hold the stick while another taps.
class InputModule final : public Component {
public:
    void DeliverEvents(EventSystem& system);

    // Offers an object every finger that is down and has pressed nothing, because something in front caught it or
    // nothing was there. One that it takes gets no press, but its drags and its release go there from now on.
    using Taker = std::function<bool(const PointerEvent&)>;
    static void OfferIdleFingers(SceneObject& object, const Taker& takes);

private:
    struct Press {
        PointerEvent event;
        Ref<SceneObject> owner;  // of the press
        Ref<SceneObject> dragOwner;
        bool wasUsable = true;    // the owner, when the finger came down
        float dragThreshold = 0;  // in pixels
        bool isDragging = false;
        bool isInside = true;
        bool isIdle = false;  // has pressed nothing
    };
    static void Begin(const Pointer& pointer, Press& press, EventSystem& system);
    static void Move(Press& press);
    static void End(Press& press, bool isRelease);
    static void TurnWheel();
    static void Send(const Ref<SceneObject>& object, PointerEventKind kind, const PointerEvent& event);

    std::map<std::int64_t, Press> presses;
    BOOST_DESCRIBE_CLASS(InputModule, (Component), (), (), ())
};

}

#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "engine/ui/PointerEvents.h"

namespace Engine {

class Canvas;

// Finds what lies under a point, hands out pointer events and remembers the selected object. One event system works at
// a time: the first that is on. The input module beside it turns fingers and the mouse into events.
class EventSystem final : public Component {
public:
    static EventSystem* Current();  // empty when there is none

    // Graphics that catch hits at a point of the screen, from front to back.
    struct Hit {
        Ref<SceneObject> object;
        Ref<Camera> camera;
    };
    static std::vector<Hit> HitsAt(Vector2 screenPoint);

    // Gives an event to every handler on one object; false when there is none. Also for events made by code.
    static bool Send(SceneObject& object, PointerEventKind kind, const PointerEvent& event);
    // The nearest object, from this one upwards, with a handler for one of the kinds.
    static SceneObject* FindHandler(SceneObject* object, std::initializer_list<PointerEventKind> kinds);
    // Whom a press on an object belongs to.
    static SceneObject* FindPressed(SceneObject* object) {
        return FindHandler(object, {PointerEventKind::Down, PointerEventKind::Click});
    }
    // The object that a press at a point of the screen would go to; empty when there is none.
    static SceneObject* PressedAt(Vector2 screenPoint);
    // Whether the graphics of a canvas can be pressed.
    static bool TakesPresses(const Canvas& canvas);

    SceneObject* Selected() const { return selected.Get(); }
    void Select(SceneObject* object) { selected = object; }

    // How far a press has to move before it is a drag, in units of the page: on a fine screen a slip has more pixels.
    float DragThreshold() const { return dragThreshold; }

    void OnEnabled() override;

private:
    Ref<SceneObject> selected;
    float dragThreshold = 20;
    BOOST_DESCRIBE_CLASS(EventSystem, (Component), (), (), (dragThreshold))
};

}

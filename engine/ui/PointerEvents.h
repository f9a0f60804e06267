#pragma once

#include <cstdint>

#include "engine/core/Reference.h"
#include "engine/core/Vector.h"
#include "engine/input/Keys.h"

namespace Engine {

class Camera;
class SceneObject;

enum class PointerEventKind { Down, Up, Click, Exit, BeginDrag, Drag, EndDrag };

// What a finger or a mouse button does. Positions are pixels of the screen, y up.
struct PointerEvent {
    std::int64_t pointer = 0;  // every press is a pointer of its own
    MouseButton button = MouseButton::Left;
    Vector2 position, pressPosition;
    Vector2 movement;         // since the last frame
    Ref<SceneObject> hit;     // what was really hit by the press; the handler may be an object above it
    Ref<Camera> pressCamera;  // of the canvas that was hit; empty for an overlay
};

// Components take part by implementing these. A press belongs to the nearest object, from the one hit upwards, that has
// a handler for presses or clicks, and a drag to the nearest one with a handler for drags. From then on they get what
// this pointer does, wherever it is, until it ends or they are switched off.
//
// A click is a press and a release on the same object. A drag that belongs to another object than the press ends the
// press: it gets its release, but no click.
class IPointerDownHandler {
public:
    virtual ~IPointerDownHandler() = default;
    virtual void OnPointerDown(const PointerEvent& event) = 0;
};

class IPointerUpHandler {
public:
    virtual ~IPointerUpHandler() = default;
    virtual void OnPointerUp(const PointerEvent& event) = 0;
};

class IPointerClickHandler {
public:
    virtual ~IPointerClickHandler() = default;
    virtual void OnPointerClick(const PointerEvent& event) = 0;
};

// The pointer that pressed the object has left it, or has ended.
class IPointerExitHandler {
public:
    virtual ~IPointerExitHandler() = default;
    virtual void OnPointerExit(const PointerEvent& event) = 0;
};

class IBeginDragHandler {
public:
    virtual ~IBeginDragHandler() = default;
    virtual void OnBeginDrag(const PointerEvent& event) = 0;
};

// In every frame in which the pointer has moved.
class IDragHandler {
public:
    virtual ~IDragHandler() = default;
    virtual void OnDrag(const PointerEvent& event) = 0;
};

class IEndDragHandler {
public:
    virtual ~IEndDragHandler() = default;
    virtual void OnEndDrag(const PointerEvent& event) = 0;
};

}
